namespace Game.Tables.Rooms;

/// <summary>Something that an item spawner can bring. One row is picked at random from those with the same id; the chance is its weight.</summary>
public readonly record struct RowItemSpawn(
    int Id,
    int Chance,
    int ItemId,
    int AmountMin, int AmountMax) : IItemChanceRow
{
    public bool IsValid() => Id > 0;
}

public readonly record struct Spawn(int Id, int Amount);

public sealed class ItemSpawnGroup(IGrouping<int, RowItemSpawn> rows) : ChanceGroup<RowItemSpawn>(rows)
{
    public int Id { get; } = rows.Key;
}

public static class ItemSpawnQueries
{
    private static Dictionary<int, ItemSpawnGroup> groups = [];

    /// <summary>Collects the rows of each spawner. Called when the tables are loaded.</summary>
    public static void BuildSpawnGroups(ITableStore store) =>
        groups = store.GetRows<RowItemSpawn>().GroupBy(row => row.Id).ToDictionary(rows => rows.Key, rows => new ItemSpawnGroup(rows));

    /// <summary>Picks at random what a spawner brings. Fails if the id has no rows, or if the row brings nothing.</summary>
    public static Spawn PickSpawn(ITableStore store, int spawnId)
    {
        var row = groups.TryGetValue(spawnId, out var group) ? group.Pick() : default;
        if (row.ItemId == 0 || row.AmountMin == 0 || row.AmountMax == 0)
            throw new KeyNotFoundException($"Item with id {spawnId} not found");
        return new Spawn(row.ItemId, Framework.GetInstance().GetRandom().Range(row.AmountMin, row.AmountMax));
    }
}
