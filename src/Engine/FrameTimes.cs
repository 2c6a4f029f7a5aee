namespace Engine;

/// <summary>The parts of a frame, in the order in which they run.</summary>
public enum FramePart
{
    Input,
    Physics,
    Routines,
    Components,
    Animation,
    Layout,
    Collecting,
    Sprites,
    Card,
}

/// <summary>Measures how long each part of a frame takes. It does nothing until a clock is set.</summary>
public sealed class FrameTimes
{
    private readonly long[] times = new long[Enum.GetValues<FramePart>().Length];
    private long last;

    /// <summary>Returns the current time in any unit, such as that of the machine or the processor time of this thread.</summary>
    public Func<long>? Clock { get; set; }

    public long this[FramePart part] => times[(int)part];

    internal void Begin()
    {
        if (Clock == null)
            return;
        Array.Clear(times);
        last = Clock();
    }

    /// <summary>Counts the time since the last mark for this part.</summary>
    internal void Mark(FramePart part)
    {
        if (Clock == null)
            return;
        var now = Clock();
        times[(int)part] += now - last;
        last = now;
    }
}
