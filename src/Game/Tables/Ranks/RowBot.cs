namespace Game.Tables.Ranks;

/// <summary>How a computer-controlled rival behaves in the ranking race.</summary>
public enum BotType
{
    Rival = 0,
    Chaser = 1,
    Background = 2,
}

/// <summary>A computer-controlled rival in the ranking race: its habits, and what its profile shows.</summary>
public readonly record struct RowBot(
    int Id,
    int Group,
    BotType BotType,
    int DailySession,
    int GrowthPower,
    int SleepStartHour, int SleepEndHour,
    int HeroId, int HeroLevel, int HeroStar,
    int MovingWeaponId, int MovingWeaponLevel, int MovingWeaponStar,
    int HelmetId, int HelmetLevel,
    int ArmorId, int ArmorLevel,
    int GlovesId, int GlovesLevel,
    int ShoesId, int ShoesLevel,
    int RelicId1, int RelicLevel1,
    int RelicId2, int RelicLevel2,
    int RelicId3, int RelicLevel3,
    int RelicId4, int RelicLevel4,
    int RelicId5, int RelicLevel5) : ITableRow
{
    public bool IsValid() => Id > 0;

    /// <summary>Whether the rival pauses at this hour, as a sleeping player would. If the start and the end are the same hour, the rival always sleeps.</summary>
    public bool IsSleeping(int hour) =>
        SleepStartHour < SleepEndHour
            ? hour >= SleepStartHour && hour < SleepEndHour
            : hour >= SleepStartHour || hour < SleepEndHour;
}

public static class BotQueries
{
    private static readonly RowKey<RowBot, int> byId = new(row => row.Id);
    private static readonly RowKey<RowBot, int> byGroup = new(row => row.Group);

    public static RowBot FindBot(this ITableStore store, int id) => store.FindRow(byId, id);

    public static IEnumerable<RowBot> GetBotsOfGroup(ITableStore store, int group) => store.FindRows(byGroup, group);
}
