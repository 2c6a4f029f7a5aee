using System.Numerics;
using Game.Cameras;
using Game.Tests.Fights;
using Game.UI.Battle;

namespace Game.Tests.Cameras;

public sealed class CameraTests
{
    [TestCase(2101, 0, 2f, Description = "the large gun looks half the way to its target")]
    [TestCase(0, 1101, 0.8f, Description = "the small weapon a fifth of it")]
    public void It_looks_ahead_to_where_the_hero_fights(int fixedWeapon, int movingWeapon, float lead)
    {
        using var arena = new Arena(movingWeapon: movingWeapon, fixedWeapon: fixedWeapon);
        var camera = AimCamera(arena);
        arena.PlaceReadyMonster(604, arena.Hero.Transform.Position + new Vector3(4, 0, 0));
        arena.Game.Step(5);
        Assert.That(camera.Transform.Position.X - arena.Hero.GetCenterPosition().X, Is.EqualTo(lead).Within(0.15));
    }

    [TestCase(0)]
    [TestCase(-1, Description = "while he runs away from it")]
    public void It_shows_the_hero_in_an_upright_window_however_far_his_target_is(int run)
    {
        using var arena = new Arena(fixedWeapon: 2105);
        arena.Game.Runtime.Screen.SetWindow(540, 960);
        var camera = AimCamera(arena);
        arena.Hero.NoDamage = true;
        arena.PlaceReadyMonster(604, arena.Hero.Transform.Position + new Vector3(6, 0, 0));
        arena.Game.Step(3);
        arena.Hero.SetMoveInput(new Vector3(run, 0, 0));
        arena.Game.Step(1.5);
        Assert.That(camera.IsInView(arena.Hero.GetCenterPosition(), 0.1f, 0.1f, 0, 0));
    }

    [Test]
    public void It_never_shows_what_is_outside_of_the_room()
    {
        using var arena = new Arena();
        var box = arena.Game.Place(new ACameraCollider { sizeX = 20, sizeY = 8, autoRegister = false });
        arena.Game.Runtime.Screen.SetWindow(1600, 900);
        Assert.That(box.ClampPosition(new Vector3(9, 9, 0), 5).X, Is.EqualTo(1.11).Within(0.01));
        Assert.That(box.ClampPosition(new Vector3(-9, 9, 0), 5), Is.EqualTo(new Vector3(-1.1111107f, 0, 0)).Using<Vector3>(AreNear));
    }

    [Test]
    public void An_upright_window_shows_as_much_of_a_room_as_a_wide_one()
    {
        using var arena = new Arena();
        var (camera, screen) = (AimCamera(arena), arena.Game.Runtime.Screen);
        var wide = Seen(1920, 1080);
        Assert.That(Seen(1080, 1920), Is.EqualTo(wide).Within(0.01));
        camera.UseDungeonCamera();
        Assert.That(Seen(1080, 1440), Is.EqualTo(wide).Within(0.01));
        Assert.That(Seen(1920, 1080), Is.EqualTo(wide));

        float Seen(int width, int height)
        {
            screen.SetWindow(width, height);
            arena.Game.Step();
            return camera.GetOrthographicSize() * camera.GetOrthographicSize() * width / height;
        }
    }

    [Test]
    public void The_ear_goes_with_it()
    {
        using var arena = new Arena();
        var camera = AimCamera(arena);
        arena.Hero.Transform.Position += new Vector3(100, 0, 0);   // the hero goes to another room, which lies far away
        arena.Game.Step(3);
        Assert.That(arena.Game.Runtime.Sound.Listener.X, Is.GreaterThan(90).And.EqualTo(camera.Transform.Position.X).Within(0.1));
    }

    [Test]
    public void Two_bosses_who_call_it_at_once_are_both_answered()
    {
        using var arena = new Arena();
        var camera = AimCamera(arena);
        var answers = "";
        camera.MoveTo(new Vector3(5, 0, 0), duration: 1, wait: 0, () => answers += "first ");
        camera.MoveTo(new Vector3(-5, 0, 0), duration: 1, wait: 0, () => answers += "second");
        arena.Game.Step(1.2);
        Assert.That(answers, Is.EqualTo("first second"));
    }

