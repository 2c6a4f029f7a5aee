namespace Engine.Input;

/// <summary>Repeats a value that is held, like a key: at once, after a moment, and then quickly.</summary>
internal struct Repeater<T>
    where T : struct
{
    private const float FirstWait = 0.4f;
    private const float NextWait = 0.1f;

    private T held;
    private float waitLeft;

    /// <summary>Whether the held value takes effect in this frame, like a key that repeats. The default value means that nothing is held.</summary>
    public bool Counts(T value, float seconds)
    {
        var isSame = EqualityComparer<T>.Default.Equals(value, held);
        held = value;
        if (EqualityComparer<T>.Default.Equals(value, default))
            return false;
        waitLeft = isSame ? waitLeft - seconds : FirstWait;
        if (isSame && waitLeft > 0)
            return false;
        if (isSame)
            waitLeft = MathF.Max(0, waitLeft + NextWait);   // from when this one was due, as frames come a little later
        return true;
    }
}
