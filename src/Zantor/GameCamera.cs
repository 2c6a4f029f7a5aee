using System.Numerics;
using Engine.Drawing;
using Engine.Tweens;

namespace Zantor;

/// <summary>Carries the camera of the game, follows an object and zooms.</summary>
public class GameCamera : SceneObject
{
    private const float Depth = -10;
    private const float TargetAboveCenter = 0.5f;

    public bool hold;   // while true the camera is somebody else's

    private Tween zoomSequence;
    private Tween moveSequence;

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
        if (hold || !Target.Exists())
            return;
        var place = Target.GetPosition();
        Transform.Position = new Vector3(place.X, place.Y - TargetAboveCenter, Depth);
    }

    protected override void Release()
    {
        base.Release();
        zoomSequence.Kill();
        moveSequence.Kill();
    }

    public Camera? GetViewCamera() => ViewCamera;

    /// <summary>Half of the height that it shows, in world units.</summary>
    public float GetOrthographicSize() => ViewCamera?.OrthographicSize ?? 0;

    public void SetOrthographicSize(float size)
    {
        if (ViewCamera.Exists())
            ViewCamera.OrthographicSize = size;
    }

    public virtual float GetDefaultOrthographicSize() => DefaultOrthographicSize;

    public void ResetOrthographicSize() => SetOrthographicSize(GetDefaultOrthographicSize());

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

    /// <summary>Leaves its size to others.</summary>
    protected void StopZoom() => zoomSequence.Kill();

    /// <summary>Goes somewhere, waits and calls back; earlier when it is called elsewhere, so that nobody waits for ever.</summary>
    public void MoveTo(Vector3 position, float duration, float wait, Action? callback)
    {
        moveSequence.Kill();
        moveSequence = Tween.Sequence()
            .Append(Tween.Move(Transform, new Vector3(position.X, position.Y - 1, 0), duration))
            .Interval(wait);
        if (callback != null)
            moveSequence.OnEnded(callback);
    }

    /// <summary>Recoil: out by the offset at once, and softly back. A plain camera stands still.</summary>
    public virtual void Push(Vector3 offset, float smoothTime) { }

    /// <summary>Shakes the more the nearer it happens. A plain camera stands still.</summary>
    public virtual void ShakeAt(Vector3 source, float power) { }
}
