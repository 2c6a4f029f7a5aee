using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class PaintingTests
{
    private Runtime runtime = null!;
    private Camera camera = null!;

    [SetUp]
    public void Start()
    {
        runtime = new Runtime();
        camera = new Entity("Camera").Place().Add(new Camera());
    }

    [TearDown]
    public void End() => runtime.Dispose();

    [Test]
    public void Layers_then_orders_then_the_back_of_the_room_come_first()
    {
        Crate(x: 1, y: 0);
        Crate(x: 2, y: 1);
        Crate(x: 3, y: -1, order: -1);
        Crate(x: 4, y: -3, SortingLayer.Ground);
        Crate(x: 5, y: 3, SortingLayer.Effect);
        Assert.That(DrawnColumns(), Is.EqualTo(new[] { 4, 3, 2, 1, 5 }));
    }

    [Test]
    public void Nothing_gets_between_the_parts_of_a_figure()
    {
        var figure = new Entity("Figure").Place();
        figure.Add(new SortingGroup());
        Crate(x: 1, y: 2, order: 7, parent: figure);
        Crate(x: 2, y: -2, order: 3, parent: figure);
        Crate(x: 3, y: 1);
        Crate(x: 4, y: -1);
        Assert.That(DrawnColumns(), Is.EqualTo(new[] { 3, 2, 1, 4 }));
    }

    [Test]
    public void What_no_camera_sees_is_not_drawn()
    {
        Crate(x: 1, y: 0);
        Crate(x: 100, y: 0);
        camera.Transform.Position = new Vector3(0.5f, 0, -10);
        Assert.That(DrawnColumns(), Is.EqualTo(new[] { 1 }));
    }

    [Test]
    public void The_world_is_not_drawn_below_a_page_that_hides_it()
    {
        var window = new Rect(0, 0, runtime.Screen.Width, runtime.Screen.Height);
        Assert.That(
            new[] { (window, 1f), (window, 0.9f), (window with { Width = window.Width - 1 }, 1) }.Select(page => CountPasses(page.Item1, page.Item2)),
            Is.EqualTo(new[] { 1, 2, 2 }));

        int CountPasses(Rect page, float opacity)
        {
            runtime.Painter.DrawInterface = batch => batch.Fill(Matrix3x2.Identity, page, Color.White.WithAlpha(opacity));
            runtime.Painter.Paint();
            return runtime.Painter.Passes.Count;
        }
    }

    [Test]
    public void What_cannot_be_drawn_is_reported_once_and_the_rest_is_seen()
    {
        using var log = new ErrorLog();
        new Entity("Broken").Place().Add(new BrokenRenderer());
        Crate(x: 1, y: 0);
        runtime.Painter.DrawInterface = _ => throw new InvalidOperationException("a broken view");
        for (var frame = 0; frame < 3; frame++)
            Assert.That(DrawnColumns(), Is.EqualTo(new[] { 1 }));
        Assert.That(log.Errors, Has.Count.EqualTo(2));
        log.Expect("BrokenRenderer");
        log.Expect("a broken view");
    }

    [TestCase(1920, 1080, 960, 540)]
    [TestCase(2560, 1080, 1280, 540, Description = "wider: more to see at the sides")]
    [TestCase(1440, 1080, 960, 720, Description = "narrower: the units above and below grow, 8 world units stay in height")]
    public void Cameras_speak_screen_units(int width, int height, float middleX, float middleY)
    {
        runtime.Screen.SetWindow(width, height);
        Assert.Multiple(() =>
        {
            Assert.That(camera.WorldToScreen(Vector3.Zero), Is.EqualTo(new Vector2(middleX, middleY)));
            Assert.That(camera.WorldToScreen(new Vector3(0, 4, 0)).Y, Is.EqualTo(runtime.Screen.Height).Within(0.01));
            Assert.That(camera.ScreenToWorld(new Vector2(middleX, 0)).Y, Is.EqualTo(-4).Within(0.001));
        });
    }

    private void Crate(float x, float y, SortingLayer layer = SortingLayer.Default, int order = 0, Entity? parent = null)
    {
        var entity = new Entity("Crate", parent);
        entity.Transform.LocalPosition = new Vector3(x, y, 0);
        entity.Add(new SpriteRenderer { Sprite = runtime.Sprites.Find("dungeon/crate"), Layer = layer, Order = order });
        if (parent == null)
            entity.Place();
    }

    // The columns in which the crates stand, in the order in which the crates are drawn.
    private int[] DrawnColumns()
    {
        runtime.Painter.Paint();
        return [.. runtime.Painter.Batch.Vertices.Take(runtime.Painter.Batch.QuadCount * 4).Chunk(4)
            .Select(quad => (int)MathF.Round(quad.Average(corner => corner.Position.X)))];
    }
}

internal sealed class BrokenRenderer : Renderer
{
    protected internal override Rect FindBounds() => new(-1, -1, 2, 2);

    protected internal override void Draw(Batch batch) => throw new InvalidOperationException("broken");
}

internal static class Placing
{
    public static Entity Place(this Entity entity)
    {
        entity.SetParent(null);
        return entity;
    }
}
