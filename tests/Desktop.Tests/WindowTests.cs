using System.Numerics;
using Engine;
using Engine.Display;
using Engine.Drawing;

namespace Desktop.Tests;

/// <summary>These open the real window, under a virtual screen where there is no other.</summary>
public sealed class WindowTests
{
    [Test]
    public void The_window_shows_the_world_and_the_interface_above_it()
    {
        using var runtime = new Runtime(new RuntimeOptions { IsWindowed = true });
        using var window = new Window(runtime, new WindowOptions { Width = 960, Height = 540, HasSound = false });
        var room = runtime.Scenes.Persistent;
        room.Add(CreateCamera(new Color(0, 1, 1)));
        var logo = new Entity("Logo");
        logo.Add(new SpriteRenderer()).SetSprite("ui/logo");
        room.Add(logo);
        runtime.Painter.DrawInterface = batch =>
            batch.Fill(Matrix3x2.Identity, new Rect(0, 0, 192, 108), Color.White);

        Pixels? seen = null;
        window.FrameShown += () =>
        {
            if (runtime.Clock.FrameNumber < 3)
                return;
            seen = window.Read();
            window.Close();
        };
        window.Run();

        Assert.That((seen!.Width, seen.Height), Is.EqualTo((960, 540)));
        Assert.That(seen[900, 30], Is.EqualTo(new Color(0, 1, 1)), "the camera's background");
        Assert.That(seen[10, 530], Is.EqualTo(Color.White), "the interface's lower left corner");
        Assert.That(seen[720, 335].R, Is.GreaterThan(0.5f), "the red bomb in the logo, whose origin is its upper left corner");
    }

    private static Entity CreateCamera(Color background)
    {
        var camera = new Entity("Camera");
        camera.Add(new Camera { Background = background });
        return camera;
    }
}
