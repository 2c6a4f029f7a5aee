using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class SpriteTests
{
    private Runtime runtime = null!;

    [SetUp]
    public void Start() => runtime = new Runtime();

    [TearDown]
    public void End() => runtime.Dispose();

    [Test]
    public void A_sprite_knows_its_measures_without_being_drawn()
    {
        var panel = runtime.Sprites.Find("ui/panel")!;
        var crate = runtime.Sprites.Find("dungeon/crate")!;
        Assert.Multiple(() =>
        {
            Assert.That(panel.Size, Is.EqualTo(new Vector2(96, 96)));
            Assert.That(panel.Slice, Is.EqualTo(new Insets(24, 24, 24, 24)));
            Assert.That(crate.Pivot.Y, Is.LessThan(crate.Size.Y / 4), "props stand on their origin");
        });
    }

    [TestCase("icon/heart_B")]
    [TestCase("dungeon/floor-1@dark")]
    [TestCase("hero/pilot#head")]
    public void Other_looks_and_parts_are_sprites_of_their_own(string name) =>
        Assert.That(runtime.Sprites.Find(name)?.Name, Is.EqualTo(name));

    [Test]
    public void A_missing_sprite_is_null_and_reported_once()
    {
        var lines = 0;
        void Count(LogEntry entry) => lines++;
        Log.Written += Count;
        for (var i = 0; i < 3; i++)
            Assert.That(runtime.Sprites.Find("icon/of-nothing"), Is.Null);
        Assert.That(runtime.Sprites.Find("../sprites/dungeon/crate"), Is.Null, "no name leads out of the folder");
        Log.Written -= Count;
        Assert.That(lines, Is.EqualTo(2));
    }
}
