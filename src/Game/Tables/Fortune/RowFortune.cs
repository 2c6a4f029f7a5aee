namespace Game.Tables.Fortune;

/// <summary>Whether a field of the fortune wheel gives a buff or an item.</summary>
public enum FortuneType
{
    Buff = 0,
    Drop = 1,
}

/// <summary>A field of the fortune wheel at one of its levels.</summary>
public readonly record struct RowFortune(
    int Level,
    FortuneType Type,
    int Chance,
    int PickId) : IChanceRow // a buff or a drop group, depending on the type
{
    public bool IsValid() => Level > 0;
}

public static class FortuneQueries
{
    private static readonly RowKey<RowFortune, int> byLevel = new(row => row.Level);

    public static RowFortune PickFortune(ITableStore store, int level) => WeightedDraw.Pick(store.FindRows(byLevel, level));
}
