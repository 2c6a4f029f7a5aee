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

    public bool CanUpgrade(int amountOwned) => Next >= 1 && amountOwned >= NextAmount;
}

public static class RuneQueries
{
    private static readonly RowKey<RowRune, int> ById = new(row => row.Id);

    public static RowRune FindRune(ITableStore store, int runeId) => store.FindRow(ById, runeId);
}