    [Test]
    public void Called_to_two_places_of_the_map_at_once_it_goes_to_the_last()
    {
        using var arena = new Arena();
        var camera = AimCamera(arena);
        camera.UseWorldCamera(default);
        var start = camera.Transform.Position;
        var (first, second) = (camera.ScrollTo(new Vector3(-0.5f, 0, 0), 3), camera.ScrollTo(new Vector3(0.5f, 0, 0), 3));
        arena.Game.Step(1);
        Assert.That((first.IsCompleted, second.IsCompleted), Is.EqualTo((true, true)));
        Assert.That(camera.Transform.Position.X - start.X, Is.EqualTo(0.5f).Within(0.02));
    }

    [Test]
    public void A_window_that_becomes_wider_at_the_edge_of_the_map_shows_nothing_beyond()
    {
        using var arena = new Arena();
        var (camera, screen) = (AimCamera(arena), arena.Game.Runtime.Screen);
        var map = arena.Game.Place(new ACameraCollider { sizeX = 40, sizeY = 12, autoRegister = false });
        screen.SetWindow(1440, 1080);
        camera.UseWorldCamera(new Vector3(100, 0, 0), map);
        screen.SetWindow(3440, 1440);
        ExpectEdge();
        screen.SetWindow(1440, 1080);
        ExpectEdge();
        var scroll = camera.ScrollTo(new Vector3(-20, 0, 0), speed: 0.3f);
        arena.Game.Step(0.5);
        screen.SetWindow(1920, 1080);
        arena.Game.Step(3);
        Assert.That(scroll.IsCompleted);
        ExpectEdge();

        void ExpectEdge()
        {
            arena.Game.Step();
            Assert.That(MathF.Abs(camera.Transform.Position.X), Is.EqualTo(20 - (camera.GetOrthographicSize() * screen.Width / screen.Height)).Within(0.02));
        }
    }

    [Test]
    public void A_window_that_is_no_longer_upright_still_shows_the_same_place_of_the_map()
    {
        using var arena = new Arena();
        var (camera, screen) = (AimCamera(arena), arena.Game.Runtime.Screen);
        screen.SetWindow(540, 960);
        camera.UseWorldCamera(default, arena.Game.Place(new ACameraCollider { sizeX = 60, sizeY = 60, autoRegister = false }));
        arena.Game.Step();
        screen.SetWindow(1920, 1080);
        arena.Game.Step();
        var after = camera.Transform.Position;
        camera.FocusWorld(default);
        Assert.That(AreNear(after, camera.Transform.Position));
    }

