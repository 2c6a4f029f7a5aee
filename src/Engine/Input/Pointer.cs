using System.Numerics;

namespace Engine.Input;

public enum PointerStep
{
    Move,
    Press,
    Release,
}

/// <summary>A finger or the mouse.</summary>
public sealed class Pointer(int id)
{
    public int Id { get; } = id;

    /// <summary>The position in the units of <see cref="Screen"/>, from its lower left corner.</summary>
    public Vector2 Position { get; private set; }

    public bool IsDown { get; private set; }

    public bool WentDown { get; private set; }

    public bool WentUp { get; private set; }

    /// <summary>
    /// Whether the last press is not for the world: it belongs to the interface, or is the second half of a double click that has closed a view.
    /// What lay there may be gone in the same frame: a tap on a touchpad can be that short.
    /// </summary>
    public bool IsTaken { get; internal set; }

    internal void BeginFrame() => WentDown = WentUp = false;

    internal void Take(PointerStep step, Vector2 position)
    {
        Position = position;
        if (step == PointerStep.Press)
            IsDown = WentDown = true;
        else if (step == PointerStep.Release)
            (IsDown, WentUp) = (false, true);
    }
}
