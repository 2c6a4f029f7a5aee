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

/// <summary>A stage of a run. The run itself lies in the save, so that it outlives the program.</summary>
public class DungeonMode : PlayMode, IFightMode
{
    /// <summary>The scene of what a run has around its rooms.</summary>
    public const string StageScene = "Scenes/Dungeon";

    /// <summary>The scene of the views.</summary>
    public const string ViewScene = "Scenes/DungeonUI";

    private const float PotionHeals = 0.3333f;
    private const float SparedSec = 1;
    private const int EffectsAtOnce = 4;

    // Any fight may show them, so they are made before the first one.
    private static readonly string[] usualEffects =
    [
        "Effect/Skin_Hit", "Effect/Concrete_Hit", "Effect/Critical_Hit", "Effect/Shield_Hit", "Effect/Bomb_Explosion", "Effect/Muzzle", "Effect/Spawn",
        "Effect/Step", "Effect/Dash", "Effect/Dodge", "Effect/Near_Miss", "Effect/Perfect_Reload", "Effect/Pickup", "Effect/Heal", "Effect/Smoke", "Effect/Fizzle",
    ];

    // Made for each entry: the pool copies modes without what belongs to them.
    private StageEnds ends = null!;
    private Scene[] scenes = [];
    private bool isFightHeld;
    private bool isFightDue;
    private bool isLeft;   // the player has chosen how it goes on after his result
    private bool isClearNew;   // the room's, and the save does not know it

    public StageNews News { get; private set; } = new();

    public MapNodes MapNodes { get; private set; } = new();

    public IStageRooms Rooms { get; private set; } = null!;

    /// <summary>Whether the run is decided, and the player has nothing left to see but the result.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The hero is on his way through a door: nothing in the room that he leaves can be taken or finished any more.</summary>
    public bool IsChangingRoom { get; private set; }

    /// <summary>Brings the hero into the dungeon and away.</summary>
    public AHelicopterCutScene? HelicopterCutScene { get; set; }

    /// <summary>Ends with the mode.</summary>
    public CancellationToken Token => GetCancellationToken();

    /// <summary>How far the big gun of the run has been improved.</summary>
    public int FixedWeaponEnforce => Run.GetHero().GetFixedWeapon().GetEnforce();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    private static RoomDataWrapper Room => Run.GetStage().GetCurrentRoom();

    public override void OnAllocate()
    {
        base.OnAllocate();
        (News, MapNodes, IsOver, isLeft, isClearNew) = (new StageNews(), new MapNodes(), false, false, false);
        (Rooms, ends) = (this.GetService<Func<DungeonMode, IStageRooms>>()!(this), new StageEnds(this));
        DropFight();
    }

