namespace Game.Tables.Quests;

/// <summary>One line of text that a speaker says in a tutorial.</summary>
public readonly record struct RowTutorial(
    int Id,
    int Step,
    string Icon,
    string Text) : ITableRow // key of a text
{
    public bool IsValid() => Id > 0;
}

public static class TutorialQueries
{
    private static readonly RowKey<RowTutorial, int> byId = new(row => row.Id);

    public static IEnumerable<RowTutorial> GetTutorialSteps(ITableStore store, int id) => store.FindRows(byId, id);
}
