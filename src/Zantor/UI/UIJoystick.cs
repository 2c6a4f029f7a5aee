using System.Numerics;
using Engine.Input;
using Engine.UI;

namespace Zantor.UI;

/// <summary>
/// The stick on the screen that steers the hero. It moves to the place where the player presses; keys and a game pad move it too, and while they do,
/// clicks leave it alone. If the player has chosen so, a quick second tap dashes.
/// </summary>
public sealed class UIJoystick : UIObject, IPointerDown, IPointerUp, IPointerDrag, ISteered
{
    private const string SensitivityKey = "DoubleClickSensitivity";
    private const string DashKey = "AbleDash";
    private const string ShowKey = "ShowJoystick";
    private const float UsualSensitivitySec = 0.15f;
    private const float DoubleTapDistance = 16;
    private const double OverlapSec = 0.25;   // who changes from keys to the mouse presses it so long before he lets the last key go
    private const int NoPointer = -1;

    private static readonly Key[] steeringKeys = [Key.W, Key.A, Key.S, Key.D];

    public required Element root;
    public required Element frame;
    public required Element lever;
    public float leverRange = 64;
    public required Element areaLeft;
    public required Element areaRight;
    public required CanvasGroup canvasGroup;
    public Entity? keys;        // shows the keys that steer
    public Text[] keyNames = [];
    public Entity? padStick;

    private Vector2 pressCenter;
    private Vector2 direction;
    private Vector2 toldDirection;
    private Vector2 lastDirection = Vector2.UnitX;
    private Vector2 homePosition;
    private Vector2 lastPressPoint;
    private Vector2 inputMove;   // where keys or the game pad steer
    private Vector2 pull;        // where the finger that holds the stick has pulled it
    private bool isPressed;
    private int pointerId = NoPointer;
    private int nextPointer = NoPointer;   // takes the stick as soon as it moves, if nothing else has it
    private double pressedAt;
    private double doubleTapDeadline;
    private bool useRightArea;

    /// <summary>Raised in every frame with the direction of the stick; zero when it is at rest.</summary>
    public event Action<Vector2>? OnDirection;

    /// <summary>Raised with the place on the screen where the stick was pressed.</summary>
    public event Action<Vector2>? OnPress;

    /// <summary>Raised with the place on the screen where the stick was released.</summary>
    public event Action<Vector2>? OnRelease;

    /// <summary>Raised by a double tap, with the direction of the dash.</summary>
    public event Action<Vector2>? OnDoubleTap;

