using System.Numerics;

namespace Game.Cameras;

/// <summary>Shows a single place that lies apart from the rest of the world.</summary>
public abstract class PlacedCamera : CameraUpdater
{
    public Vector3 cameraPos;
    public float ortho = 4;
    public float depth = float.PositiveInfinity;   // how far below the camera's place the scene reaches

    public override void SetUp() => UpdateCamera(0);

    // Narrow windows show more above and below, so that the whole width is visible.
    public override void UpdateCamera(float deltaTime)
    {
        var size = ortho * Tallness;
        Rig?.SetOrthographicSize(size);
        Transform.Position = cameraPos + new Vector3(0, MathF.Max(0, size - depth), 0);
    }
}

public sealed class BaseCampCamera : PlacedCamera
{
    public static readonly Vector3 Place = new(10000, 0, 0);

    public BaseCampCamera() => (cameraPos, depth) = (Place, 12.8f);   // the scene reaches down to the lower edge of the lake
}

/// <summary>The camera of the summons, where monsters carry items past the hero.</summary>
public sealed class DefenceCamera : PlacedCamera
{
    public static readonly Vector3 Place = new(-2000, -2000, 0);

    public DefenceCamera() => cameraPos = Place;
}

/// <summary>A camera that stays where it is, in its usual size.</summary>
public class StillCamera : CameraUpdater
{
    public override void SetUp() => Rig?.ResetOrthographicSize();

    public override void UpdateCamera(float deltaTime) { }
}

public sealed class PlayerCamera : StillCamera;

public sealed class FixedLobbyCamera : StillCamera;

/// <summary>Leaves the camera to the cut scene.</summary>
public sealed class CutSceneCamera : CameraUpdater
{
    public override void SetUp() { }

    public override void UpdateCamera(float deltaTime) { }
}
