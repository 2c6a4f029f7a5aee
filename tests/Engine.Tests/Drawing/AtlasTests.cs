using System.Numerics;
using Engine.Drawing;
using Engine.Drawing.Atlases;

namespace Engine.Tests.Drawing;

public sealed class AtlasTests
{
    private const long Limit = 100_000_000;

    [Test]
    public void What_is_no_longer_drawn_makes_room_and_what_is_stays()
    {
        using var runtime = new Runtime();
        runtime.Screen.SetWindow(4800, 2700);
        var atlas = runtime.Painter.Atlas;
        atlas.MostBytes = Limit;
        var always = runtime.Sprites.Find("hero/pilot")!;
        var names = runtime.Sprites.Names().Where(name => name.StartsWith("boss/", StringComparison.Ordinal) || name.StartsWith("monster/", StringComparison.Ordinal)).ToList();
        var shown = always;
        runtime.Painter.DrawInterface = batch =>
        {
            batch.DrawAtPivot(always, Matrix3x2.Identity, Color.White);
            batch.DrawAtPivot(shown, Matrix3x2.Identity, Color.White);
        };
        var largest = 0L;
        foreach (var name in names)
        {
            shown = runtime.Sprites.Find(name)!;
            for (var frame = 0; frame < 30; frame++)
            {
                runtime.Painter.Paint();
                largest = Math.Max(largest, atlas.Pages.Sum(page => page.ByteCount));
            }
            Assert.That(runtime.Painter.Batch.QuadCount, Is.EqualTo(2), name);
            foreach (var run in runtime.Painter.Batch.Runs)
                Assert.That(((AtlasPage)run.Picture).IsGone, Is.False, name);
        }
        Assert.That(largest, Is.GreaterThan(Limit).And.LessThan(2 * Limit), "it was needed and it worked");
    }

    [Test]
    public void What_is_drawn_all_the_time_is_not_drawn_again_for_a_little_memory()
    {
        using var runtime = new Runtime();
        var (atlas, bat) = (runtime.Painter.Atlas, runtime.Sprites.Find("monster/bat")!);
        runtime.Painter.DrawInterface = batch => batch.DrawAtPivot(bat, Matrix3x2.Identity, Color.White);
        runtime.Painter.Paint();
        var page = atlas.Pages.Single();
        atlas.MostBytes = page.ByteCount - 1;
        for (var frame = 0; frame < 300; frame++)
            runtime.Painter.Paint();
        Assert.That(atlas.Pages, Is.EqualTo(new[] { page }));
    }

    [Test]
    public void Small_pictures_share_a_page_however_many_large_ones_come_between()
    {
        using var runtime = new Runtime();
        var first = Add(runtime, 100);
        for (var i = 0; i < 17; i++)
            Add(runtime, 1000);
        Assert.That(Add(runtime, 100), Is.SameAs(first));
    }

    [Test]
    public void Small_pictures_that_are_drawn_gather_on_the_newest_page_when_a_view_covers_the_world()
    {
        using var runtime = new Runtime();
        var (bat, ghost) = (runtime.Sprites.Find("monster/bat")!, runtime.Sprites.Find("monster/ghost")!);
        var shown = bat;
        runtime.Painter.DrawInterface = batch =>
        {
            batch.DrawAtPivot(bat, Matrix3x2.Identity, Color.White);
            batch.DrawAtPivot(shown, Matrix3x2.Identity, Color.White);
        };
        runtime.Painter.Paint();
        var old = Add(runtime, 150);
        while (Add(runtime, 150) == old) { }
        shown = ghost;
        runtime.Painter.Paint();
        Assert.That(runtime.Painter.Batch.RunCount, Is.EqualTo(2));

        runtime.Painter.SetCover(this, true);
        runtime.Painter.SetCover(this, false);
        for (var frame = 0; frame < 120; frame++)
            runtime.Painter.Paint();
        Assert.That((runtime.Painter.Batch.RunCount, runtime.Painter.Batch.QuadCount, old.IsGone), Is.EqualTo((1, 2, true)));
    }

    [Test]
    public void A_title_needs_little_memory_and_the_world_after_its_cover_has_a_page_for_all_small_pictures()
    {
        using var runtime = new Runtime();
        var (atlas, bat) = (runtime.Painter.Atlas, runtime.Sprites.Find("monster/bat")!);
        runtime.Painter.DrawInterface = batch => batch.DrawAtPivot(bat, Matrix3x2.Identity, Color.White);
        runtime.Painter.Paint();
        var title = atlas.Pages.Single().ByteCount;
        runtime.Painter.SetCover(this, true);
        runtime.Painter.SetCover(this, false);
        for (var frame = 0; frame < 120; frame++)
            runtime.Painter.Paint();
        Assert.That(atlas.Pages.Single().ByteCount, Is.GreaterThan(3 * title));
    }

