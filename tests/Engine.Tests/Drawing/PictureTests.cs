using System.Numerics;
using Engine.Drawing;
using Engine.Maps;

namespace Engine.Tests.Drawing;

/// <summary>Looks at the pictures that a player would see. They have 100 pixels for each world unit.</summary>
public sealed class PictureTests
{
    private Runtime runtime = null!;

    [SetUp]
    public void Start()
    {
        runtime = new Runtime();
        runtime.Screen.SetWindow(800, 800);
        new Entity("Camera").Place().Add(new Camera());
    }

    [TearDown]
    public void End() => runtime.Dispose();

    [Test]
    public void A_line_has_its_width_everywhere_and_smooth_edges()
    {
        var line = new Entity("Line").Place().Add(new LineRenderer { StartWidth = 1, EndWidth = 1 });
        line.Add(new Vector3(-3, 0.003f, 0));
        line.Add(new Vector3(0, 0.003f, 0));
        line.Add(new Vector3(0, 3, 0));
        var picture = runtime.Painter.TakePicture();
        Assert.Multiple(() =>
        {
            Assert.That(Light(picture, column: 250), Is.EqualTo(100).Within(1), "along the first part");
            Assert.That(picture[250, 449].R, Is.EqualTo(0.8f).Within(0.2f), "a pixel that is covered in part");
            Assert.That(picture[440, 440].R, Is.EqualTo(1), "the corner is filled");
            Assert.That(picture[470, 470].R, Is.Zero, "and no larger than the line");
        });
    }

    [Test]
    public void A_trail_follows_and_fades()
    {
        var thing = new Entity("Shot").Place();
        thing.Add(new TrailRenderer { Width = 0.5f, Seconds = 0.5f });
        for (var i = 0; i < 30; i++)
        {
            thing.Transform.Position = new Vector3(i / 15f, 0, 0);   // the thing moves 4 units a second
            runtime.Step(1 / 60.0);
        }
        var picture = runtime.Painter.TakePicture();
        Assert.That(Light(picture, 580), Is.GreaterThan(Light(picture, 500)).And.LessThan(51));
        Assert.That(Light(picture, 500), Is.GreaterThan(Light(picture, 430)));
        runtime.Step(1);
        Assert.That(Light(runtime.Painter.TakePicture(), 500), Is.Zero);
    }

    [Test]
    public void A_second_camera_draws_into_a_picture_with_clear_ground()
    {
        var figure = new Entity("Figure").Place();
        figure.Transform.Position = new Vector3(100, 0, 0);
        figure.Add(new LineRenderer { StartWidth = 4, EndWidth = 4 }).SetPoints([new(98, 0, 0), new(102, 0, 0)]);
        var stage = new Entity("Stage camera").Place();
        stage.Transform.Position = new Vector3(100, 0, -10);
        using var picture = new CameraPicture(80, 80);
        stage.Add(new Camera { Target = picture, Background = Color.Clear });
        runtime.Painter.DrawInterface = batch =>
        {
            batch.Fill(Matrix3x2.Identity, new Rect(0, 0, 1920, 1920), new Color(0, 0, 1));
            batch.Draw(picture, Matrix3x2.Identity, new Rect(0, 0, 1920, 1920), Color.White);
        };
        var seen = runtime.Painter.TakePicture();
        Assert.That(seen[400, 400], Is.EqualTo(Color.White), "the figure");
        Assert.That(seen[10, 10], Is.EqualTo(new Color(0, 0, 1)), "what lies behind the picture");
    }

    [Test]
    public void A_whirl_drags_the_floor_into_itself_and_leaves_no_gap_in_it_or_in_the_light()
    {
        var floor = new Entity("Floor").Place().Add(new MapPicture { Layer = SortingLayer.Ground });
        for (var x = -8; x < 8; x++)
        {
            for (var y = -8; y < 8; y++)
                floor.Fill(new Rect(x, y, 1, 1), x == -3 && y == 0 ? new Color(1, 0, 0) : Color.White);
        }
        new Entity("Night").Place().Add(new AmbientLight { Color = new Color(0.5f, 0.5f, 0.5f), Area = Rect.Around(Vector2.Zero, new Vector2(20, 20)) });
        var hole = new Entity("Hole").Place();
        hole.Transform.Position = new Vector3(-4, 0, 0);   // the hole is now at the edge of the picture
        hole.Add(new Whirl { Radius = 3 });
        runtime.Step(1 / 60.0);
        var picture = runtime.Painter.TakePicture();
        var reds = Enumerable.Range(0, 800 * 800).Select(i => picture[i % 800, i / 800].R);
        Assert.That(reds, Is.All.EqualTo(0.5f).Within(0.02f));
        Assert.That(picture[150, 350].G, Is.EqualTo(0.5f).Within(0.02f), "the red tile has left its place");
    }

    [Test]
    public void A_lamp_lets_the_ground_shine_and_it_stays_dim_elsewhere()
    {
        new Entity("Floor").Place().Add(new MapPicture { Layer = SortingLayer.Ground }).Fill(new Rect(-8, -8, 16, 16), new Color(0.4f, 0.4f, 0.4f));
        var night = new Entity("Night").Place();
        night.Add(new AmbientLight { Color = new Color(0.5f, 0.5f, 0.5f) });
        night.Add(new LightSource { Sprite = runtime.Sprites.Find("fx/light"), Color = new Color(1.5f, 1.5f, 1.5f) });
        runtime.Step(1 / 60.0);
        var picture = runtime.Painter.TakePicture();
        Assert.That(new[] { picture[400, 400].R, picture[10, 10].R }, Is.EqualTo(new[] { 0.6f, 0.2f }).Within(0.03f));
    }

    // The number of bright pixels in a column. A half bright one counts half.
    private static float Light(Pixels picture, int column) => Enumerable.Range(0, picture.Height).Sum(row => picture[column, row].R);
}
