namespace Game.Tables.Growth;

/// <summary>Whether a stone is raw or cut.</summary>
public enum RuneType
{
    Essence = 0,
    Rune = 1,
}

/// <summary>A rune or essence: a primary stat in a slot, and what several of it are turned into.</summary>
public readonly record struct RowRune(
    int Id, // item
    int Level,
    RuneType RuneType,
    StatsPrimaryType PrimaryType, int PrimaryValue,
    int Next, int NextAmount,
    int Order) : ITableRow
{
    public bool IsValid() => Id > 0;
}
