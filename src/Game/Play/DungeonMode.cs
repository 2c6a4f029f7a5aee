using System.Numerics;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Play.CutScenes;
using Game.Play.Runs;
using Game.Rooms;
using Game.Rooms.Items;
using Game.Rooms.Monsters;
using Game.Rooms.Shop;
using Game.Sound;
using Game.Start;
using Game.Stats;

namespace Game.Play;

/// <summary>A stage of a run. The run itself lies in the save, so that it outlives the program.</summary>
public class DungeonMode : PlayMode
{
    private const float PotionHeals = 0.3333f;

    // Every fight begins with them, so they are made before the first one.
    private static readonly string[] firstEffects = ["Effect/Skin_Hit", "Effect/Concrete_Hit", "Effect/Bomb_Explosion", "Effect/Muzzle"];

    // Made for each entry: the pool copies modes without what belongs to them.
    private RoomLoader roomLoader = null!;
    private RunItems items = null!;
    private DungeonShop dungeonShop = null!;
    private StageEnds ends = null!;
    private List<AMapDamageNode> mapDamageNodes = [];
    private List<AMapSummonNode> mapSummonNodes = [];
    private Scene[] scenes = [];
    private AMonsterChecker? monsterChecker;
    private bool isChangingRoom;

    public StageNews News { get; private set; } = new();

