namespace Game.Tables.Quests;

/// <summary>A line that somebody says in a tutorial.</summary>
public readonly record struct RowTutorial(
    int Id, // tutorial
    int Step,
    string Icon,
    string Text) : ITableRow // text key
{
    public bool IsValid() => Id > 0;
}
