using Game.Platform.Games;
using Game.Platform.Saves;
using Sdk.Consent;

namespace Game.Data;

/// <summary>
/// The single owner of the player's save. Everybody else reads and changes it through the wrappers that this class
/// hands out, and asks for them each time: a newly loaded save brings new ones. What changes in the lobby is stored by itself
/// (<see cref="SaveChanges"/>), all else at <see cref="SaveProgress"/> and <see cref="SaveNow"/>.
/// </summary>
public sealed class DataBase : SceneObject
{
    private static DataBase? current;

    private readonly LocalSave local = new();
    private readonly CloudCopy cloud;
    private readonly SaveLogin login;
    private readonly SaveWriter writer;
    private readonly AutoSave autoSave;
    private readonly SaveOnLeaving leaving;
    private Func<Task>? flushHook;

    private LobbyDataWrapper lobby;
    private DungeonDataWrapper dungeon;
    private TutorialDataWrapper tutorial;
    private RecordDataWrapper record;
    private QuestDataWrapper quest;
    private ScheduleDataWrapper? schedule;
    private StoreDataWrapper store;
    private AchievementDataWrapper achievement;
    private WorldMapDataWrapper? worldMap;
    private OperationRankDataWrapper? operationRank;
    private CollectionBookDataWrapper? collectionBook;

    public DataBase()
    {
        cloud = new CloudCopy(local);
        login = new SaveLogin(this, local, cloud);
        writer = new SaveWriter(this, local, cloud);
        autoSave = new AutoSave(this, cloud);
        leaving = new SaveOnLeaving(this);
    }

    /// <summary>The database that holds the current player's save; fails while there is no player.</summary>
    public static DataBase Current => current ?? throw new InvalidOperationException("There is no player data yet");

    /// <summary>Whether the player's save is in use. Before that only its defaults can be asked.</summary>
    public static bool HasLoaded => current is { IsLoaded: true };

    /// <summary>The run that the player is in; null when there is none, or no player.</summary>
    public static DungeonDataWrapper? Run => HasLoaded && Current.dungeon.IsInProgress() ? Current.dungeon : null;

    /// <summary>Raised when the player comes for the first time on a day.</summary>
    public event Action? DayBegan;

    /// <summary>Raised when the newer save in the cloud is to replace this one: the game then starts again from the title.</summary>
    public event Action? Replaced;

    /// <summary>
    /// Raised before the save that is made when the player leaves the game, so that rewards still on their way to him can arrive first. The handler added
    /// last runs first: an advertisement may open a chest, whose loot the run then takes along.
    /// </summary>
    public event Action? Closing;

    /// <summary>
    /// Raised before each save, so that rewards which are still on their way to the player, but which nothing can take from him any more, are saved as his.
    /// </summary>
    public event Action? Saving;

    /// <summary>
    /// Raised in the lobby when anything in the save has changed: after a click in the same frame, else within half a second. Views that
    /// show much of the save fill themselves anew then.
    /// </summary>
    public event Action? Changed;

    /// <summary>Raised with the id of an item of which the player has more or less now, at home or in the run.</summary>
    public event Action<int>? ItemChanged;

    /// <summary>Raised once on each device, when a player first has a save there.</summary>
    public event Action? SignedUp;

    public event Action? LoggedIn;

    /// <summary>Raised when a run has begun. Its map is not there yet.</summary>
    public event Action? RunStarted;

    /// <summary>Raised for each item, with its amount, that a run has brought home.</summary>
    public event Action<int, int>? Rewarded;

    /// <summary>The login has finished and the save can be used.</summary>
    public bool IsLoaded => login.IsLoaded;

    /// <summary>The login has failed and there is no save to play with.</summary>
    public bool IsLoadFailed => login.IsFailed;

    /// <summary>
    /// The login has failed because the stored save cannot be read. A copy of it is kept. When the player agrees,
    /// <see cref="ReplaceDamagedSave"/> goes on with the cloud copy or a new save.
    /// </summary>
    public bool IsSaveDamaged => login.IsDamaged;

    /// <summary>Whether a save, or the file that holds it, could not be read since the game was started. The unreadable text is kept under another name.</summary>
    public bool HasSetAside => cloud.IsDamaged || Runtime.Current.Settings.DamagedFile != null;

