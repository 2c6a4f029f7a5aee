using System.Numerics;
using Game.Cameras;
using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Play.CutScenes;
using Game.Play.Runs;
using Game.Sound;
using Game.Stats;

namespace Game.Play;

/// <summary>The mode in which a stage of a run is played. The state of the run is in the save, so that it survives a restart of the game.</summary>
public class DungeonMode : PlayMode, IFightMode
{
    /// <summary>The scene with everything that a run needs besides its rooms.</summary>
    public const string StageScene = "Scenes/Dungeon";

    public const string ViewScene = "Scenes/DungeonUI";

    private const float PotionHeals = 0.3333f;
    private const float SparedSec = 1;
    private const int EffectsAtOnce = 4;

    // Effects that any fight may show. They are loaded before the first fight.
    private static readonly string[] usualEffects =
    [
        "Effect/Skin_Hit", "Effect/Concrete_Hit", "Effect/Critical_Hit", "Effect/Shield_Hit", "Effect/Bomb_Explosion", "Effect/Muzzle", "Effect/Spawn",
        "Effect/Step", "Effect/Dash", "Effect/Dodge", "Effect/Near_Miss", "Effect/Perfect_Reload", "Effect/Pickup", "Effect/Heal", "Effect/Smoke", "Effect/Fizzle",
    ];

    private readonly StageEnds ends;
    private readonly WeaponSwaps swaps;
    private Scene[] scenes = [];
    private bool isFightHeld;
    private bool isFightDue;
    private bool hasLeftResult;
    private bool isClearUnsaved;

    public DungeonMode() => (Rooms, ends, swaps) = (this.GetService<Func<DungeonMode, IStageRooms>>()!(this), new StageEnds(this), new WeaponSwaps(this));

    public StageNews News { get; } = new();

    public MapNodes MapNodes { get; } = new();

    public IStageRooms Rooms { get; }

    /// <summary>Whether the run is decided, so that only its result is still to be shown.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Whether the hero is going through a door. Nothing in the old room can be taken or finished any more.</summary>
    public bool IsChangingRoom { get; private set; }

    public AHelicopterCutScene? HelicopterCutScene { get; set; }

    /// <summary>Cancelled when the mode ends.</summary>
    public CancellationToken Token => GetCancellationToken();

    /// <summary>The upgrade level of the hero's large gun in this run.</summary>
    public int FixedWeaponEnforce => Run.GetHero().GetFixedWeapon().GetEnforce();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    private static RoomDataWrapper Room => Run.GetStage().GetCurrentRoom();

    /// <summary>Loads a room of the stage and brings the hero in. If the stage has no map yet, its first room is loaded.</summary>
    public async Task LoadRoom(int x, int y)
    {
        try
        {
            await Rooms.Load(x, y);
        }
        finally
        {
            IsChangingRoom = false;
        }
        if (Player is not { } hero)
            return;
        hero.Transform.Position = Rooms.GetSpawnPosition();
        this.GetGameCamera()?.Transform.Position = hero.Transform.Position;
    }

    /// <summary>Delays the fight of the room until the player has the controls and <see cref="ReleaseFight"/> is called.</summary>
    public void HoldFight() => (isFightHeld, isFightDue) = (true, false);

    public void ReleaseFight()
    {
        var isDue = isFightDue;
        DropFight();
        if (isDue)
            StartRoom();
    }

    /// <summary>Cancels a delayed fight, since the hero leaves before it has begun.</summary>
    public void DropFight() => (isFightHeld, isFightDue) = (false, false);

    public void StartRoom()
    {
        if (isFightHeld)
        {
            isFightDue = true;
            return;
        }
        var hasQuest = !DataBase.Current.IsTutorialDungeon() && Room.GetRoomType().CanBeRaced()
            && Run.GetDynamicQuest().TryStart(DynamicQuestType.Room, Room.GetRoomId());
        if (Room.GetRoomType().HasFight() && Room.GetRoomState() < RoomState.Clear)
            Run.BeginFight();   // from here on saves hold the run as it is now, so the room's quest must have started before
        Rooms.StartRoom();
        if (hasQuest)
            News.ReportQuest();
        if (!Room.GetRoomType().HasFight())
            return;
        ADungeonSound.Instance?.PlayCombatStart();
        News.ReportFight();
    }

    public void CheckRoomClear()
    {
        if (IsOver || GetLiveMonsterCount() > 0)
            return;   // after a defeat the room is not cleared, as its fanfare would disturb the result; a retry clears it
        ClearRoom();
        ADungeonSound.Instance?.PlayRoomClear();
    }

    public void ClearRoom()
    {
        if (!Run.IsInProgress())
            return;   // the last monster died after the end of the run
        if (Room.GetRoomState() == RoomState.Finish)
        {
            if (Rooms.EndRoom())
                CountClear();
            return;   // the room is finished already, and its doors stay open
        }
        Run.EndFight();
        if (Room.GetRoomState() != RoomState.Clear)
            CountClear();
        Room.SetRoomState(RoomState.Clear);
        Player?.ReloadFixedWeapon();
        Rooms.ClearRoom();
    }

