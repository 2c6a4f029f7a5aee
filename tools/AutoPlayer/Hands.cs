using System.Numerics;
using Engine.Input;

namespace AutoPlayer;

/// <summary>The hands of the computer player: four keys to walk, and a finger that taps and drags.</summary>
internal sealed class Hands(Runtime runtime)
{
    private const double TapSeconds = 0.1;
    private const double DragSeconds = 0.5;
    private const double RestSeconds = 0.4;
    private const double DashSeconds = 0.09;
    private const float Slant = 0.38f;   // a direction that is at least this much sideways needs two keys

    private static readonly (Key Key, Vector2 Way)[] keys =
        [(Key.W, Vector2.UnitY), (Key.S, -Vector2.UnitY), (Key.A, -Vector2.UnitX), (Key.D, Vector2.UnitX)];

    private readonly Dictionary<Key, double> heldKeys = [];   // the keys that are held, with the time at which each is released
    private Vector2? pressed;
    private Vector2 pull;   // the way from the press to the release
    private double nextAt;
    private double dashedAt = double.MinValue;
    private Vector2 heading;

    /// <summary>Whether the player has just tapped and waits for the result.</summary>
    public bool IsBusy => runtime.Clock.RealTime < nextAt;

    public void Move()
    {
        foreach (var (key, until) in heldKeys)
        {
            if (runtime.Clock.RealTime < until)
                continue;
            runtime.Input.Keys.Set(key, false);
            heldKeys.Remove(key);
        }
        if (pressed is { } held && pull != Vector2.Zero)
            runtime.Input.MoveTo(held + (pull * (float)Math.Clamp(1 - ((nextAt - runtime.Clock.RealTime) / DragSeconds), 0, 1)));
        if (pressed is not { } place || IsBusy)
            return;
        runtime.Input.Release(place + pull);
        pressed = null;
        nextAt = runtime.Clock.RealTime + RestSeconds;
    }

    /// <summary>Presses a key for a moment. Keys that are already held stay down.</summary>
    public void Press(Key key)
    {
        if (heldKeys.TryAdd(key, runtime.Clock.RealTime + TapSeconds))
            runtime.Input.Keys.Set(key, true);
    }

    /// <summary>Dashes, and does not steer elsewhere as long as that would turn the dash.</summary>
    public void Dash()
    {
        Press(Key.Space);
        dashedAt = runtime.Clock.RealTime;
    }

    public void Tap(Vector2 place) => Press(place, Vector2.Zero, TapSeconds);

    public void Drag(Vector2 place, Vector2 way) => Press(place, way, DragSeconds);

    public void Walk(Vector2 way)
    {
        if (way != Vector2.Zero && runtime.Clock.RealTime - dashedAt is not (> 0 and < DashSeconds))
            heading = Vector2.Normalize(way);
        if (way != Vector2.Zero)
            way = heading;
        foreach (var (key, direction) in keys)
            runtime.Input.Keys.Set(key, Vector2.Dot(way, direction) > Slant);
    }

    public void LetGo() => Walk(Vector2.Zero);

    private void Press(Vector2 place, Vector2 way, double seconds)
    {
        LetGo();
        runtime.Input.Press(place);
        (pressed, pull) = (place, way);
        nextAt = runtime.Clock.RealTime + seconds;
    }
}
