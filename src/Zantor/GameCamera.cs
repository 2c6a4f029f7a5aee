using System.Numerics;
using Engine.Drawing;
using Engine.Tweens;

namespace Zantor;

public class GameCamera : SceneObject
{
    private const float Depth = -10;
    private const float TargetAboveCenter = 0.5f;

    public bool hold;   // while true, other code moves the camera

    private Tween zoomSequence;
    private Tween moveSequence;

    public Camera? ViewCamera { get; private set; }

    /// <summary>The size of the visible area at the start, see <see cref="GetOrthographicSize"/>.</summary>
    public float DefaultOrthographicSize { get; private set; }

    /// <summary>The object that the camera follows.</summary>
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

    /// <summary>Half of the visible height, in world units.</summary>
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

    /// <summary>Zooms in real time. A zoom that still runs stops where it is, and its callback is not called.</summary>
    public void ZoomTo(float size, float duration, Action? onCompleted = null)
    {
        zoomSequence.Kill();
        zoomSequence = Tween.Value(GetOrthographicSize, SetOrthographicSize, size, duration).Unscaled();
        if (onCompleted != null)
            zoomSequence.OnCompleted(onCompleted);
    }

    /// <summary>Stops the current zoom, so that other code can set the size.</summary>
    protected void StopZoom() => zoomSequence.Kill();

    /// <summary>
    /// Moves to a position, waits there and calls back. If the camera is moved elsewhere before that, the callback is called at once, as
    /// other code may wait for it.
    /// </summary>
    public void MoveTo(Vector3 position, float duration, float wait, Action? callback)
    {
        moveSequence.Kill();
        moveSequence = Tween.Sequence()
            .Append(Tween.Move(Transform, new Vector3(position.X, position.Y - 1, 0), duration))
            .Interval(wait);
        if (callback != null)
            moveSequence.OnEnded(callback);
    }

    /// <summary>Moves the camera by an offset at once and softly back, as a recoil. This base class ignores it.</summary>
    public virtual void Push(Vector3 offset, float smoothTime) { }

    /// <summary>Shakes the camera, the more the nearer the source is. This base class ignores it.</summary>
    public virtual void ShakeAt(Vector3 source, float power) { }
}