    public void FinishRoom()
    {
        if (IsChangingRoom)
            return;
        Run.EndFight();
        Room.SetRoomState(RoomState.Finish);
        Rooms.FinishRoom();
    }

    /// <summary>The state of the room in this visit. <see cref="RoomDataWrapper"/> keeps the progress for the save.</summary>
    public RoomState GetRoomState() => Rooms.State;

    public void MoveThroughDoor(DoorType door)
    {
        if (IsChangingRoom || IsOver)
            return;
        CollectAll();   // books loot that is still jumping out of a chest, since it would stay behind in this room
        var stage = Run.GetStage();
        switch (door)
        {
            case DoorType.East:
                stage.MoveRight();
                break;
            case DoorType.South:
                stage.MoveDown();
                break;
            case DoorType.West:
                stage.MoveLeft();
                break;
            case DoorType.North:
                stage.MoveUp();
                break;
        }
        IsChangingRoom = true;
        Player?.ReloadFixedWeapon();   // a pig or a dummy may have cost him shots after the fight
        DataBase.Current.SaveProgress();   // if the game is closed while the hero changes rooms, the run goes on in the next room
        if (this.GetGameCamera() is { } camera)
            camera.DoorFade(door, OpenNextRoom).Forget();
        else
            OpenNextRoom();
        this.GetTracking()?.LogStep("tuto:room");
    }

    public int GetLiveMonsterCount() => Rooms.LiveMonsterCount;

    /// <summary>Whether the last monster has died. The time limit ends at once, but the room is cleared only when the monster's death has been shown.</summary>
    public bool IsFightWon => Rooms.State == RoomState.Start && Room.GetRoomType().HasFight() && !Rooms.HasFoes;

    public void SpawnItem(int spawnerId, int itemId, int amount, Vector3 from, Vector3 to) => Rooms.Items.SpawnItem(spawnerId, itemId, amount, from, to);

    public bool UseItem(int itemId, int amount) => Rooms.Items.UseItem(itemId, amount);

    public void CollectAll() => Rooms.Items.CollectAll();

    public bool HasAcquireItems() => Rooms.Items.HasAcquireItems();

    /// <summary>Ends the dungeon after the last stage, with or without the helicopter.</summary>
    public Task ClearDungeon(bool helicopter) => ends.ClearDungeon(helicopter);

    public Task NextStage() => ends.NextStage();

    public void ApplyStageClearRelics() => ends.ApplyStageClearRelics();

    public void EnterNormal() => EnterStage(isHard: false);

    public void EnterHard() => EnterStage(isHard: true);

    /// <summary>Ends a run that is lost or given up. Returns false if it had ended before.</summary>
    public bool Fail(bool giveUp) => ends.Fail(giveUp);

    public void TimeOver()
    {
        if (Fail(giveUp: false))
            DataBase.Current.GetRecord().AddRecord(RecordType.TimeOver, 1);
    }

    public void GiveUpDungeon()
    {
        if (TowerFloor.IsCleared)
        {
            TowerFloor.Leave(this);   // the floor is won, wherever on it the player decides to go home
            return;
        }
        if (!Fail(giveUp: true))
            return;
        Runtime.Current.Settings.SetInt(StoredNotes.GaveUp, 1);
        DataBase.Current.GetRecord().AddRecord(RecordType.GiveUpDungeon, 1);
    }

    /// <summary>Revives the hero, who goes on in the same room, if a retry is left.</summary>
    public void RetryDungeon() => hasLeftResult = hasLeftResult || ends.Retry();

    /// <summary>Takes the hero home with the loot. A second press of the button does nothing.</summary>
    public void Reward()
    {
        if (hasLeftResult)
            return;
        new RunClosing(this).Reward();
        hasLeftResult = true;
    }

    /// <summary>Marks the run as decided: doors and time limits no longer count. Returns false if that had happened before.</summary>
    public bool TryEnd() => !IsOver && (IsOver = true);

    public void ShowResult()
    {
        IsOver = true;
        Pages.OpenResult(this);
    }

    public void LeaveToResult()
    {
        ShowResult();
        DataBase.Current.GetRecord().AddRecord(RecordType.LeaveDungeon, 1);
    }

    public Task ChangeMovingWeapon(int weaponId) => swaps.ChangeMovingWeapon(weaponId);

    public Task ChangeFixedWeapon(int weaponId, int enforce) => swaps.ChangeFixedWeapon(weaponId, enforce);

    /// <summary>Gives the hero the gun of the weapon wheel. Returns whether it is better than the one before.</summary>
    public bool TakeFromWheel(int weaponId, int enforce) => swaps.TakeFromWheel(weaponId, enforce);

    public Task ChangeThrowWeapon(int weaponId, int ammo) => swaps.ChangeThrowWeapon(weaponId, ammo);

    public void AddThrowWeapon(int weaponId, int count) => swaps.AddThrowWeapon(weaponId, count);

