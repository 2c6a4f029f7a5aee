using System.Numerics;

namespace Game.Cameras;

/// <summary>The part of the world that the camera may show, around the object's place.</summary>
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
            camera.SetCameraCollider(null);   // the next room may have brought its own already
        base.Release();
    }

    public float GetSizeX() => sizeX;

    /// <summary>Where the camera has to stand to show nothing outside; in the middle when the box is too small for that.</summary>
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
