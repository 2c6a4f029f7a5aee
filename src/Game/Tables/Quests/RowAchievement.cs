namespace Game.Tables.Quests;

/// <summary>One step of an achievement. When the player has claimed it, the next step follows.</summary>
public readonly record struct RowAchievement(
    int Id,
    int Step,
    int QuestId,
    int Next, // the number of the step that follows; 0 on the last step
    int Order) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class AchievementQueries
{
    private static readonly RowKey<RowAchievement, (int, int)> byStep = new(row => (row.Id, row.Step));

    public static RowAchievement FindAchievement(this ITableStore store, int id, int step) => store.FindRow(byStep, (id, step));
}
