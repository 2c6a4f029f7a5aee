using System.Numerics;
using Engine.Drawing;
using Engine.Tweens;

namespace Zantor;

/// <summary>Carries the camera of the game, follows an object and zooms.</summary>
public class GameCamera : SceneObject
{
    private const float Depth = -10;
    private const float TargetAboveCenter = 0.5f;

    private Tween zoomSequence;

    public Camera? ViewCamera { get; private set; }

    /// <summary>Its size at the start.</summary>
    public float DefaultOrthographicSize { get; private set; }

    /// <summary>Whom it follows.</summary>
    public SceneObject? Target { get; set; }

    protected override FrameGroup FrameGroup => FrameGroup.Cameras;

    protected override void Init()
    {
        ViewCamera = Entity.GetInChildren<Camera>();
        DefaultOrthographicSize = GetOrthographicSize();
        Assert.IsTrue(ViewCamera != null, "Camera not found");
    }

    protected override void Tick(float deltaTime)
    {
        if (!Target.Exists())
            return;
        var place = Target.GetPosition();
        Transform.Position = new Vector3(place.X, place.Y - TargetAboveCenter, Depth);
    }

    protected override void Release()
    {
        base.Release();
        zoomSequence.Kill();
    }

    public Camera? GetViewCamera() => ViewCamera;

    /// <summary>Half of the height that it shows, in world units.</summary>
    public float GetOrthographicSize() => ViewCamera?.OrthographicSize ?? 0;

    public void SetOrthographicSize(float size)
    {
        if (ViewCamera.Exists())
            ViewCamera.OrthographicSize = size;
    }

    public float GetDefaultOrthographicSize() => DefaultOrthographicSize;

    public void ResetOrthographicSize() => SetOrthographicSize(DefaultOrthographicSize);

    public SceneObject? GetTarget() => Target;

    public void SetTarget(SceneObject? target) => Target = target;

    /// <summary>Zooms in real time. A zoom that still runs ends where it is, and its callback is never called.</summary>
    public void ZoomTo(float size, float duration, Action? onCompleted = null)
    {
        zoomSequence.Kill();
        zoomSequence = Tween.Value(GetOrthographicSize, SetOrthographicSize, size, duration).Unscaled();
        if (onCompleted != null)
            zoomSequence.OnCompleted(onCompleted);
    }
}
