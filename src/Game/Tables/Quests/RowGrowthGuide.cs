namespace Game.Tables.Quests;

/// <summary>One line of text in a growth guide, which tells the player how to get stronger or where to go next.</summary>
public readonly record struct RowGrowthGuide(
    int Id,
    int Step,
    string Icon,
    string Text) : ITableRow // key of a text
{
    public bool IsValid() => Id > 0;
}

public static class GrowthGuideQueries
{
    private static readonly RowKey<RowGrowthGuide, int> byId = new(row => row.Id);

    public static IEnumerable<RowGrowthGuide> GetGrowthGuideSteps(ITableStore store, int id) => store.FindRows(byId, id);
}
