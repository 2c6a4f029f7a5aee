using Engine.Drawing;

namespace Game.Cameras;

/// <summary>Builds the camera for the scene that stays.</summary>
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
            // Times each other they make one: the map glides on as fast as it was dragged.
            worldCamera = rig.Add(new WorldCamera { offsetY = 0.1f, accelerationRate = 0.25f, deccelerationRate = 4 }),
            force = force,
            shake = shake,
            rot = rot,
            rtCamera = snapshot.Add(new Camera()),
        });
    }
}