    [TestCase(false, Description = "another place is shown")]
    [TestCase(true, Description = "the player switches shakes off")]
    public void A_recoil_comes_back_whatever_happens_meanwhile(bool byPlayer)
    {
        using var arena = new Arena();
        var camera = AimCamera(arena);
        camera.Push(new Vector3(0.2f, 0, 0), smoothTime: 0.1f);
        if (byPlayer)
            camera.SetShakeOn(false);
        else
            camera.UseBaseCampCamera();
        arena.Game.Step(2);
        camera.Push(new Vector3(0.2f, 0, 0), smoothTime: 0.1f);   // the camera is only pushed in fights
        Assert.That(camera.force.Transform.LocalPosition, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void Through_a_door_the_old_room_darkens_and_the_new_one_comes_from_its_side()
    {
        using var arena = new Arena();
        var camera = AimCamera(arena);
        arena.Game.Runtime.Screen.SetWindow(160, 90);
        arena.Game.PlaceView<UIFade>();
        arena.Game.Step(1);
        var before = Brightness();
        camera.DoorFade(DoorType.East, () => { }).Forget();
        Brightness();   // this frame keeps a picture of the old room
        arena.Game.Step(0.1);
        Assert.That(Brightness(), Is.LessThan(before).And.GreaterThan(0.4 * before));
        arena.Game.Step(0.4);
        Assert.That(Brightness(), Is.LessThan(0.2 * before), "only the bar over his head is left");
        camera.EndFade();
        arena.Game.Step(0.5);
        Assert.That(Brightness(), Is.EqualTo(before).Within(0.1 * before));

        Leave(DoorType.West);
        arena.Game.Step(0.5);
        camera.EndFade();
        arena.Game.Step(0.1);
        Leave(DoorType.East);   // the hero turns back while the next room is still loading
        arena.Game.Step(0.4);
        Assert.That(Brightness(), Is.LessThan(0.2 * before));
        camera.EndFade();
        arena.Game.Step(0.5);
        Assert.That(Brightness(), Is.EqualTo(before).Within(0.1 * before));

        Leave(DoorType.North, () => arena.Hero.Entity.SetActive(false));
        for (var (last, now) = (before, before); last > 0; last = now)
        {
            arena.Game.Step();
            now = Brightness();
            Assert.That(now, Is.EqualTo(last).Within(0.15 * before), "nobody sees how the old room is taken away");
        }

        void Leave(DoorType door, Action? onSwitch = null)
        {
            camera.DoorFade(door, onSwitch ?? (() => { })).Forget();
            Brightness();
        }

        // The brightness in the middle of the screen, where the hero stands and no button lies.
        double Brightness()
        {
            var picture = arena.Game.Runtime.Painter.TakePicture();
            var sum = 0.0;
            for (var y = picture.Height / 3; y < picture.Height * 2 / 3; y++)
            {
                for (var x = picture.Width / 3; x < picture.Width * 2 / 3; x++)
                    sum += picture.Bytes[((y * picture.Width) + x) * 4];
            }
            return sum;
        }
    }

    [Test]
    public void A_blast_shakes_it_the_less_the_farther_away_it_is()
    {
        using var arena = new Arena();
        var camera = AimCamera(arena);
        var near = Shake(1);
        Assert.That(near, Is.GreaterThan(0.3).And.LessThanOrEqualTo(0.5));
        Assert.That((Shake(3) / near, Shake(5)), Is.EqualTo((0.5f, 0f)).Within(0.1));

        float Shake(float distance)
        {
            var most = 0f;
            for (var blast = 0; blast < 20; blast++)
            {
                camera.ShakeAt(camera.Transform.Position + new Vector3(distance, 0, 0), power: 0.5f);
                for (var frame = 0; frame < 15; frame++)
                {
                    arena.Game.Step();
                    most = MathF.Max(most, MathF.Abs(camera.shake.Transform.LocalPosition.X));
                }
            }
            Assert.That(camera.shake.Transform.LocalPosition, Is.EqualTo(Vector3.Zero));
            return most;
        }
    }

    [Test]
    public void A_zoom_that_is_called_back_returns_from_where_it_is()
    {
        using var arena = new Arena();
        var camera = AimCamera(arena);
        Assert.That(Zoom(1.5f), Is.EqualTo(1.25).Within(0.01));
        Assert.That(Zoom(1), Is.EqualTo(1.125).Within(0.01));
        arena.Game.Step(0.6);
        Assert.That(camera.GetOrthographicSize(), Is.EqualTo(camera.GetDefaultOrthographicSize()));

        float Zoom(float factor)
        {
            camera.SetZoomTarget(factor);
            for (var frame = 0; frame < 30; frame++)
                arena.Game.Step();
            return camera.GetOrthographicSize() / camera.GetDefaultOrthographicSize();
        }
    }

    private static bool AreNear(Vector3 one, Vector3 other) => Vector3.Distance(one, other) < 0.001f;

    private static AGameCamera AimCamera(Arena arena)
    {
        var camera = arena.Game.Find<AGameCamera>()!;
        camera.SetTarget(arena.Hero);
        camera.UseDungeonCamera();
        return camera;
    }
}
