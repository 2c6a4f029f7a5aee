namespace Game.Tables.Quests;

/// <summary>A line of the growth guide.</summary>
public readonly record struct RowGrowthGuide(
    int Id, // id of the guide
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
