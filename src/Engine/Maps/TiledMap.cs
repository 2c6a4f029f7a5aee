using System.Numerics;

namespace Engine.Maps;

/// <summary>
/// A map from the Tiled editor. Cells are counted from the lower left corner. Positions are in world units, one for each tile, with 0,0 in
/// the middle of the map.
/// </summary>
public sealed class TiledMap
{
    private readonly Dictionary<string, MapTile?[]> layers;
    private readonly Dictionary<int, MapObject> objectsById = [];

    internal TiledMap(
        string path, int width, int height, MapProperties properties, Dictionary<string, MapTile?[]> layers, List<MapObject> objects)
    {
        (Path, Width, Height, Properties, Objects) = (path, width, height, properties, objects);
        this.layers = layers;
        foreach (var thing in objects)
        {
            if (!objectsById.TryAdd(thing.Id, thing))
                throw thing.Fault($"there is another object {thing.Id}");
        }
    }

    public string Path { get; }

    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public int Width { get; }

    public int Height { get; }

    public MapProperties Properties { get; }

    /// <summary>The objects of all layers, in the order of the file.</summary>
    public IReadOnlyList<MapObject> Objects { get; }

    /// <summary>Reads a map and the tile sets that it refers to. Faults are reported with file and line.</summary>
    public static TiledMap Read(string path) => new MapReader(path).Read();

    /// <summary>The tile in a cell of a layer; null when the cell is empty or outside the map.</summary>
    public MapTile? TileAt(string layer, int column, int row) =>
        column >= 0 && row >= 0 && column < Width && row < Height && layers.TryGetValue(layer, out var tiles)
            ? tiles[(row * Width) + column]
            : null;

    public Vector2 CenterOf(int column, int row) => new(column + 0.5f - (Width / 2f), row + 0.5f - (Height / 2f));

    public (int Column, int Row) CellAt(Vector2 place) =>
        ((int)MathF.Floor(place.X + (Width / 2f)), (int)MathF.Floor(place.Y + (Height / 2f)));

    public MapObject? Find(int id) => objectsById.GetValueOrDefault(id);
}

/// <summary>One kind of tile of a tile set.</summary>
public sealed record MapTile(int Id, string Class, MapProperties Properties);

/// <summary>An object placed on a map. Its position is the centre of its shape. Points have no size; plain pictures and markers have no class.</summary>
public sealed record MapObject(
    int Id, string Name, string Class, string Layer, Vector2 Position, Vector2 Size, bool IsRound, MapProperties Properties, int Line)
{
    public bool IsPoint => Size == Vector2.Zero;

    /// <summary>An error about this object, with its place in the file.</summary>
    public FormatException Fault(string what) => new($"{Properties.Path}:{Line}: {what}");
}
