namespace Game.Tables.Rooms;

/// <summary>A part of the base camp that appears once the camp has reached a certain level.</summary>
public readonly record struct RowBaseCampLayer(
    int Level,
    string Layer) : ITableRow // name of the object in the lobby scene
{
    public bool IsValid() => Level > 0;
}

public static class BaseCampLayerQueries
{
    private static readonly RowKey<RowBaseCampLayer, int> byLevel = new(row => row.Level);

    public static IEnumerable<RowBaseCampLayer> GetLayers(ITableStore store, int level) => store.FindRows(byLevel, level);
}