    [Test]
    public void Small_pictures_move_before_their_page_is_full_and_as_soon_as_the_next_one_has_a_texture()
    {
        using var runtime = new Runtime();
        var painter = runtime.Painter;
        using var stock = painter.Atlas.Stock = new PageStock(runtime.Background, static (_, _) => new MemoryStream());
        painter.SetCover(this, true);
        var low = Add(runtime, 150);
        for (var frame = 0; frame < 3; frame++)
            stock.Fill(isSeen: false);
        painter.Paint();
        var high = Add(runtime, 150);
        Assert.That((high.Height > low.Height, low.IsRetiring), Is.EqualTo((true, true)));

        Cover();
        Assert.That(Add(runtime, 150), Is.SameAs(high));
        while (!high.IsHalfFull)
            Add(runtime, 150);
        Cover();
        Assert.That(Add(runtime, 150), Is.Not.SameAs(high));

        void Cover()
        {
            painter.SetCover(this, false);
            painter.SetCover(this, true);
        }
    }

    [Test]
    public void What_has_waited_until_its_pictures_were_gone_has_new_ones_before_it_is_seen()
    {
        using var runtime = new Runtime();
        runtime.Painter.DrawsAhead = true;
        var bat = runtime.Sprites.Find("monster/bat")!;
        var figure = runtime.Scenes.Persistent.Add(new Entity("Figure"));
        figure.Add(new SpriteRenderer { Sprite = bat });
        PaintFrames(2);
        Assert.That(bat.Images.IsAnyReady, Is.True);

        figure.SetActive(false);
        var old = Add(runtime, 150);
        while (Add(runtime, 150) == old) { }
        runtime.Painter.SetCover(this, true);
        runtime.Painter.SetCover(this, false);
        PaintFrames(120);
        Assert.That((old.IsGone, bat.Images.IsAnyReady), Is.EqualTo((true, false)));

        figure.SetActive(true);
        PaintFrames(2);
        Assert.That(bat.Images.IsAnyReady, Is.True);

        void PaintFrames(int count)
        {
            for (var frame = 0; frame < count; frame++)
                runtime.Painter.Paint();
        }
    }

    [Test]
    public void What_a_frame_has_no_time_for_is_left_out_until_it_is_there()
    {
        using var runtime = new Runtime();
        var (atlas, sprite) = (runtime.Painter.Atlas, runtime.Sprites.Find("hero/pilot")!);
        Assert.That(atlas.Find(sprite, 1, 1), Is.Null);
        atlas.HasTime = () => false;
        atlas.DrawMissing();
        Assert.That(atlas.Find(sprite, 1, 1), Is.Null);
        Assert.That(atlas.IsAnythingMissing, Is.False, "no frame waits for it again");
        atlas.NextFrame();
        Assert.That(atlas.Find(sprite, 1, 1), Is.Not.Null);
    }

    [Test]
    public void What_is_soft_needs_few_pixels_however_large_it_is_shown()
    {
        using var runtime = new Runtime();
        runtime.Screen.SetWindow(4800, 2700);
        var light = runtime.Sprites.Find("fx/light")!;
        runtime.Painter.DrawInterface = batch => batch.DrawAtPivot(light, Matrix3x2.CreateScale(10), Color.White);
        for (var frame = 0; frame < 30; frame++)
            runtime.Painter.Paint();
        Assert.That(light.Images.Newest?.Part.Width, Is.LessThan(light.Size.X));
    }

    [Test]
    public void Only_what_hides_everything_is_drawn_without_looking_at_what_was_there()
    {
        using var runtime = new Runtime();
        var (floor, hero) = (runtime.Sprites.Find("dungeon/floor-1")!, runtime.Sprites.Find("hero/pilot")!);
        runtime.Painter.DrawInterface = batch =>
        {
            for (var i = 0; i < 20; i++)
                batch.DrawAtPivot(floor, Matrix3x2.Identity, Color.White);
            batch.DrawAtPivot(hero, Matrix3x2.Identity, Color.White);
            batch.DrawAtPivot(floor, Matrix3x2.Identity, Color.White);
            batch.Draw(floor, Matrix3x2.Identity, new Rect(0, 0, 9, 9), Color.White, Blend.Multiplied);
            batch.DrawAtPivot(floor, Matrix3x2.Identity, Color.White.WithAlpha(0.9f));
        };
        runtime.Painter.Paint();
        var runs = runtime.Painter.Batch.Runs.ToArray();
        Assert.That(runs.Select(run => (run.QuadCount, run.IsSolid)), Is.EqualTo(new[] { (20, true), (2, false), (1, false), (1, false) }));
    }

    private static AtlasPage Add(Runtime runtime, int side) => runtime.Painter.Atlas.Add(new byte[side * side * 4], side * 4, side, side).Page;
}