    public bool UseRightArea
    {
        get => useRightArea;
        set
        {
            useRightArea = value;
            areaRight.Entity.SetActive(value);
            areaLeft.Entity.SetActive(!value);
            if (!isPressed)
                PlaceAtHome();
        }
    }

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        homePosition = frame.AnchoredPosition;   // the place of the stick, measured from the lower left corner
        UseRightArea = useRightArea;
        if (!Stored.Has(ShowKey))
            Stored.SetInt(ShowKey, 1);
        canvasGroup.Opacity = GetShowJoystick() ? 1 : 0;
    }

    protected override void Tick(float deltaTime)
    {
        if (isPressed && !Runtime.Current.Input.IsHeld(pointerId))
            Stop();   // the finger or button was lifted while the stick was disabled
        FollowKeysAndPad();
        ShowDevice(Runtime.Current.Input.LastUsed);
        Tell();
    }

    // Reads the keys also in the physics step, so that the hero moves in the same frame in which a key is pressed.
    protected override void OnPhysicsStep() => Follow();

    protected override void OnDisabled() => OnDirection?.Invoke(direction);

    /// <summary>The longest time between two taps of a double tap, in seconds.</summary>
    public float GetDoubleClickSensitivity() => Stored.GetFloat(SensitivityKey, UsualSensitivitySec);

    public void SetDoubleClickSensitivity(float seconds) => Stored.SetFloat(SensitivityKey, seconds);

    public bool HasDashSetting() => Stored.Has(DashKey);

    /// <summary>Switches dashing by a double tap on or off.</summary>
    public void SetDashSetting(bool on)
    {
        if (on)
            Stored.SetInt(DashKey, 1);
        else
            Stored.Delete(DashKey);
    }

    public bool GetShowJoystick() => Stored.GetInt(ShowKey) == 1;

    /// <summary>Whether the stick is visible while the player does not touch it.</summary>
    public void SetShowJoystick(bool show)
    {
        Stored.SetInt(ShowKey, show ? 1 : 0);
        canvasGroup.Opacity = show ? 1 : 0;
    }

    /// <summary>Takes over what keys and game pad steer now, without waiting for the next step.</summary>
    public void Follow()
    {
        FollowKeysAndPad();
        if (direction != toldDirection)
            Tell();
    }

    /// <summary>Ends the press as if the player had let go.</summary>
    public void Stop()
    {
        (isPressed, pointerId, inputMove) = (false, NoPointer, Vector2.Zero);   // forgets the keys too, so that one that is still held moves the stick again
        ResetStick();
        OnDirection?.Invoke(direction);
    }

    /// <summary>Moves the stick on behalf of keys or a game pad.</summary>
    public void OnInputMove(Vector2 value)
    {
        if (!IsLive)
            return;
        inputMove = AtMostOne(value);
        if (isPressed && pull == Vector2.Zero && inputMove != Vector2.Zero)
        {
            (isPressed, pointerId) = (false, NoPointer);
            ResetStick();
        }
        if (!isPressed && inputMove == Vector2.Zero && Runtime.Current.Clock.RealTime > pressedAt + OverlapSec)
            nextPointer = NoPointer;   // who walks by keys may hold the mouse button and aim, so his press was only a click
        Point();
    }

    public void OnPointerDown(in PointerEvent pointer)
    {
        if (isPressed || pointerId != NoPointer)
            return;
        (nextPointer, pressedAt) = (pointer.PointerId, Runtime.Current.Clock.RealTime);
        if (inputMove == Vector2.Zero)
            Take(pointer);
        OnPress?.Invoke(pointer.Position);
    }

    public void OnPointerDrag(in PointerEvent pointer)
    {
        if (pointer.PointerId == nextPointer && !isPressed && inputMove == Vector2.Zero && Runtime.Current.Interface.CanReach(Entity, pointer.PressPosition))
            Take(pointer);
        if (isPressed && pointer.PointerId == pointerId)
            MoveLever(pointer.Position);
    }

    public void OnPointerUp(in PointerEvent pointer)
    {
        if (!isPressed || pointer.PointerId != pointerId)
            return;
        (isPressed, pointerId) = (false, NoPointer);
        EndPress();
        OnRelease?.Invoke(pointer.Position);
    }

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    private void Take(in PointerEvent pointer)
    {
        (isPressed, pointerId) = (true, pointer.PointerId);
        BeginPress(pointer.PressPosition);
    }

    private void BeginPress(Vector2 screenPoint)
    {
        var area = useRightArea ? areaRight : areaLeft;
        if (!area.TryToLocal(screenPoint, out var point))
            return;
        point = Vector2.Clamp(point, area.Local.Min, area.Local.Max);
        if (direction == Vector2.Zero && Vector2.Distance(point, lastPressPoint) <= DoubleTapDistance
            && Runtime.Current.Clock.GameTime < doubleTapDeadline)
        {
            OnDoubleTap?.Invoke(lastDirection);
            OnDirection?.Invoke(lastDirection);
            return;
        }
        lastPressPoint = point;
        frame.Transform.Position = area.Transform.ToWorld(new Vector3(point, 0));
        pressCenter = new Vector2(frame.Transform.Position.X, frame.Transform.Position.Y);
        PlaceLever(Vector2.Zero);
        canvasGroup.Opacity = 1;
    }

    private void MoveLever(Vector2 screenPoint)
    {
        pull = AtMostOne((screenPoint - pressCenter) / leverRange);
        Point();
    }

    private void EndPress()
    {
        if (HasDashSetting())
            doubleTapDeadline = Runtime.Current.Clock.GameTime + GetDoubleClickSensitivity();
        ResetStick();
    }

    private void ResetStick()
    {
        PlaceAtHome();
        pull = Vector2.Zero;
        Point();
        canvasGroup.Opacity = GetShowJoystick() ? 1 : 0;
    }

    // Puts the stick at its side of the screen, always at the same distance from the corner.
    private void PlaceAtHome()
    {
        frame.AnchorMin = frame.AnchorMax = new Vector2(useRightArea ? 1 : 0, frame.AnchorMin.Y);
        frame.AnchoredPosition = useRightArea ? homePosition with { X = -homePosition.X } : homePosition;
    }

    // Shows the names of the steering keys, or the stick of a game pad. A player who uses the mouse sees the keys too, because he has a keyboard beside it.
    private void ShowDevice(InputDevice device)
    {
        keys?.SetActive(device is InputDevice.Keyboard or InputDevice.Mouse);
        padStick?.SetActive(device == InputDevice.Pad);
        for (var i = 0; i < keyNames.Length; i++)
            keyNames[i].Content = Runtime.Current.Input.KeyNames[steeringKeys[i]];
    }

    private void FollowKeysAndPad()
    {
        var wanted = Runtime.Current.Interface.Steering;
        if (wanted != inputMove)
            OnInputMove(wanted);
    }

    private void Tell()
    {
        toldDirection = direction;
        OnDirection?.Invoke(direction);
    }

    private void PlaceLever(Vector2 offset) => lever.Transform.LocalPosition = new Vector3(offset, 0);

    private void Point()
    {
        direction = inputMove != Vector2.Zero ? inputMove : pull;
        PlaceLever(direction * leverRange);
        if (direction != Vector2.Zero)
            lastDirection = Vector2.Normalize(direction);
    }

    private static Vector2 AtMostOne(Vector2 value) => value.Length() > 1 ? Vector2.Normalize(value) : value;
}
