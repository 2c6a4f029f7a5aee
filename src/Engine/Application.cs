namespace Engine;

/// <summary>The program as the player's system sees it: whether somebody plays it now, and its end.</summary>
public sealed class Application
{
    /// <summary>The player has turned to another window (false) or come back (true).</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>Raised once, just before the program ends. There is time to write files, not for a frame.</summary>
    public event Action? Quitting;

    public bool HasFocus { get; private set; } = true;

    public bool IsQuitting { get; private set; }

    /// <summary>Set by <see cref="Quit"/>; the host ends the program after this frame.</summary>
    public bool WantsToQuit { get; private set; }

    public void Quit() => WantsToQuit = true;

    /// <summary>Called by the host.</summary>
    public void SetFocus(bool hasFocus)
    {
        if (HasFocus == hasFocus)
            return;
        HasFocus = hasFocus;
        FocusChanged?.Invoke(hasFocus);
    }

    /// <summary>Called by the host when the program ends, however that came about.</summary>
    public void End()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Quitting?.Invoke();
    }
}
