namespace Game.Tables.Quests;

/// <summary>The count that an achievement of the platform needs.</summary>
public enum PlatformAchievementType
{
    Login = 0,
    Tutorial = 1,
    MonsterKill = 2,
    BossKill = 3,
    DungeonClear = 4,
    HardClear = 5,
    StarCount = 6,
    HeroCount = 7,
    SummonRelic = 8,
    CombatRate = 9,
}

/// <summary>An achievement of the platform's game service.</summary>
public readonly record struct RowPlatformAchievement(
    int Id,
    PlatformAchievementType Category,
    int Step, // 0: earned at once; else the platform is told the count
    string GoogleId, string AppleId) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class PlatformAchievementQueries
{
    private static readonly RowKey<RowPlatformAchievement, PlatformAchievementType> byCategory = new(row => row.Category);

    public static IEnumerable<RowPlatformAchievement> GetPlatformAchievements(ITableStore store, PlatformAchievementType category) =>
        store.FindRows(byCategory, category);
}
