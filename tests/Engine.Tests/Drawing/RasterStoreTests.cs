using Engine.Drawing.Atlases;
using Engine.Sound.Rendering;
using Engine.Storage;

namespace Engine.Tests.Drawing;

public sealed class RasterStoreTests
{
    private static readonly RasterKey key = new(7, 4, 2);
    private static readonly Raster raster = new([.. Enumerable.Range(0, 80).Select(i => (byte)i)], 3, 2, new Rect(0.25f, 0, 0.75f, 1));

    private string folder = "";

    [SetUp]
    public void Start() => folder = Directory.CreateTempSubdirectory("sprites").FullName;

    [TearDown]
    public void End() => Directory.Delete(folder, recursive: true);

    [Test]
    public void What_was_drawn_is_there_at_the_next_start()
    {
        using (var store = RasterStore.Open(folder)!)
        {
            store.Add(key, raster);
            using var other = RasterStore.Open(folder)!;   // a second game on the same machine uses the folder too
            AssertFound(store);
            AssertFound(other);
        }
        using var next = RasterStore.Open(folder)!;
        AssertFound(next);
        Assert.That(next.Find(key with { Width = 5 }), Is.Null);
    }

    [TestCase(20, Description = "the game was killed while it wrote")]
    [TestCase(75)]
    [TestCase(3)]
    public void A_file_that_was_cut_off_loses_only_what_was_cut(int kept)
    {
        using (var store = RasterStore.Open(folder)!)
            store.Add(key, raster);
        var path = Path.Combine(folder, "sprites");
        using (var file = File.OpenWrite(path))
            file.SetLength(kept);
        using (var store = RasterStore.Open(folder)!)
        {
            Assert.That(store.Find(key), Is.Null);
            store.Add(key, raster);
        }
        using var next = RasterStore.Open(folder)!;
        AssertFound(next);
    }

    [Test]
    public void The_last_room_on_a_disk_is_left_to_the_players_save()
    {
        var reserve = DiskRoom.Reserve;
        DiskRoom.Reserve = long.MaxValue - 1;
        try
        {
            using var store = RasterStore.Open(folder)!;
            store.Add(key, raster);
            Assert.That(store.Find(key), Is.Null);
            new SoundCache(folder).Write([], []);
            Assert.That(Directory.GetFiles(folder, "*.sound"), Is.Empty);
        }
        finally
        {
            DiskRoom.Reserve = reserve;
        }
    }

    [Test]
    public void A_look_with_new_colours_is_drawn_anew()
    {
        var path = Path.Combine(folder, "tile.svg");
        File.WriteAllText(path, """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><path d="M0,0 H1 V1 H0 Z" fill="#837aa8"/></svg>""");
        using var store = RasterStore.Open(folder)!;
        var drawn = new[] { "102030", "405060" }.Select(color =>
            Convert.ToHexString(new SpriteSource(path, null, Recoloring.Exchange("837aa8", color), store).Draw(1, 1, 1)!.Value.PlainPixels()));
        Assert.That(drawn, Is.EqualTo(new[] { "102030FF", "405060FF" }));
    }

    private static void AssertFound(RasterStore store)
    {
        var found = store.Find(key)!.Value;
        Assert.That(found.Pixels[..raster.Pixels.Length], Is.EqualTo(raster.Pixels));
        Assert.That(found with { Pixels = raster.Pixels }, Is.EqualTo(raster));
    }
}
