using Engine.Drawing;

namespace Game.Cameras;

/// <summary>Builds the camera in the scene that is never unloaded.</summary>
public static class CameraKit
{
    private const float HalfHeight = 4;

    public static AGameCamera Build()
    {
        var rig = new Entity("Camera");
        var force = new Entity("Force", rig);
        var shake = new Entity("Shake", force);
        var rot = new Entity("Rot", shake);
        var lens = new Entity("Lens", rot);
        lens.Transform.LocalPosition = new(0, 0, -10);
        lens.Add(new Camera { OrthographicSize = HalfHeight });
        var snapshot = new Entity("Snapshot", lens);
        snapshot.SetActive(false);
        return rig.Add(new AGameCamera
        {
            dungeonCamera = rig.Add(new DungeonCamera()),
            playerCamera = rig.Add(new PlayerCamera()),
            fixedLobbyCamera = rig.Add(new FixedLobbyCamera()),
            defenceCamera = rig.Add(new DefenceCamera { ortho = 3.2f }),
            cutSceneCamera = rig.Add(new CutSceneCamera()),
            baseCampCamera = rig.Add(new BaseCampCamera()),
            // The product of both rates is 1, so that a map that is released goes on as fast as it was dragged.
            worldCamera = rig.Add(new WorldCamera { offsetY = 0.1f, accelerationRate = 0.25f, deccelerationRate = 4 }),
            force = force,
            shake = shake,
            rot = rot,
            rtCamera = snapshot.Add(new Camera()),
        });
    }
}