    /// <summary>Another device plays with the account now, and the game on this one has to end.</summary>
    public bool SessionLost => local.IsAbandoned;

    /// <summary>Whether another save may take the place of this one: another device plays, or the player has to choose between two copies.</summary>
    public bool MayBeReplaced => SessionLost || (cloud.Data != null && !cloud.IsChecked);

    /// <summary>The cloud has all that is stored on this device.</summary>
    public bool IsInCloud => cloud.IsChecked && !local.IsDirty;

    public ITableStore Tables => this.GetTableStore();

    /// <summary>The time that counts for the player: schedules, daily refills, the last login.</summary>
    public DateTime Now => GetFramework().GetNow();

    /// <summary>Whether the current time is known. Until then no timer passes and nothing refills.</summary>
    public bool IsTimeSynced => GetFramework().IsTimeSynced();

    public int SelectedHero => record.GetRecord(RecordType.SelectedHeroId, 0);

    /// <summary>The save itself, for the code that stores and migrates it. Null before the login.</summary>
    internal UserData? Data { get; private set; }

    /// <summary>While set, the save is not written.</summary>
    internal bool IsSuspended { get; set; }

    public LobbyDataWrapper GetLobby() => lobby;

    public DungeonDataWrapper GetDungeon() => dungeon;

    public TutorialDataWrapper GetTutorial() => tutorial;

    public RecordDataWrapper GetRecord() => record;

    public QuestDataWrapper GetQuest() => quest;

    public ScheduleDataWrapper GetSchedule() => schedule!;

    public StoreDataWrapper GetStore() => store;

    public AchievementDataWrapper GetAchievement() => achievement;

    public WorldMapDataWrapper GetWorldMap() => worldMap!;

    public OperationRankDataWrapper GetOperationRank() => operationRank!;

    public CollectionBookDataWrapper GetCollectionBook() => collectionBook!;

    public long NextItemUid() => Data!.uniqueId++;

    /// <summary>The number of the save, which grows with each upload to the cloud; -1 without a save.</summary>
    public long GetSaveNum() => Data?.num ?? -1;

    public SimpleUserData GetLocalSummary() => Data!.ToSummary();

    public SimpleUserData GetCloudSummary() => cloud.Data!.ToSummary();

    /// <summary>True in a new save until its first run is rewarded.</summary>
    public bool IsTutorialDungeon() => Data?.isTutorialDungeon ?? false;

    public bool HasClaimedMailId(string id) => Data?.claimedMailIds?.Contains(id) ?? false;

    /// <summary>Remembers a mail whose items the player has received.</summary>
    public void AddClaimedMailId(string? id)
    {
        if (Data != null && !string.IsNullOrEmpty(id) && !HasClaimedMailId(id))
            (Data.claimedMailIds ??= []).Add(id);
    }

    /// <summary>
    /// Gives the player what he was sent or has bought under that id, unless he has it already. The save remembers the id, so that nothing is given twice,
    /// whichever copy of the save he goes on with.
    /// </summary>
    public void GiveOnce(string id, Action give)
    {
        AddClaimedMailId(id);
        try
        {
            give();
        }
        catch
        {
            Data?.claimedMailIds?.Remove(id);
            SaveNow();
            throw;
        }
    }

    /// <summary>Reads the cloud copy once, before the login. Fails when the cloud never answers.</summary>
    public Task LoadCloud() => login.LoadCloud();

    /// <summary>Reads this device's save or makes a new one. Afterwards <see cref="IsLoaded"/> or <see cref="IsLoadFailed"/> is set.</summary>
    public Task Load() => login.Load();

    public Task ReplaceDamagedSave() => login.ReplaceDamagedSave();

    /// <summary>
    /// Compares this device's save with the cloud copy until that is settled. A newer one in the cloud is taken over, unless the player has to choose.
    /// </summary>
    public Task CheckCloudData(Action? onConflict) => login.CheckCloudData(onConflict);

    public void KeepLocalSave() => login.KeepLocalSave();

