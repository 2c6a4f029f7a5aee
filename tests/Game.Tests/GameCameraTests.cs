/*
 * Checks how GameCamera follows a target and zooms, in a TestGame whose time moves only by Step.
 * Start puts one entity with a Camera and a GameCamera into the persistent scene.
 */
using System.Numerics;
using Engine.Drawing;

namespace Game.Tests;

public sealed class GameCameraTests
{
    private TestGame game = null!;
    private GameCamera camera = null!;

    [SetUp]
    public void Start()
    {
        game = new TestGame();
        // No camera is known yet; the first test later finds this one in the framework.
        Assert.That(game.Framework.GetCamera(), Is.Null);
        var entity = new Entity("camera");
        entity.Add(new Camera { OrthographicSize = 5 });
        camera = entity.Add(new GameCamera());
        game.Runtime.Scenes.Persistent.Add(entity);
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void It_follows_its_target_until_that_is_gone()
    {
        var target = game.Place(new UIObject());
        target.Transform.Position = new Vector3(3, 4, 0);
        camera.SetTarget(target);
        game.Step();
        // The camera takes x from the target, stays half a unit below it (4 becomes 3.5) and keeps
        // its depth of -10.
        Assert.That(camera.Transform.Position, Is.EqualTo(new Vector3(3, 3.5f, -10)));
        target.Entity.Destroy();
        game.Step();
        Assert.That(camera.Transform.Position, Is.EqualTo(new Vector3(3, 3.5f, -10)));
        Assert.That(game.Framework.GetCamera(), Is.SameAs(camera));
    }

    [Test]
    public void A_second_zoom_replaces_the_first_and_runs_while_the_game_stands_still()
    {
        var calls = "";
        game.Runtime.Clock.TimeScale = 0;
        camera.ZoomTo(9, 1, () => calls += "first ");
        game.Step(0.5);
        camera.ZoomTo(3, 1, () => calls += "second ");
        // Now 1.6 seconds have passed since the first zoom began, so its callback would have run
        // too if it were still alive.
        game.Step(1.1);
        Assert.That((calls, camera.GetOrthographicSize()), Is.EqualTo(("second ", 3f)));
        camera.ResetOrthographicSize();
        Assert.That(camera.GetOrthographicSize(), Is.EqualTo(5));
    }
}
