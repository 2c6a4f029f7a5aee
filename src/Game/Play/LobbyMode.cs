using Game.Fights.Characters.Heroes;
using Game.Places.BaseCamp;
using Game.Places.QuickRuns;
using Game.Places.WorldMap;
using Game.Platform.Accounts;
using Game.Play.Mail;
using Game.Play.Runs;
using Game.Sound;
using Game.Stats;
using Sdk.Support;

namespace Game.Play;

/// <summary>The mode between two runs, with the world map, the camp and the menus.</summary>
public sealed class LobbyMode : PlayMode
{
    public const string ViewScene = "Scenes/LobbyUI";

    private const int FirstDungeon = 1;

    private Scene[] scenes = [];

    public AWorldMap? WorldMap { get; private set; }

    public ABaseCamp? BaseCamp { get; private set; }

    public AQuickDungeon? QuickDungeon { get; private set; }

    /// <summary>
    /// Whether a new day may begin now. Popups and advertisements delay it, so that nothing changes between what the player sees and
    /// what he gets.
    /// </summary>
    public bool MayDayBegin => !this.GetUIManager().HasOpenPopup() && this.GetAdService()?.IsShowing != true;

    /// <summary>Takes some of an item from the player. Callers have checked that there is enough.</summary>
    public void UseItem(int itemId, int amount)
    {
        if (amount < 1)
            return;
        var record = Data.GetRecord();
        Data.GetLobby().GetInventory().RemoveItem(itemId, amount);
        if (itemId == ItemIds.Cash)
        {
            record.AddRecord(RecordType.SpendCash, amount);
            record.SetRecord(RecordType.PayedCash, Math.Max(0, record.GetRecord(RecordType.PayedCash, 0) - amount));
        }
        Data.SaveSoon();
    }

    public bool CanLevelUpRelic(int relicId) => Data.GetLobby().GetInventory().FindItem(relicId).CanLevelUp();

    /// <summary>Starts a run whose price has already been taken.</summary>
    public void EnterDungeon(int dungeonId) => new DungeonEntrance(this).Enter(dungeonId);

    /// <summary>Gives the player the loot of a side dungeon without a run through it.</summary>
    public List<Drop> SweepDungeon(in RowDungeon dungeon) => new DungeonEntrance(this).Sweep(dungeon);

    public void OpenPage(LobbyTabType tab) => Pages.Open(this, tab);

    public void OpenWorldMapPage() => OpenPage(LobbyTabType.Map);

    public void OpenBaseCampPage() => OpenPage(LobbyTabType.BaseCamp);

    public void OpenRelicPage() => Pages.OpenRelics(this);

    public void OpenGearPage() => OpenPage(LobbyTabType.Equip);

    public void OpenStorePage() => OpenPage(LobbyTabType.Store);

    public void OpenTowerPage() => OpenPage(LobbyTabType.Roguelike);

    public void OpenSummonPage() => Pages.OpenSummons(this);