    /// <summary>Lets the save of the cloud take the place of this one. For that the game has to start again from the title.</summary>
    public void AdoptCloudSave() => login.AdoptCloudSave();

    /// <summary>Whether midnight has passed since everything daily was brought up to date.</summary>
    public bool HasNewDay => IsTimeSynced && record.GetLoginAt().Date < Now.Date;   // before the first login the stored date is in the year 1

    /// <summary>
    /// Called in each frame of play and before each save: when the computer's clock was set back, the player keeps the energy and rewards
    /// that have grown until then.
    /// </summary>
    public void FollowClock()
    {
        if (IsTimeSynced && Data is { } data && ClockRepair.IsDue(data, Now))
            ClockRepair.Run(this, data);
    }

    /// <summary>
    /// Called in each frame of a run, and in the lobby when new tickets come while a popup is open: what is done after midnight counts for the
    /// new day, week and season. Everything else daily waits until the player is home and has closed the popup.
    /// </summary>
    public void BeginPeriods()
    {
        if (!IsLoaded)
            return;
        quest.BeginDay();
        store.BeginSeasons();
    }

    /// <summary>Brings everything that changes by the day up to date, and counts the day if it is a new one.</summary>
    public void RefreshOnLogin() => LoginRefresh.Run(this, Data!);

    /// <summary>Forgets the cloud copy of the save, before a login with another account.</summary>
    public void ResetCloudState() => login.ResetCloudState();

    /// <summary>Brings the account that is about to be left up to date in the cloud.</summary>
    public Task PrepareAccountSwitchAsync() => login.PrepareAccountSwitch();

    /// <summary>Saves the progress made in play. The disk has the save a few frames later; the cloud gets it when the last upload is long enough ago.</summary>
    public void SaveProgress() => writer.SaveInBackground();

    /// <summary>Called by the lobby in each frame: saves what has changed there within a second, so that no other code has to.</summary>
    /// <returns>whether anything has changed</returns>
    public bool SaveChanges()
    {
        if (!IsLoaded || IsSuspended || !autoSave.Tick(Data!))
            return false;
        Changed?.Invoke();
        return true;
    }

    /// <summary>For what is won or paid in the lobby without a click: saves all changes of this frame together, before the next frame.</summary>
    public void SaveSoon() => autoSave.IsHurried = true;

    /// <summary>Saves what must not be lost: the save is on disk when this returns, and the upload starts at once.</summary>
    public void SaveNow() => writer.Save(mayUpload: cloud.IsChecked);

    /// <summary>The last save of this process, before the game ends.</summary>
    public void SaveAndStop()
    {
        leaving.Save();
        IsSuspended = true;
    }

    /// <summary>Deletes the player's data on this device and among the platform's saved games, and ends the game.</summary>
    public async Task ResetAllData()
    {
        PrivacyConsent.ResetConsent();
        IsSuspended = true;
        login.Forget();
        try
        {
            await PlatformServices.ClearSlot(LocalSave.UserSaveKey);
        }
        finally
        {
            Runtime.Current.Settings.DeleteAll();
            Runtime.Current.Settings.Save();
            Runtime.Current.Application.Quit();
        }
    }

    /// <summary>Uploads the save whether or not it has changed, and waits for it. Does nothing before the cloud copy was compared.</summary>
    public Task FlushCloudAsync() => cloud.IsChecked ? writer.Flush() : Task.CompletedTask;

    /// <summary>Like <see cref="FlushCloudAsync"/>, but tries again to read a cloud copy that could not be read before.</summary>
    public async Task FlushCloudForMailAsync()
    {
        await login.CheckCloudData(null);
        await FlushCloudAsync();
    }

    public int GetUploadsSucceeded() => cloud.UploadsSucceeded;

    public Task WaitForUpload() => cloud.WaitForUpload();

    /// <summary>Keeps a backup of the save in the cloud, beside the copy that counts.</summary>
    public void UploadSave() => cloud.UploadBackup(Data);

    /// <summary>As <see cref="UploadSave"/>, when there is progress worth keeping.</summary>
    public void BackupLocalSave()
    {
        if (Data is { isTutorialDungeon: false } && Data.ToSummary().CombatRate > 0)
            cloud.UploadBackup(Data);
    }

