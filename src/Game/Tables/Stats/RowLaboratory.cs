namespace Game.Tables.Stats;

/// <summary>What a laboratory element is for.</summary>
public enum LaboratoryType
{
    Mastery = 1,
    Lock2 = 2,
    Lock3 = 3,
}

/// <summary>A level of a laboratory element. The feature is not in use: no table file has such rows yet.</summary>
public readonly record struct RowLaboratory(
    int Id,
    int Level,
    LaboratoryType Type,
    int StudySec,
    int ImmediateConst,
    int PerMin,
    int NextLevel) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class LaboratoryQueries
{
    private static readonly RowKey<RowLaboratory, (int, int)> byLevel = new(row => (row.Id, row.Level));

    public static RowLaboratory FindLaboratory(this ITableStore store, int id, int level) => store.FindRow(byLevel, (id, level));
}