    public void OpenCurrentDungeonEntry() =>
        Pages.OpenEntry(this, Data.Tables.FindDungeon(Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0)));

    public void OfferWayToKeys() => Pages.OfferWayToKeys(this);

    /// <summary>Offers the shop to a player who has too few gems.</summary>
    public void OfferGems() => Pages.OfferGems(this);

    /// <summary>Takes a price from the player. Callers have checked that there is enough.</summary>
    internal void Spend(int itemId, int amount, string purpose)
    {
        UseItem(itemId, amount);
        TrackingEvents.LogInAppCurrency(this.GetTracking(), itemId, amount, purpose);
    }

    /// <summary>Tells the player why something is not possible, and returns false.</summary>
    internal bool Refuse(string why)
    {
        this.GetUIManager().ShowToast(why);
        return false;
    }

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        TrackingEvents.LogNumberedStep(this.GetTracking(), "lobby");
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "FirstLobby"));
        Data.RefreshOnLogin();
        await Wait.ForTime();
        this.GetCombatRate()?.RecalculateCombatRate();
        SettleCurrentDungeon();

        scenes = [.. (await Task.WhenAll(SceneKeys().Select(key => GetFramework().LoadScene(key)))).OfType<Scene>()];
        WorldMap = Runtime.Current.Scenes.Find<AWorldMap>();
        BaseCamp = Runtime.Current.Scenes.Find<ABaseCamp>(includeInactive: true);
        QuickDungeon = Runtime.Current.Scenes.Find<AQuickDungeon>();
        RenderTexture = Runtime.Current.Scenes.Find<ARenderTexture>();
        await LoadHero();
        if (Player is { } hero)
            await hero.SetUpLobby(Data.SelectedHero, Configs.Current.lobbyWeapon);
        await this.GetUIManager().PreparePages();
        await Wait.ForTime();
        this.GetSoundManager()?.PlayLobbyBgm();
        Data.SaveProgress();
        this.GetInApp()?.AddInitializedListener(OnPurchaseInitialized);
        this.GetInApp()?.Initialize().Forget();
        ListenToPurchases();
        await Wait.ForTime();
        OpenWorldMapPage();
        CheckCloudSave();
        this.GetGameFramework()!.WatchSession().Forget();
        MailboxService.SyncGlobalOnceAsync().Forget();
        UICouponLink.UserIdProvider = () => AuthService.UserId;
        UICouponLink.LocaleProvider = RowText.GetCultureName;
        UICouponLink.IsServiceProvider = ATavrin.IsCouponEnabled;
        this.GetAdService()?.TellOfBrokenOff();
    }

    protected override void OnUpdate(float deltaTime)
    {
        IsStrengthOutdated |= Data.SaveChanges();
        if (Data.HasNewDay && MayDayBegin)
            Data.RefreshOnLogin();
        base.OnUpdate(deltaTime);
    }

    protected override async Task OnLeave()
    {
        this.GetUIManager().ShowLoading("");
        this.GetInApp()?.RemoveInitializedListener(OnPurchaseInitialized);
        StopListeningToPurchases();
        ReleaseHero();
        this.GetSoundManager()?.ClearAfx();
        await base.OnLeave();
        (WorldMap, BaseCamp, QuickDungeon, RenderTexture) = (null, null, null, null);
        await Task.WhenAll(scenes.Select(scene => GetFramework().UnloadScene(scene)));
    }

    // Called when the store is ready: from now on the views can show its prices.
    private void OnPurchaseInitialized() => RefreshPurchases();

    private static DataBase Data => DataBase.Current;

    private static string[] SceneKeys() =>
    [
        ViewScene,
        BaseCampScene.Key,
        Data.GetRecord().GetRecord(RecordType.CurrentWorld, 1) == 2 ? "Scenes/WorldMap2" : "Scenes/WorldMap1",
    ];

    // Side runs and the tower have no place on the world map. After such a run the hero has to stand at another dungeon.
    private void SettleCurrentDungeon()
    {
        var (record, settings) = (Data.GetRecord(), Runtime.Current.Settings);
        var dungeon = Find(record.GetRecord(RecordType.CurrentDungeon, 0));
        if (!dungeon.IsValid())
            dungeon = Find(FirstDungeon);
        settings.SetInt(StoredNotes.SideRun, dungeon.IsSubDungeon() && CanPlayAgain(dungeon) ? (int)dungeon.DungeonSubType : 0);
        var restored = Find(settings.GetInt(StoredNotes.WayBack));
        settings.SetInt(StoredNotes.WayBack, 0);
        if (restored.IsValid())
            dungeon = restored;
        record.SetRecord(RecordType.CurrentDungeon, dungeon.IsMainDungeon() ? dungeon.Id : FirstDungeon);

        static RowDungeon Find(int id) => Data.Tables.FindDungeon(id);
    }

    private bool CanPlayAgain(RowDungeon dungeon) =>
        Data.GetLobby().GetInventory().GetAmount(dungeon.CostItemId) >= dungeon.Cost
        || (this.GetAdService()?.HasSubDungeonAd(dungeon.DungeonSubType) ?? false);
}