    /// <summary>Begins a run, and drops one that was in progress.</summary>
    public void StartDungeonRun(int dungeonId, int stageId) => RunStart.StartDungeon(this, dungeonId, stageId);

    public void StartRoguelikeRun() => RunStart.StartRoguelike(this);

    /// <summary>Gives the player what the run in progress has brought, and ends it. The caller saves.</summary>
    public void Reward() => RunReward.Give(this);

    /// <summary>Drops the run in progress without a reward.</summary>
    public void ClearDungeonData() => SetRun(null);

    /// <summary>
    /// Ends a run that cannot go on: the player gets what it has brought, and the start items he had bought for it are there for the next one.
    /// </summary>
    public void BreakOffRun()
    {
        var bought = Data!.lobby.startItems;
        try
        {
            Reward();
        }
        finally
        {
            Data.lobby.startItems = bought;
            ClearDungeonData();
        }
    }

    /// <summary>Takes a save into use. Wrappers handed out before still belong to the previous one.</summary>
    internal void BindRecords(UserData data)
    {
        Data = data;
        data.lobby.heroDatas.relicSlotOpens ??= HeroDatas.DefaultRelicSlotOpens();
        lobby = new LobbyDataWrapper(data.lobby);
        SetRun(data.dungeon);
        tutorial = new TutorialDataWrapper(data.tutorial);
        record = new RecordDataWrapper(data.record);
        quest = new QuestDataWrapper(data.quest, data.record);
        schedule = new ScheduleDataWrapper(data.schedule);
        store = new StoreDataWrapper(data.store);
        achievement = new AchievementDataWrapper(data.achievement);
        worldMap = new WorldMapDataWrapper(data.worldMap);
        collectionBook = new CollectionBookDataWrapper(data.collectionBook);
        operationRank = new OperationRankDataWrapper(data.operationRank, lobby.GetInventory(), Tables);
    }

    internal void ReportClosing() => Tell(Closing);

    internal void ReportSaving() => Tell(Saving);

    internal void ReportNewDay() => DayBegan?.Invoke();

    internal void ReportReplaced() => Replaced?.Invoke();

    internal void ReportItem(int itemId) => ItemChanged?.Invoke(itemId);

    internal void ReportSignup() => SignedUp?.Invoke();

    internal void ReportLogin() => LoggedIn?.Invoke();

    internal void ReportRunStart() => RunStarted?.Invoke();

    internal void ReportReward(int itemId, int amount) => Rewarded?.Invoke(itemId, amount);

    internal void SetRun(DungeonData? run)
    {
        Data!.dungeon = run;
        dungeon = new DungeonDataWrapper(run);
        dungeon.ResumePlayClock();   // play time counts from now, as the last checkpoint may come from an earlier start of the game
    }

    /// <summary>Lets go of the save when its account has been left.</summary>
    internal void Unbind() => Data = null;

    protected override void Init()
    {
        current = this;
        FirestoreCloudSave.SessionLost += OnSessionLost;
        FirestoreCloudSave.FlushBeforeAnswer = flushHook = FlushCloudAsync;
        Runtime.Current.Interface.Clicked += SaveSoon;
        leaving.Begin();
    }

    protected override void Release()
    {
        base.Release();
        autoSave.Dispose();
        Runtime.Current.Interface.Clicked -= SaveSoon;
        FirestoreCloudSave.SessionLost -= OnSessionLost;
        if (FirestoreCloudSave.FlushBeforeAnswer == flushHook)
            FirestoreCloudSave.FlushBeforeAnswer = null;
        leaving.End();
        if (current == this)
            current = null;
    }

    private void OnSessionLost()
    {
        cloud.IsChecked = false;
        local.IsAbandoned = true;
        FirestoreCloudSave.StopWatching();
    }

    private static void Tell(Action? listeners)
    {
        foreach (var listener in (listeners?.GetInvocationList() ?? []).Reverse())
        {
            try
            {
                ((Action)listener)();
            }
            catch (Exception error)
            {
                Log.Error("What was on its way to the player", error);   // one failed handler must not keep the others from bringing their rewards
            }
        }
    }
}
