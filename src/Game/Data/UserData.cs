using System.Globalization;

namespace Game.Data;

/// <summary>
/// The player's save. The names and order of the fields of this record and of all below it are the save format:
/// a change needs a new <see cref="CurrentVersion"/>.
/// </summary>
public sealed class UserData
{
    public const int CurrentVersion = 94;

    public int Version;
    public string idx = "";       // user id at the last save
    public string did = "";       // device id at the last save
    public long uniqueId;         // the next item uid
    public long updateAt;         // ticks of the last save; not raised while the player may have to choose between this and another one
    public long num;              // number of uploads started; the copy with the higher one is newer
    public string? timeZone;
    public required LobbyData lobby;
    public DungeonData? dungeon;   // null: no run in progress
    public TutorialData tutorial = new();
    public required RecordData record;
    public QuestData quest = new();
    public ScheduleData schedule = new();
    public AchievementData achievement = new();
    public StoreData store = new();
    public WorldMapData worldMap = new();
    public OperationRankData operationRank = new();
    public CollectionBookData collectionBook = new();
    public bool isTutorialDungeon;   // true until the player gets the first reward of a run
    public List<string>? claimedMailIds;

    /// <summary>What the player is shown of this save when he has to choose between two copies.</summary>
    public SimpleUserData ToSummary() => new(
        Find(RecordType.SelectedHeroId, 1),
        Find(RecordType.CombatRate, 0),
        Describe(record.signupAt),
        Describe(updateAt));

    // With the year first, no language has two ways to read it: in English 4/3 is a day in April or in March.
    private static string Describe(long ticks) => new DateTime(ticks).ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    private int Find(RecordType type, int defaultValue) => record.Find(type)?.record ?? defaultValue;
}
