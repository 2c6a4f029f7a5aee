using System.Numerics;
using Game.Play.Cameras;
using Game.Rooms;

namespace Game.Tests.Fights;

public sealed class CameraTests
{
    [TestCase(2101, 0, 2f, Description = "the large gun looks half the way to its target")]
    [TestCase(0, 1101, 0.8f, Description = "the small weapon a fifth of it")]
    public void It_looks_ahead_to_where_the_hero_fights(int fixedWeapon, int movingWeapon, float lead)
    {
        using var arena = new Arena(movingWeapon: movingWeapon, fixedWeapon: fixedWeapon);
        var camera = AddCamera(arena);
        arena.PlaceReadyMonster(604, arena.Hero.Transform.Position + new Vector3(4, 0, 0));
        arena.Game.Step(5);
        Assert.That(camera.Transform.Position.X - arena.Hero.GetCenterPosition().X, Is.EqualTo(lead).Within(0.15));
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

    private static bool AreNear(Vector3 one, Vector3 other) => Vector3.Distance(one, other) < 0.001f;

    private static AGameCamera AddCamera(Arena arena)
    {
        var camera = CameraKit.Build();
        arena.Game.Runtime.Scenes.Persistent.Add(camera.Entity);
        camera.SetTarget(arena.Hero);
        camera.UseDungeonCamera();
        return camera;
    }
}
