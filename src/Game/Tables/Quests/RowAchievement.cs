namespace Game.Tables.Quests;

/// <summary>A step of an achievement.</summary>
public readonly record struct RowAchievement(
    int Id,
    int Step,
    int QuestId,
    int Next, // 0 on the last step
    int Order) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class AchievementQueries
{
    private static readonly RowKey<RowAchievement, (int, int)> byStep = new(row => (row.Id, row.Step));

    public static RowAchievement FindAchievement(this ITableStore store, int id, int step) => store.FindRow(byStep, (id, step));
}