    /// <summary>Whether the player has nothing left to see but the result.</summary>
    public bool IsOver { get; private set; }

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
        (roomLoader, items, ends) = (new RoomLoader(), new RunItems(this), new StageEnds(this));
        dungeonShop = new DungeonShop(this, items.Pickups);
        (mapDamageNodes, mapSummonNodes) = ([], []);
        (News, IsOver) = (new StageNews(), false);
    }

    /// <summary>Loads a room of the stage, or the ready room while there is no map, and brings the hero in.</summary>
    public async Task LoadRoom(int x, int y)
    {
        isChangingRoom = false;
        await (Run.GetStage().HasMap() ? roomLoader.LoadRoom(x, y) : roomLoader.LoadReadyRoom());
        if (Player is not { } hero)
            return;
        hero.Transform.Position = roomLoader.GetSpawnPosition();
        if (this.GetGameCamera() is { } camera)
            camera.Transform.Position = hero.Transform.Position;
    }

    public void StartRoom()
    {
        roomLoader.StartRoom();
        var tables = DataBase.Current.Tables;
        if (!Run.GetDynamicQuest().IsActive() && !DataBase.Current.IsTutorialDungeon())
        {
            var row = DynamicQuestQueries.PickDynamicQuest(tables, DynamicQuestType.Room, Room.GetRoomId());
            if (row.IsValid())
            {
                Run.GetDynamicQuest().Start(row.Id, row.LimitSec);
                News.QuestBegan?.Invoke();
            }
        }
        if (!IsFight(Room.GetRoomType()))
            return;
        ADungeonSound.Instance?.PlayCombatStart();
        News.FightBegan?.Invoke();
    }

    /// <summary>Clears the room when nobody is left to fight.</summary>
    public void CheckRoomClear()
    {
        if (GetLiveMonsterCount() > 0)
            return;
        ClearRoom();
        ADungeonSound.Instance?.PlayRoomClear();
    }

    public void ClearRoom()
    {
        if (Room.GetRoomState() != RoomState.Clear)
            CountClear();
        Room.SetRoomState(RoomState.Clear);
        Player?.ReloadFixedWeapon();
        roomLoader.ClearRoom();
    }

    public void FinishRoom()
    {
        Room.SetRoomState(RoomState.Finish);
        roomLoader.FinishRoom();
    }

    public RoomState GetRoomState() => roomLoader.Progress switch
    {
        1 => RoomState.Start,
        2 => RoomState.Clear,
        _ => RoomState.Ready,
    };

    public ARoomRoot? GetRoomRoot() => roomLoader.GetRoomRoot();

    /// <summary>Leads to the next room in that direction.</summary>
    public void MoveThroughDoor(DoorType door)
    {
        if (isChangingRoom || IsOver)
            return;
        isChangingRoom = true;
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
        DataBase.Current.SaveProgress();   // however the program ends, the hero is in one of the two rooms
        if (this.GetGameCamera() is { } camera)
            camera.DoorFade(door, () => Pages.OpenRoom(this)).Forget();
        else
            Pages.OpenRoom(this);
        this.GetTracking()?.LogStep("tuto:room");
    }

    /// <summary>The monster counts as alive until it is back in its pool.</summary>
    public void RegisterMonster(ACharacter monster) => monsterChecker?.RegisterMonster(monster);

    public void RegisterMonsterTransform(Entity thing) => monsterChecker?.Register(thing);

    public int GetLiveMonsterCount() => monsterChecker?.GetLiveMonsterCount() ?? 0;

    public void AddMapDamageNode(AMapDamageNode node)
    {
        if (!mapDamageNodes.Contains(node))
            mapDamageNodes.Add(node);
    }

    public void RemoveMapDamageNode(AMapDamageNode node) => mapDamageNodes.Remove(node);

    public void AddMapSummonNode(AMapSummonNode node)
    {
        if (!mapSummonNodes.Contains(node))
            mapSummonNodes.Add(node);
    }

    public void RemoveMapSummonNode(AMapSummonNode node) => mapSummonNodes.Remove(node);

    public bool HasMapDamageNodes => mapDamageNodes.Count > 0;

    public AMapDamageNode PickMapDamageNode() => mapDamageNodes.Count > 0
        ? mapDamageNodes[Runtime.Current.Random.Range(0, mapDamageNodes.Count)]
        : throw new InvalidOperationException("Pick map damage point");

    /// <summary>Different places in any order, so many at most; all for a count of 0.</summary>
    public IEnumerable<Vector3> GetSummonPositions(int count) => this.GetRandom()!
        .Pick(mapSummonNodes.Where(node => node.Exists()).ToList(), count > 0 ? count : int.MaxValue)
        .Select(node => node.Transform.Position);

    public void DropItems(int dropId, Vector3 from, Vector3 to) => OnDropItems(dropId, from, to).Forget();

    public Task OnDropItems(int dropId, Vector3 from, Vector3 to) => items.OnDropItems(dropId, from, to);

    public void SpawnItem(int spawnerId, int itemId, int amount, Vector3 from, Vector3 to) => items.SpawnItem(spawnerId, itemId, amount, from, to);

    public void SpawnItemAt(int spawnerId, int itemId, int amount, Vector3 position) => SpawnItem(spawnerId, itemId, amount, position, position);

    public void SpawnGold(int amount, Vector3 from, Vector3 to) => items.SpawnGold(amount, from, to);

    public void PlaceItem(int itemId, int amount, Vector3 from, Vector3 to, Action<APickupItem>? onPickup) =>
        items.Pickups.Spawn(itemId, amount, from, to, onPickup);

    public void AddRunItem(int itemId, int amount) => items.AddRunItem(itemId, amount);

    public bool UseItem(int itemId, int amount) => items.UseItem(itemId, amount);

    public bool BuyShopItem(AShopItem item) => dungeonShop.BuyShopItem(item);

    public void CollectAll() => items.CollectAll();

    public bool HasAcquireItems() => items.HasAcquireItems();

    /// <summary>The last stage is done; with the helicopter waiting or without.</summary>
    public Task ClearDungeon(bool helicopter) => ends.ClearDungeon(helicopter);

    public Task NextStage() => ends.NextStage();

    public void ApplyStageClearRelics() => ends.ApplyStageClearRelics();

    public void EnterNormal() => EnterStage(isHard: false);

    public void EnterHard() => EnterStage(isHard: true);

    /// <summary>The time of a room is up.</summary>
    public void TimeOver()
    {
        ends.Fail(giveUp: false);
        DataBase.Current.GetRecord().AddRecord(RecordType.TimeOver, 1);
    }

    public void GiveUpDungeon()
    {
        ends.Fail(giveUp: true);
        Runtime.Current.Settings.SetInt("GiveUp", 1);
        DataBase.Current.GetRecord().AddRecord(RecordType.GiveUpDungeon, 1);
    }

    /// <summary>Puts the hero back on his feet and lets him go on in the same room, if a retry is left.</summary>
    public void RetryDungeon() => ends.Retry();

    /// <summary>The player has seen the result: he goes home with his loot.</summary>
    public void Reward() => new RunClosing(this).Reward();

    /// <summary>No door leads anywhere any more.</summary>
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

    public Task ChangeThrowWeapon(int weaponId, int ammo) => new WeaponSwaps(this).ChangeThrowWeapon(weaponId, ammo);

    /// <summary>Drinks a potion, unless the hero is as healthy as can be.</summary>
    public void UsePotion()
    {
        if (Player is not { } hero)
            return;
        if (hero.IsFullHealth())
        {
            this.GetUIManager()?.ShowToast(RowText.GetText("MaxHealth"));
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
            hero.CallDead += OnPlayerDead;
        }
        monsterChecker = new Entity("MonsterChecker").Add(new AMonsterChecker());
        Runtime.Current.Scenes.Persistent.Add(monsterChecker.Entity);
        monsterChecker.SetIndicator(this.Take<Rooms.Guides.AIndicator>("Indicator/Indicator_Monster"));
        items.FindUnownedWeapons();
        BeginStage();
        ListenToPurchases();
        DataBase.Current.Closing += CollectAll;
    }

    protected virtual async Task LoadScenes()
    {
        scenes = [.. (await Task.WhenAll(GetFramework().LoadScene(DungeonScenes.Stage), GetFramework().LoadScene(DungeonScenes.Views))).OfType<Scene>()];
        HelicopterCutScene = Runtime.Current.Scenes.Find<AHelicopterCutScene>();
        HelicopterCutScene?.Entity.SetActive(false);
        foreach (var effect in firstEffects)
            this.Take<AEffect>(effect).Restore();
        this.GetSoundManager()?.SetDungeonTheme(RoomTheme.OfRun().Name, RoomTheme.TuneOf(RunPlace.Current()));
        this.GetSoundManager()?.PlayDungeonBgm();
        News.Prepared?.Invoke();
    }

    /// <summary>The hero is there; the first room can be entered.</summary>
    protected virtual void BeginStage()
    {
        Pages.OpenRoom(this);
        StageBegin.Save(this);
    }

    protected override async Task OnLeave()
    {
        DataBase.Current.Closing -= CollectAll;
        await base.OnLeave();
        this.GetGameCamera()?.EndFade();   // a room that could not be entered would leave the player in the dark
        monsterChecker?.Entity.Destroy();
        monsterChecker = null;
        if (Player is { } hero)
            hero.CallDead -= OnPlayerDead;
        StopListeningToPurchases();
        ReleaseHero();
        await roomLoader.Unload();
        await Task.WhenAll(scenes.Select(scene => GetFramework().UnloadScene(scene)));
        scenes = [];
    }

    // A room that cannot be entered now cannot be entered at the next start either.
    protected override void OnPageFailed(PageActivity page) => this.GetGameFramework()?.LeaveBrokenRun().Forget();

    /// <summary>Most runs end here.</summary>
    protected virtual void OnPlayerDead(ACharacter hero) => ends.OnPlayerDead();

    private void EnterStage(bool isHard)
    {
        Run.GetStage().BuildStage(isHard);
        this.GetGameFramework()?.EnterDungeon();
    }

    private static bool IsFight(RoomType type) =>
        type is RoomType.Monster or RoomType.Boss or RoomType.GoalBattle or RoomType.GoalHelicopter;

    private void CountClear()
    {
        DataBase.Current.GetRecord().AddRecord(RecordType.ClearRoom, 1);
        FailRoomQuest();
        if (IsFight(Room.GetRoomType()))
            Player?.Fever.StoreGauge();
    }

    // A timed quest of the room ends with it.
    private void FailRoomQuest()
    {
        var quest = Run.GetDynamicQuest();
        if (!quest.IsActive())
            return;
        var row = DynamicQuestQueries.FindDynamicQuest(DataBase.Current.Tables, quest.GetId());
        if (row.Type != DynamicQuestType.Room || DataBase.Current.GetQuest().GetQuest(row.QuestId).IsCompleted())
            return;
        News.QuestEnded?.Invoke(false).Forget();
        quest.Fail();
    }
}
