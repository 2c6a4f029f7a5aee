/*
 * Parses a map's XML into a TiledMap, turning each malformed value it checks into a
 * FormatException that names file and line. Read drives it: it takes the map's size and tile width
 * into fields, fills the tile table from the tile sets, and only then reads layers and objects.
 * ReadLayer depends on that table and size, ReadObject on the size and tile width. The small
 * helpers at the end fetch attributes, with a missing one counting as empty or 0.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Engine.Maps;

/// <summary>Reads one map file, and turns the pixels of Tiled, counted from the upper left corner, into world units.</summary>
internal sealed class MapReader(string path)
{
    private readonly Dictionary<int, MapTile> tiles = [];
    private int width;
    private int height;
    /// <summary>
    /// Pixels per world unit on both axes, taken from the tile width alone.
    /// </summary>
    private float tileSize;

    public TiledMap Read()
    {
        var map = Load(path, "map");
        if (map.Attribute("orientation")?.Value != "orthogonal" || map.Attribute("infinite")?.Value == "1")
            throw Fault(map, "only orthogonal maps of a fixed size can be read");
        (width, height, tileSize) = (Whole(map, "width"), Whole(map, "height"), Number(map, "tilewidth"));
        // A missing attribute reads as 0 and so ends here too, before anything is allocated by or
        // divided by these numbers.
        if (width <= 0 || height <= 0 || tileSize <= 0)
            throw Fault(map, "the map has no size");
        foreach (var set in map.Elements("tileset"))
            ReadTiles(set);
        var layers = new Dictionary<string, MapTile?[]>();
        // Of two layers with the same name, the later one replaces the earlier.
        foreach (var layer in map.Elements("layer"))
            layers[Text(layer, "name")] = ReadLayer(layer);
        var objects = new List<MapObject>();
        foreach (var group in map.Elements("objectgroup"))
            objects.AddRange(group.Elements("object").Select(thing => ReadObject(thing, Text(group, "name"))));
        return new TiledMap(path, width, height, ReadProperties(map, path), layers, objects);
    }

    private static XElement Load(string file, string root)
    {
        try
        {
            using var content = File.OpenRead(file);
            // Without SetLineInfo, LineOf would give 0 for every element, and faults would lose
            // their place.
            var document = XDocument.Load(content, LoadOptions.SetLineInfo).Root!;
            return document.Name == root ? document : throw new FormatException($"{file}:1: this is no <{root}>");
        }
        catch (XmlException exception)
        {
            throw new FormatException($"{file}:{exception.LineNumber}: {exception.Message}", exception);
        }
    }

    private void ReadTiles(XElement set)
    {
        var first = Whole(set, "firstgid");
        var (file, source) = (path, set);
        if (set.Attribute("source") is { } link)
        {
            // The link is relative to the folder of the map, not to the working directory.
            file = Path.Combine(Path.GetDirectoryName(path)!, link.Value);
            if (!File.Exists(file))
                throw Fault(set, $"there is no tile set '{link.Value}'");
            source = Load(file, "tileset");
        }
        foreach (var tile in source.Elements("tile"))
        {
            var id = Whole(tile, "id");
            // Layers refer to a tile by this sum: with firstgid 5, the tile with id 2 is written
            // as 7. Only tiles that have their own element get an entry.
            tiles[first + id] = new MapTile(id, ClassOf(tile), ReadProperties(tile, file));
        }
    }

    private MapTile?[] ReadLayer(XElement layer)
    {
        var data = layer.Element("data") ?? throw Fault(layer, "the layer has no data");
        if (data.Attribute("encoding")?.Value != "csv")
            throw Fault(data, "only layers saved as CSV can be read");
        var found = new MapTile?[width * height];
        var (index, line) = (0, LineOf(data));
        foreach (var range in data.Value.AsSpan().Split('\n'))
        {
            foreach (var cell in data.Value.AsSpan(range).Split(','))
            {
                var text = data.Value.AsSpan(range)[cell].Trim();
                if (text.IsEmpty)
                    continue;
                MapTile? tile = null;
                // 0 is an empty cell and skips the look-up, so the tile stays null. Signs and
                // numbers too big for an int fail the parse.
                if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var id) || (id != 0 && !tiles.TryGetValue(id, out tile)))
                    throw new FormatException($"{path}:{line}: no tile set has the tile {text}");
                // The file starts with the top row, the array with the bottom one. In a map 4 wide
                // and 3 high, index 1 lands at (3 - 1 - 0) * 4 + 1 = 9.
                if (index < found.Length)
                    found[((height - 1 - (index / width)) * width) + (index % width)] = tile;
                // Counts on past the end of the array, so that the fault below can tell the real
                // number of cells.
                index++;
            }
            line++;
        }
        return index == found.Length ? found : throw Fault(data, $"the layer has {index} cells, not {found.Length}");
    }

    private MapObject ReadObject(XElement thing, string layer)
    {
        if (thing.Attribute("gid") != null || thing.Attribute("template") != null || thing.Attribute("rotation") != null)
            throw Fault(thing, "objects made of tiles or templates, or turned in the editor, cannot be read");
        var size = new Vector2(Number(thing, "width"), Number(thing, "height")) / tileSize;
        var corner = new Vector2(Number(thing, "x"), Number(thing, "y")) / tileSize;
        var place = corner + (size / 2);
        // Moves the origin to the middle of the map and turns y upwards. On a map of 10 by 8 tiles
        // of 16 pixels, an object at 32,16 sized 16 by 32 has its centre at 2.5,2 in tiles, which
        // becomes -2.5,2.
        return new MapObject(
            Whole(thing, "id"), Text(thing, "name"), ClassOf(thing), layer,
            new Vector2(place.X - (width / 2f), (height / 2f) - place.Y), size, thing.Element("ellipse") != null,
            ReadProperties(thing, path), LineOf(thing));
    }

    private static MapProperties ReadProperties(XElement owner, string file)
    {
        var properties = new MapProperties(file);
        // A property without a value attribute keeps its text inside the element. An owner without
        // properties gives an empty set.
        foreach (var property in owner.Elements("properties").Elements("property"))
            properties.Add(Text(property, "name"), property.Attribute("value")?.Value ?? property.Value, LineOf(property));
        return properties;
    }

    private static string ClassOf(XElement thing) => thing.Attribute("type")?.Value ?? Text(thing, "class");

    private static string Text(XElement element, string name) => element.Attribute(name)?.Value ?? "";

    /// <summary>
    /// Goes through float, so a fraction is cut off towards zero: 2.7 gives 2.
    /// </summary>
    private int Whole(XElement element, string name) => (int)Number(element, name);

    private float Number(XElement element, string name)
    {
        var text = Text(element, name);
        return text.Length == 0 ? 0
            : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number
            : throw Fault(element, $"{name}: '{text}' is not a number");
    }

    private static int LineOf(XObject element) => ((IXmlLineInfo)element).LineNumber;

    private FormatException Fault(XElement element, string what) => new($"{path}:{LineOf(element)}: {what}");
}
