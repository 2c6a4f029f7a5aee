using System.Numerics;
using Engine.Input;

namespace Game.Cameras;

/// <summary>Shows the world map. The player can drag the map, which goes on moving for a moment when released.</summary>
public sealed class WorldCamera : CameraUpdater
{
    private const float HalfHeight = 4.7f;   // half of the height that the camera shows: one area and the coasts of its neighbours
    private const float LowerPartOfMore = 0.5f;   // the part of the height added by tall windows that lies below the middle
    private const float SlowestScroll = 3;
    private const float Reached = 0.01f;
    private const float StopsBelow = 1 / 3f;   // a released map stops below this speed, which is given as its square
    private const float PanelsLeaveAfter = 1;   // how far the player drags the map until the panels disappear
    private const float FlickSec = 0.05f;   // seconds over which a drag is measured: on fast displays the mouse reports nothing in some frames

    public float offsetY = 0.25f;   // how far the point that the camera looks at lies below the middle, as a factor on the camera's size
    public float accelerationRate = 1;
    public float deccelerationRate = 10;

    private float size = HalfHeight;
    private float dragDistance;
    private Vector3 dragVelocity;   // the speed of the drag, measured over about the last FlickSec
    private Vector3 velocity;
    private Vector2 pressPoint;
    private Vector3 pressPosition;
    private Vector3 place;   // where the camera should be; the edge of the map may keep it from getting there
    private int scrolls;   // counts the calls of ScrollTo, so that an earlier one notices a newer one
    private bool inputEnabled = true;
    private bool dragging;

    private float Lift => (HalfHeight * offsetY) - ((size - HalfHeight) * LowerPartOfMore);   // the height of the camera above the point that it looks at

    public ACameraCollider? Collider { get; set; }

    public bool CanRoam { get; set; }

    /// <summary>Raised in each frame in which the player can drag the map. The value tells whether he is dragging it.</summary>
    public event Action<bool>? OnRoam;

    public float GetOffsetY() => offsetY;

    public override void SetUp()
    {
        Reset();
        FitWindow();
    }

    public override void UpdateCamera(float deltaTime)
    {
        FitWindow();
        if (Collider != null && Rig is { } rig)
            Transform.Position = Collider.ClampPosition(place, rig.GetOrthographicSize());
        if (!inputEnabled || !CanRoam || this.GetUIManager().HasOpenPopup())
        {
            Reset();
            return;
        }
        Drag(Runtime.Current.Input.Primary, deltaTime);
        Glide(deltaTime);
        if (!dragging && velocity == Vector3.Zero)
            OnRoam?.Invoke(false);
        else if (dragDistance > PanelsLeaveAfter)
            OnRoam?.Invoke(true);
    }

    /// <summary>Begins a drag that started on a view over the map.</summary>
    /// <param name="point">the position on the screen</param>
    public void Grab(Vector2 point)
    {
        if (!dragging)
            (dragging, pressPoint, pressPosition, velocity, dragVelocity, dragDistance) = (true, point, Transform.Position, default, default, 0);
    }

    public void FocusOn(Vector3 position) => MoveClamped(Above(position));

    /// <summary>
    /// Moves to a place within about a second, divided by the speed. Ends earlier when the camera is sent elsewhere, so that callers
    /// don't wait for ever.
    /// </summary>
    public async Task ScrollTo(Vector3 position, float speed)
    {
        if (Rig is not { } rig)
            return;
        speed = MathF.Max(Vector3.Distance(Transform.Position.OnFloor(), Above(position).OnFloor()) * speed, SlowestScroll);
        Reset();
        inputEnabled = false;
        var scroll = ++scrolls;
        try
        {
            for (var way = Rest(); way.Length() > Reached && rig.IsMovedBy(this) && scroll == scrolls; way = Rest())
            {
                var step = MathF.Min(speed * Runtime.Current.Clock.FrameTime, way.Length());
                place = Transform.Position += Vector3.Normalize(way) * step;
                await Wait.NextFrame(GetCancellationToken());
            }
        }
        finally
        {
            if (scroll == scrolls)
            {
                inputEnabled = true;
                Reset();
            }
        }

        // What is left of the way. Worked out anew each time, because the size of the window changes how far the camera can go.
        Vector3 Rest()
        {
            var target = Above(position);
            return (Collider?.ClampPosition(target, rig.GetOrthographicSize()) ?? target).OnFloor() - Transform.Position.OnFloor();
        }
    }

    // Keeps the point that the camera looks at in its place when the window changes. The camera never shows more than the height of the map.
    private void FitWindow()
    {
        var before = Lift;
        size = MathF.Min(HalfHeight * Tallness, (Collider?.sizeY ?? float.PositiveInfinity) / 2);
        place.Y += Lift - before;
        Rig?.SetOrthographicSize(size);
    }

    private Vector3 Above(Vector3 position) => position + new Vector3(0, Lift, 0);

    private void Reset() =>
        (dragging, dragVelocity, velocity, pressPoint, pressPosition, dragDistance) = (false, default, default, default, default, 0);

    private void Drag(in Pointer pointer, float deltaTime)
    {
        if (Rig is not { } rig)
            return;
        if (!dragging)
        {
            if (pointer.WentDown && !rig.IsPointerOverUI())
                Grab(pointer.Position);
            return;
        }
        if (pointer.IsDown)
        {
            // The point of the map under the pointer stays under it.
            var unitsToWorld = 2 * rig.GetOrthographicSize() / Runtime.Current.Screen.Height;
            var target = pressPosition + new Vector3((pressPoint - pointer.Position) * unitsToWorld, 0);
            target = Collider?.ClampPosition(target, rig.GetOrthographicSize()) ?? target;
            var way = (target - Transform.Position).OnFloor();
            dragDistance += way.Length();
            if (deltaTime > 0)
                dragVelocity = Vector3.Lerp(dragVelocity, way / deltaTime, MathF.Min(deltaTime / FlickSec, 1));
            MoveClamped(target);
            return;
        }
        dragging = false;
        velocity = dragVelocity * accelerationRate;
        (dragDistance, dragVelocity) = (0, default);
    }

    private void Glide(float deltaTime)
    {
        if (velocity == Vector3.Zero)
            return;
        var part = MathF.Min(deltaTime * deccelerationRate, 1);
        var step = velocity * part;
        velocity -= step;
        if (velocity.LengthSquared() < StopsBelow)
            velocity = default;
        if (MoveClamped(Transform.Position + step))
            velocity = default;
    }

    /// <summary>Returns true if the edge of the map has stopped the camera.</summary>
    private bool MoveClamped(Vector3 point)
    {
        if (Collider == null || Rig is not { } rig)
            return false;
        place = point;
        Transform.Position = Collider.ClampPosition(point, rig.GetOrthographicSize());
        return Vector3.Distance(Transform.Position, point) > Reached;
    }
}
