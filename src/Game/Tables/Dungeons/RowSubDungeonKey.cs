namespace Game.Tables.Dungeons;

/// <summary>How many keys of a side run the player can hold.</summary>
public readonly record struct RowSubDungeonKey(
    int Id,
    int MaxAmount) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class SubDungeonKeyQueries
{
    private static readonly RowKey<RowSubDungeonKey, int> byId = new(row => row.Id);

    public static RowSubDungeonKey FindSubDungeonKey(this ITableStore store, int id) => store.FindRow(byId, id);

    public static IEnumerable<RowSubDungeonKey> GetSubDungeonKeys(ITableStore store) => store.GetRows<RowSubDungeonKey>();
}
