/*
 * Checks that TiledMap.Read turns a map file into tiles, objects and properties in world units,
 * and that a broken file is reported with its line. Both tests start from the same small map,
 * written to a temporary file. The second one spoils a single spot of it in each case, so the line
 * numbers it expects depend on the line breaks in the text below.
 */
using System.Numerics;
using Engine.Maps;

namespace Engine.Tests.Maps;

public sealed class MapTests
{
    /// <summary>
    /// The cell value 5 is the tile with id 4, since the set begins at 1, and 0 is an empty cell. A
    /// line added or taken away here moves the lines expected in the error cases.
    /// </summary>
    private const string Small = """
        <map orientation="orthogonal" width="3" height="2" tilewidth="100" tileheight="100" infinite="0">
         <properties><property name="theme" value="crypt"/></properties>
         <tileset firstgid="1"><tile id="4" type="wall"/></tileset>
         <layer name="wall" width="3" height="2"><data encoding="csv">
        5,0,0,
        0,0,5
        </data></layer>
         <objectgroup name="room">
          <object id="7" type="ADoor" x="50" y="0" width="100" height="20"><properties>
            <property name="speed" type="float" value="1.5"/>
            <property name="next" type="object" value="8"/></properties></object>
          <object id="8" name="mark" x="300" y="200"/>
         </objectgroup>
        </map>
        """;

    private string path = null!;

    [SetUp]
    public void SetUp() => path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + "%20für zwei.tmx");

    [TearDown]
    public void TearDown() => File.Delete(path);

    [Test]
    public void Tiles_and_objects_come_in_world_units_with_y_up()
    {
        File.WriteAllText(path, Small);
        var map = TiledMap.Read(path);
        // Rows count from the bottom: the first line of cells in the file is row 1, the second row
        // 0.
        Assert.That(map.TileAt("wall", 0, 1)?.Class, Is.EqualTo("wall"));
        Assert.That(map.TileAt("wall", 2, 0)?.Id, Is.EqualTo(4));
        // The chain is null only if all three are: an empty cell, a column beyond the width and a
        // layer that does not exist.
        Assert.That(map.TileAt("wall", 0, 0) ?? map.TileAt("wall", 3, 0) ?? map.TileAt("floor", 0, 1), Is.Null);
        // The origin is the middle of the map and 100 pixels are one unit. Three columns reach
        // from -1.5 to 1.5, so column 2 has its centre at 1, and the lower of two rows at -0.5.
        Assert.That(map.CenterOf(2, 0), Is.EqualTo(new Vector2(1, -0.5f)));
        Assert.That(map.CellAt(new Vector2(1, -0.5f)), Is.EqualTo((2, 0)));
        var door = map.Objects[0];
        // The position is the centre. In pixels it is (100, 10), so x = 1 - 1.5 = -0.5 and, with y
        // turned up, 1 - 0.1 = 0.9.
        Assert.That((door.Position, door.Size), Is.EqualTo((new Vector2(-0.5f, 0.9f), new Vector2(1, 0.2f))));
        Assert.That(door.Properties.Number("speed"), Is.EqualTo(1.5f));
        Assert.That(map.Find(door.Properties.Whole("next"))?.Position, Is.EqualTo(new Vector2(1.5f, -1)));
        Assert.That(map.Properties.Text("theme"), Is.EqualTo("crypt"));
    }

    /// <summary>
    /// A cell too few is reported at the line where the data begins, but an unknown tile at the
    /// line of its own row. The bad number has a letter O in place of the zero.
    /// </summary>
    [TestCase("0,0,5", "0,0,9", 6, Description = "unknown tile")]
    [TestCase("0,0,5", "0,0", 4, Description = "a cell too few")]
    [TestCase("</map>", "", 14, Description = "cut off")]
    [TestCase("x=\"50\"", "x=\"5O\"", 9, Description = "no number")]
    [TestCase("id=\"8\"", "id=\"7\"", 12, Description = "an id twice")]
    [TestCase("csv", "base64", 4)]
    public void What_is_wrong_is_reported_with_file_and_line(string good, string bad, int line)
    {
        File.WriteAllText(path, Small.Replace(good, bad, StringComparison.Ordinal));
        Assert.That(() => TiledMap.Read(path), Throws.TypeOf<FormatException>().With.Message.StartsWith($"{path}:{line}: "));
    }
}