    /// <summary>Loads a room of the stage, or the ready room while there is no map, and brings the hero in.</summary>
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
        if (this.GetGameCamera() is { } camera)
            camera.Transform.Position = hero.Transform.Position;
    }

    /// <summary>No fight begins before the player has the controls: a room that is started earlier waits for <see cref="ReleaseFight"/>.</summary>
    public void HoldFight() => (isFightHeld, isFightDue) = (true, false);

    public void ReleaseFight()
    {
        var isDue = isFightDue;
        DropFight();
        if (isDue)
            StartRoom();
    }

    /// <summary>The hero has left before it could begin.</summary>
    public void DropFight() => (isFightHeld, isFightDue) = (false, false);

    public void StartRoom()
    {
        if (isFightHeld)
        {
            isFightDue = true;
            return;
        }
        if (Room.GetRoomType().HasFight() && Room.GetRoomState() < RoomState.Clear)
            Run.BeginFight();
        Rooms.StartRoom();
        if (!DataBase.Current.IsTutorialDungeon() && Room.GetRoomType().CanBeRaced() && Run.GetDynamicQuest().TryStart(DynamicQuestType.Room, Room.GetRoomId()))
            News.ReportQuest();
        if (!Room.GetRoomType().HasFight())
            return;
        ADungeonSound.Instance?.PlayCombatStart();
        News.ReportFight();
    }

    /// <summary>Clears the room when nobody is left to fight.</summary>
    public void CheckRoomClear()
    {
        if (IsOver || GetLiveMonsterCount() > 0)
            return;   // whoever has lost hears no fanfare behind his result; his next try finds the room cleared
        ClearRoom();
        ADungeonSound.Instance?.PlayRoomClear();
    }

    public void ClearRoom()
    {
        if (!Run.IsInProgress())
            return;   // the last monster has fallen when the hero was on his way home already
        if (Room.GetRoomState() == RoomState.Finish)
        {
            if (Rooms.EndRoom())
                CountClear();
            return;   // the way out stays open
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

    /// <summary>What goes on in the room now. How far it is, <see cref="RoomDataWrapper"/> remembers.</summary>
    public RoomState GetRoomState() => Rooms.State;

    /// <summary>Leads to the next room in that direction.</summary>
    public void MoveThroughDoor(DoorType door)
    {
        if (IsChangingRoom || IsOver)
            return;
        CollectAll();   // what still jumps out of a chest lies in this room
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
        DataBase.Current.SaveProgress();   // however the program ends, the hero is in one of the two rooms
        if (this.GetGameCamera() is { } camera)
            camera.DoorFade(door, OpenNextRoom).Forget();
        else
            OpenNextRoom();
        this.GetTracking()?.LogStep("tuto:room");
    }

    public int GetLiveMonsterCount() => Rooms.LiveMonsterCount;

    /// <summary>The last foe has fallen, and the room is cleared as soon as he is gone. No clock takes that from the player any more.</summary>
    public bool IsFightWon => Rooms.State == RoomState.Start && Room.GetRoomType().HasFight() && !Rooms.HasFoes;

    public void SpawnItem(int spawnerId, int itemId, int amount, Vector3 from, Vector3 to) => Rooms.SpawnItem(spawnerId, itemId, amount, from, to);

    public bool UseItem(int itemId, int amount) => Rooms.UseItem(itemId, amount);

    public void CollectAll() => Rooms.CollectAll();

    public bool HasAcquireItems() => Rooms.HasAcquireItems();

    /// <summary>The last stage is done; with the helicopter waiting or without.</summary>
    public Task ClearDungeon(bool helicopter) => ends.ClearDungeon(helicopter);

    public Task NextStage() => ends.NextStage();

    public void ApplyStageClearRelics() => ends.ApplyStageClearRelics();

    public void EnterNormal() => EnterStage(isHard: false);

    public void EnterHard() => EnterStage(isHard: true);

    /// <summary>The run is lost, or given up; false when it had ended before.</summary>
    public bool Fail(bool giveUp) => ends.Fail(giveUp);

    /// <summary>The time of a room is up.</summary>
    public void TimeOver()
    {
        if (Fail(giveUp: false))
            DataBase.Current.GetRecord().AddRecord(RecordType.TimeOver, 1);
    }

    public void GiveUpDungeon()
    {
        if (!Fail(giveUp: true))
            return;
        Runtime.Current.Settings.SetInt(StoredNotes.GaveUp, 1);
        DataBase.Current.GetRecord().AddRecord(RecordType.GiveUpDungeon, 1);
    }

    /// <summary>Puts the hero back on his feet and lets him go on in the same room, if a retry is left.</summary>
    public void RetryDungeon() => isLeft = isLeft || ends.Retry();

    /// <summary>The player has seen the result: he goes home with his loot. Whoever presses twice does so once.</summary>
    public void Reward()
    {
        if (isLeft)
            return;
        new RunClosing(this).Reward();
        isLeft = true;
    }

    /// <summary>No door leads anywhere any more, and no clock counts; false when it was over already.</summary>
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

    public Task ChangeMovingWeapon(int weaponId) => new WeaponSwaps(this).ChangeMovingWeapon(weaponId);

    public Task ChangeFixedWeapon(int weaponId, int enforce) => new WeaponSwaps(this).ChangeFixedWeapon(weaponId, enforce);

    /// <summary>Gives the hero the gun on which a wheel stands. Answers whether he is better armed than before.</summary>
    public bool TakeFromWheel(int weaponId, int enforce) => new WeaponSwaps(this).TakeFromWheel(weaponId, enforce);

    public Task ChangeThrowWeapon(int weaponId, int ammo) => new WeaponSwaps(this).ChangeThrowWeapon(weaponId, ammo);

    public void AddThrowWeapon(int weaponId, int count) => new WeaponSwaps(this).AddThrowWeapon(weaponId, count);

    /// <summary>Drinks a potion, unless the hero is as healthy as can be.</summary>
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
            Runtime.Current.Input.StayAwake();   // the hero shoots by himself
        DataBase.Current.BeginPeriods();   // the clock is right by now
        if (!IsOver && IsFightWon)
            Player?.SetNoDamage(SparedSec);   // what the fallen have fired still flies
        if (isClearNew && !HasAcquireItems())
        {
            isClearNew = false;
            DataBase.Current.SaveProgress();   // once the loot has come, for a save brings it in at once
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

    /// <summary>The hero is there; the first room can be entered.</summary>
    protected virtual void BeginStage()
    {
        Pages.OpenRoom(this);
        StageBegin.Save(this);
    }

    protected override async Task OnLeave()
    {
        News.ReportLeaving();
        DataBase.Current.Saving -= BringIn;
        BringIn();   // the next stage comes sooner than the last coins
        await base.OnLeave();
        this.GetGameCamera()?.EndFade();   // a room that could not be entered would leave the player in the dark
        if (Player is { } hero)
            hero.CallDead -= OnPlayerDead;
        StopListeningToPurchases();
        ReleaseHero();
        await Rooms.Unload();
        await Task.WhenAll(scenes.Select(scene => GetFramework().UnloadScene(scene)));
        scenes = [];
    }

    // A room that cannot be entered now cannot be entered at the next start either.
    protected override void OnPageFailed(PageActivity page) => this.GetGameFramework()?.LeaveBrokenRun().Forget();

    /// <summary>Most runs end here.</summary>
    protected virtual void OnPlayerDead(ACharacter hero) => ends.OnPlayerDead();

    private void BringIn()
    {
        if (Run.IsInProgress())
            CollectAll();
    }

    // Who falls on the threshold sees his result and not another room.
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
            return;   // through one gate, and only once
        Run.GetStage().BuildStage(isHard);
        this.GetGameFramework()?.EnterDungeon();
    }

    private void CountClear()
    {
        isClearNew = true;
        DataBase.Current.GetRecord().AddRecord(RecordType.ClearRoom, 1);
        FailRoomQuest();
        if (Room.GetRoomType().HasFight())
            Player?.Fever.StoreGauge();
    }

    // A timed quest of the room ends with it.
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
