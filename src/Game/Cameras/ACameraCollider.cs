using System.Numerics;

namespace Game.Cameras;

/// <summary>The part of the world that the camera may show: a rectangle round this object.</summary>
public sealed class ACameraCollider : SceneObject
{
    public float sizeX;
    public float sizeY;
    public bool autoRegister = true;

    protected override void Init()
    {
        if (autoRegister)
            this.GetGameCamera()?.SetCameraCollider(this);
    }

    protected override void Release()
    {
        if (this.GetGameCamera() is { } camera && camera.GetCameraCollider() == this)
            camera.SetCameraCollider(null);   // only if the camera still uses this rectangle: the next room may already have set its own
        base.Release();
    }

    public float GetSizeX() => sizeX;

    /// <summary>
    /// The nearest camera position from which nothing outside of the rectangle is visible. If the rectangle is too small for that,
    /// the camera stays in its middle.
    /// </summary>
    public Vector3 ClampPosition(Vector3 position, float halfHeight)
    {
        var screen = Runtime.Current.Screen;
        var (center, halfWidth) = (Transform.Position, screen.Width / screen.Height * halfHeight);
        return new Vector3(
            Clamp(position.X, center.X, (sizeX / 2) - halfWidth), Clamp(position.Y, center.Y, (sizeY / 2) - halfHeight), position.Z);
    }

    private static float Clamp(float value, float middle, float freedom) =>
        freedom > 0 ? Math.Clamp(value, middle - freedom, middle + freedom) : middle;
}
