namespace Game.Data;

/// <summary>
/// The single owner of the player's save. Everybody else reads and changes it through the wrappers that this class
/// hands out, and asks for them each time: a newly loaded save brings new ones.
/// </summary>
public sealed class DataBase : SceneObject
{
    private static DataBase? current;

    private UserData? userData;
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

    /// <summary>For the records and their wrappers, which are plain values. Scene objects ask their framework.</summary>
    public static DataBase Current => current ?? throw new InvalidOperationException("There is no player data yet");

    /// <summary>Whether the player's save is in use. Before that only its defaults can be asked.</summary>
    public static bool HasLoaded => current is { IsLoaded: true };

    /// <summary>Raised when an item was put on by itself: whoever shows the hero's stats counts them anew.</summary>
    public event Action? Equipped;

    /// <summary>The login has finished and the save can be used.</summary>
    public bool IsLoaded { get; private set; }

    public ITableStore Tables => GetFramework().GetTableStore();

    /// <summary>The time that counts for the player: schedules, daily refills, the last login.</summary>
    public DateTime Now => GetFramework().GetNow();

    /// <summary>Until the time is known, nothing passes and nothing refills.</summary>
    public bool IsTimeSynced => GetFramework().IsTimeSynced();

    /// <summary>True until the first reward of a run.</summary>
    public bool IsTutorialDungeon => userData!.isTutorialDungeon;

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

    /// <summary>The next number for an entry of an inventory.</summary>
    public long NextItemUid() => userData!.uniqueId++;

    public void ReportEquipped() => Equipped?.Invoke();

    /// <summary>Takes a save into use: fills what an older one lacks and makes the wrappers.</summary>
    public void BindRecords(UserData data)
    {
        userData = data;
        data.lobby.heroDatas ??= HeroDatas.Default();
        data.lobby.heroDatas.relicSlotOpens ??= HeroDatas.DefaultRelicSlotOpens();
        data.lobby.fortune ??= FortuneData.Default();
        data.lobby.laboratory ??= LaboratoryData.Default();
        data.lobby.ranking ??= RankingData.Default();
        data.lobby.idleDungeon ??= IdleDungeonData.Default();
        data.achievement ??= AchievementData.Default();
        data.store ??= StoreData.Default();
        data.store.storeBankData ??= StoreBankData.Default();
        data.store.storeFreeItemData ??= StoreFreeItemData.Default();
        data.store.storeFundData ??= StoreFundData.Default();
        data.store.storeFundData.list ??= [];
        data.worldMap ??= WorldMapData.Default();
        data.worldMap.areaData ??= AreaData.Default();
        data.operationRank ??= OperationRankData.Default();
        data.collectionBook ??= CollectionBookData.Default();

        lobby = new LobbyDataWrapper(data.lobby);
        dungeon = new DungeonDataWrapper(data.dungeon);
        tutorial = new TutorialDataWrapper(data.tutorial);
        record = new RecordDataWrapper(data.record);
        quest = new QuestDataWrapper(data.quest, data.record);
        schedule = new ScheduleDataWrapper(data.schedule);
        store = new StoreDataWrapper(data.store);
        achievement = new AchievementDataWrapper(data.achievement);
        worldMap = new WorldMapDataWrapper(data.worldMap);
        operationRank = new OperationRankDataWrapper(data.operationRank, new InventoryDataWrapper(data.lobby.inventory), Tables);
        collectionBook = new CollectionBookDataWrapper(data.collectionBook);
    }

    protected override void Init()
    {
        base.Init();
        current = this;
    }

    protected override void Release()
    {
        base.Release();
        if (current == this)
            current = null;
    }
}
