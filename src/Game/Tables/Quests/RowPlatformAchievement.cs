namespace Game.Tables.Quests;

/// <summary>What the player has to do, or to reach, for an achievement on the platform.</summary>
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

/// <summary>An achievement in the game service of the player's platform, such as a phone's.</summary>
public readonly record struct RowPlatformAchievement(
    int Id,
    PlatformAchievementType Category,
    int Step, // the number to reach, which the platform checks; 0: earned with the first report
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
