namespace Game.Tables.Growth;

/// <summary>The two kinds of stones that improve a primary stat.</summary>
public enum RuneType
{
    Essence = 0,
    Rune = 1,
}

/// <summary>A rune or essence, which improves a primary stat, and what several of them can be turned into.</summary>
public readonly record struct RowRune(
    int Id, // id of the item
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
    private static readonly RowKey<RowRune, int> byId = new(row => row.Id);
    private static readonly RowKey<RowRune, (RuneType, int, StatsPrimaryType)> byKind = new(row => (row.RuneType, row.Level, row.PrimaryType));

    public static RowRune FindRune(this ITableStore store, int runeId) => store.FindRow(byId, runeId);

    /// <summary>The smallest essence of the stat that a trial tests.</summary>
    public static RowRune FindEssence(this ITableStore store, TrialType trial) => store.FindRow(byKind, (RuneType.Essence, 1, trial switch
    {
        TrialType.STR => StatsPrimaryType.STR,
        TrialType.DEX => StatsPrimaryType.DEX,
        TrialType.INT => StatsPrimaryType.INT,
        TrialType.VIT => StatsPrimaryType.VIT,
        _ => StatsPrimaryType.LUC,
    }));
}
