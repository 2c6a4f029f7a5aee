using System.Numerics;

namespace Engine.Input;

public enum InputDevice
{
    Mouse,
    Touch,
    Keyboard,
    Pad,
}

/// <summary>
/// The player's input. It comes from the window, from tests or from scripts, counts from the next frame on and does not change during a frame.
/// </summary>
public sealed class InputDevices
{
    /// <summary>The pointer id of the mouse; touches have ids from 1.</summary>
    public const int Mouse = 0;

    /// <summary>A stick that is moved less than this counts as untouched.</summary>
    private const float StickRest = 0.2f;

    /// <summary>A mouse that is moved less than this was touched by accident or trembles on its table.</summary>
    private const float Jog = 24;

    private readonly List<Pointer> pointers = [new Pointer(Mouse)];
    private readonly List<(int Id, PointerStep Step, Vector2 Position)> news = [];
    private Vector2 mouseAtRest;   // where the mouse was when the player began to use something else
    private Vector2 nextWheel;
    private float shakeStrength;
    private double shakeEnd;
    private string nextTyped = "";
    private double lastUse;

    /// <summary>Raised when the game pad that the player was using is gone: unplugged, or with an empty battery.</summary>
    public event Action? PadLost;

    /// <summary>Raised for every step of a pointer in this frame, in order, before any other code sees them. The interface listens.</summary>
    internal event Action<Pointer, PointerStep>? PointerStepped;

    public IReadOnlyList<Pointer> Pointers => pointers;

    /// <summary>The pointer for code that knows only one: the first that is pressed, else the one used last.</summary>
    public Pointer Primary { get; private set; } = new(Mouse);

    public Buttons<Key> Keys { get; } = new();

    public KeyNames KeyNames { get; } = new();

    public Buttons<PadButton> Pad { get; } = new();

    public Buttons<MouseButton> MouseButtons { get; } = new();

    /// <summary>The sticks of the game pad, from -1 to 1, right and up positive.</summary>
    public Vector2 LeftStick { get; set; }

    public Vector2 RightStick { get; set; }

    /// <summary>
    /// The direction in which the player steers with the arrow keys, WASD, the cross or a stick of the game pad; its length is at most 1. Of two opposite keys
    /// the newer one counts, because fingers change over before the older one is up.
    /// </summary>
    public Vector2 Steering
    {
        get
        {
            var keys = new Vector2(
                Pull(Key.Right, Key.D, PadButton.Right).CompareTo(Pull(Key.Left, Key.A, PadButton.Left)),
                Pull(Key.Up, Key.W, PadButton.Up).CompareTo(Pull(Key.Down, Key.S, PadButton.Down)));
            if (keys != Vector2.Zero)
                return Vector2.Normalize(keys);
            var stick = LeftStick.Length() < StickRest ? RightStick : LeftStick;
            var length = stick.Length();
            return length < StickRest ? Vector2.Zero : length > 1 ? stick / length : stick;
        }
    }

    /// <summary>How strongly the game pad vibrates now, from 0 to 1.</summary>
    public float PadShake => Runtime.Current.Interlude == null && Runtime.Current.Clock.RealTime < shakeEnd ? shakeStrength : 0;

    /// <summary>How far the mouse wheel was turned in this frame, in notches, up and right positive.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>The characters typed in this frame, as the keyboard layout and the system's input methods give them.</summary>
    public string Typed { get; private set; } = "";

    public bool AnyWentDown => Keys.AnyWentDown || Pad.AnyWentDown || MouseButtons.AnyWentDown || pointers.Exists(static pointer => pointer.WentDown);

    /// <summary>Whether the player has neither touched nor held anything for a minute, and there was nothing to watch either.</summary>
    public bool IsAbandoned => Runtime.Current.Clock.WallTime > lastUse + 60;

    /// <summary>The device that the player used last; hints show its keys or buttons.</summary>
    public InputDevice LastUsed { get; private set; } = InputDevice.Mouse;

    public bool IsHeld(int pointer) => Find(pointer).IsDown;

    public void Press(Vector2 position, int pointer = Mouse) => news.Add((pointer, PointerStep.Press, position));

    public void MoveTo(Vector2 position, int pointer = Mouse) => news.Add((pointer, PointerStep.Move, position));

    public void Release(Vector2 position, int pointer = Mouse) => news.Add((pointer, PointerStep.Release, position));

    /// <summary>Presses and releases a pointer in one go.</summary>
    public void Tap(Vector2 position, int pointer = Mouse)
    {
        Press(position, pointer);
        Release(position, pointer);
    }

    public void Tap(Key key)
    {
        Keys.Set(key, true);
        Keys.Set(key, false);
    }

    /// <summary>Makes the game pad vibrate; a weaker vibration does not end a stronger one.</summary>
    public void ShakePad(float strength, double seconds)
    {
        if (strength < PadShake)
            return;
        (shakeStrength, shakeEnd) = (strength, Runtime.Current.Clock.RealTime + seconds);
    }

    public void LosePad()
    {
        if (LastUsed != InputDevice.Pad)
            return;
        LastUsed = InputDevice.Keyboard;
        PadLost?.Invoke();
    }

    public void TurnWheel(Vector2 notches) => nextWheel += notches;

    public void Type(string signs) => nextTyped += signs;

    /// <summary>To be called in each frame while there is something that the player may watch without touching anything.</summary>
    public void StayAwake() => lastUse = Runtime.Current.Clock.WallTime;

    internal void BeginFrame()
    {
        if (MouseButtons.BeginFrame())
            LastUsed = InputDevice.Mouse;
        if (Keys.BeginFrame())
            LastUsed = InputDevice.Keyboard;
        if (Pad.BeginFrame() || LeftStick.LengthSquared() > 0.25f || RightStick.LengthSquared() > 0.25f)
            LastUsed = InputDevice.Pad;
        (Wheel, nextWheel) = (nextWheel, Vector2.Zero);
        (Typed, nextTyped) = (nextTyped, "");
        for (var i = 0; i < pointers.Count; i++)
            pointers[i].BeginFrame();
        for (var i = 0; i < news.Count; i++)
        {
            var (id, step, position) = news[i];
            var pointer = Find(id);
            if (id != Mouse)
                LastUsed = InputDevice.Touch;
            else if (step != PointerStep.Move || LastUsed == InputDevice.Mouse || Vector2.Distance(mouseAtRest, position) > Jog)
                (LastUsed, mouseAtRest) = (InputDevice.Mouse, position);
            pointer.Take(step, position);
            if (step == PointerStep.Press && !Primary.IsDown || id == Mouse && !Primary.IsDown && !Primary.WentUp)
                Primary = pointer;
            PointerStepped?.Invoke(pointer, step);
        }
        if (news.Count > 0 || LeftStick.Length() > StickRest || RightStick.Length() > StickRest || Wheel != Vector2.Zero || Typed.Length > 0
            || Keys.AnyIsDown || Pad.AnyIsDown || MouseButtons.AnyIsDown || pointers.Exists(static pointer => pointer.IsDown))
            StayAwake();
        news.Clear();
    }

    private int Pull(Key arrow, Key letter, PadButton cross) => Math.Max(Math.Max(Keys.PlaceOf(arrow), Keys.PlaceOf(letter)), Pad.PlaceOf(cross));

    private Pointer Find(int id)
    {
        foreach (var pointer in pointers)
        {
            if (pointer.Id == id)
                return pointer;
        }
        pointers.Add(new Pointer(id));
        return pointers[^1];
    }
}