    /// <summary>Uses a potion, unless the hero has full health.</summary>
    public void UsePotion()
    {
        if (Player is not { } hero || hero.IsDead())
            return;
        if (hero.IsFullHealth())
        {
            this.GetUIManager().ShowToast(RowText.GetText("MaxHealth"));
            return;
        }
        hero.Heal(PotionHeals);
        ADungeonSound.Instance?.PlayPotion();
        DataBase.Current.GetRecord().AddRecord(RecordType.UsePotion, 1);
        UseItem(ItemIds.Potion, 1);
    }

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        StageBegin.ReportEntry(this);
        this.GetCombatRate()?.RecalculateCombatRate();
        await LoadScenes();
        await LoadHero();
        if (Player is { } hero)
        {
            await hero.SetUp(Run.GetHero());
            await Wait.ForTime();
            hero.CallDead += OnPlayerDead;
        }
        Rooms.Begin();
        await Wait.ForTime();
        BeginStage();
        ListenToPurchases();
        DataBase.Current.Saving += BringIn;
        this.GetAdService()?.TellOfBrokenOff();
    }

    protected override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (Runtime.Current.Clock.TimeScale > 0)
            Runtime.Current.Input.StayAwake();   // keeps the screen on: the hero also fires while the player touches nothing
        DataBase.Current.BeginPeriods();   // a new day may begin during the run, also because the correct time arrives late
        if (!IsOver && IsFightWon)
            Player?.SetNoDamage(SparedSec);   // shots of dead monsters may still be flying, and must not hurt the hero now
        if (isClearUnsaved && !HasAcquireItems())
        {
            isClearUnsaved = false;
            DataBase.Current.SaveProgress();   // saved only when the hero has the loot, since saving would end its flight and book it
        }
    }

    protected virtual async Task LoadScenes()
    {
        scenes = [.. (await Task.WhenAll(GetFramework().LoadScene(StageScene), GetFramework().LoadScene(ViewScene))).OfType<Scene>()];
        HelicopterCutScene = Runtime.Current.Scenes.Find<AHelicopterCutScene>(includeInactive: true);
        foreach (var effect in usualEffects)
        {
            await Wait.ForTime();
            this.GetSceneObjectFactory().Reserve<AEffect>(effect, EffectsAtOnce);
        }
        await Wait.ForTime();
        this.GetSoundManager()?.SetDungeonTheme(RoomTheme.OfRun().Area, RoomTheme.TuneOf(RunPlace.Current()));
        this.GetSoundManager()?.PlayDungeonBgm();
        await Wait.ForTime();
        News.ReportPrepared();
    }

    /// <summary>Called when the hero has been loaded and the first room can be entered.</summary>
    protected virtual void BeginStage()
    {
        Pages.OpenRoom(this);
        StageBegin.Save(this);
    }

    protected override async Task OnLeave()
    {
        News.ReportLeaving();
        DataBase.Current.Saving -= BringIn;
        BringIn();   // books the coins that are still flying to the hero
        await base.OnLeave();
        this.GetGameCamera()?.EndFade();   // also when a room could not be entered, since the screen would otherwise stay dark
        if (Player is { } hero)
            hero.CallDead -= OnPlayerDead;
        StopListeningToPurchases();
        ReleaseHero();
        await Rooms.Unload();
        await Task.WhenAll(scenes.Select(scene => GetFramework().UnloadScene(scene)));
    }

    // Ends a run whose room cannot be opened. Otherwise the run would lead into the broken room again at each start of the game.
    protected override void OnPageFailed(PageActivity page) => this.GetGameFramework()?.LeaveBrokenRun().Forget();

    protected virtual void OnPlayerDead(ACharacter hero) => ends.OnPlayerDead();

    private void BringIn()
    {
        if (Run.IsInProgress())
            CollectAll();
    }

    // A hero who dies while going through a door sees the result instead of the next room.
    private void OpenNextRoom()
    {
        if (IsOver)
            this.GetGameCamera()?.EndFade();
        else
            Pages.OpenRoom(this);
    }

    private void EnterStage(bool isHard)
    {
        if (!TryEnd())
            return;   // the hero has already gone through another gate
        Run.GetStage().BuildStage(isHard);
        this.GetGameFramework()?.EnterDungeon();
    }

    private void CountClear()
    {
        isClearUnsaved = true;
        DataBase.Current.GetRecord().AddRecord(RecordType.ClearRoom, 1);
        FailRoomQuest();
        if (Room.GetRoomType().HasFight())
            Player?.Fever.StoreGauge();
    }

    // A timed quest of a room ends with that room.
    private void FailRoomQuest()
    {
        var quest = Run.GetDynamicQuest();
        if (!quest.IsActive())
            return;
        var row = DataBase.Current.Tables.FindDynamicQuest(quest.GetId());
        if (row.Type != DynamicQuestType.Room || DataBase.Current.GetQuest().GetQuest(row.QuestId).IsCompleted())
            return;
        News.ReportQuestEnd(false).Forget();
        quest.Fail();
    }
}
