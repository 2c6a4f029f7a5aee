using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// Shows the part of the world around its entity, in the window or in a picture. Screen points are in the units of <see cref="Screen"/>,
/// viewport points go from 0 to 1; the origin of both is the lower left corner.
/// </summary>
public sealed class Camera : Component
{
    private CameraPicture? lightMap;

    /// <summary>Half of the visible height, in world units.</summary>
    public float OrthographicSize { get; set; } = 4;

    /// <summary>The <see cref="OrthographicSize"/> without any zoom. Sprites are drawn sharpest for it.</summary>
    public float RestSize { get; set; }

    /// <summary>Cameras with a higher depth draw over the others.</summary>
    public int Depth { get; set; }

    /// <summary>Fills the picture before drawing; null keeps what other cameras have drawn.</summary>
    public Color? Background { get; set; } = Color.Black;

    /// <summary>The picture that the camera draws into; null for the window.</summary>
    public CameraPicture? Target { get; set; }

    public Rect View
    {
        get
        {
            var height = 2 * OrthographicSize;
            return Rect.Around(Center, new Vector2(height * Aspect, height));
        }
    }

    private Vector2 Center => new(Transform.Position.X, Transform.Position.Y);

    private Vector2 TargetSize => Target != null
        ? new Vector2(Target.Width, Target.Height)
        : Runtime.Current.Screen.Size;

    private float Aspect => TargetSize.X / TargetSize.Y;

    public Vector2 WorldToViewport(Vector3 world)
    {
        var view = View;
        return (new Vector2(world.X, world.Y) - view.Min) / view.Size;
    }

    public Vector2 WorldToScreen(Vector3 world) => WorldToViewport(world) * TargetSize;

    public Vector3 ScreenToWorld(Vector2 screen) => ViewportToWorld(screen / TargetSize);

    public Vector3 ViewportToWorld(Vector2 viewport)
    {
        var view = View;
        return new Vector3(view.Min + (viewport * view.Size), 0);
    }

    protected internal override void OnCreated()
    {
        if (RestSize <= 0)
            RestSize = OrthographicSize;
    }

    protected internal override void OnDestroyed() => lightMap?.Dispose();

    protected internal override void OnEnabled() => Runtime.Current.Painter.Cameras.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Painter.Cameras.Remove(this);

    /// <summary>The matrix from world units to pixels of a picture of that size, with y down.</summary>
    internal Matrix3x2 ToPixels(int width, int height)
    {
        var scale = height / (2 * OrthographicSize);
        return new Matrix3x2(scale, 0, 0, -scale, (width / 2f) - (Center.X * scale), (height / 2f) + (Center.Y * scale));
    }

    internal CameraPicture FindLightMap(int width, int height)
    {
        if (lightMap?.Width == width && lightMap.Height == height)
            return lightMap;
        lightMap?.Dispose();
        return lightMap = new CameraPicture(width, height);
    }
}
