namespace Game.Tables.Quests;

/// <summary>A line of the growth guide.</summary>
public readonly record struct RowGrowthGuide(
    int Id, // guide
    int Step,
    string Icon,
    string Text) : ITableRow // text key
{
    public bool IsValid() => Id > 0;
}
