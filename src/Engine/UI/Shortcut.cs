using Engine.Input;

namespace Engine.UI;

/// <summary>
/// Keys and game pad buttons that press the element as a finger would: not while something lies over it, and with the same
/// events.
/// </summary>
public sealed class Shortcut : Component
{
    private int held;

    public Key[] Keys { get; init; } = [];

    public PadButton[] Buttons { get; init; } = [];

    /// <summary>The id of its presses, beside those of mouse and fingers.</summary>
    internal int Pointer { get; set; }

    /// <summary>Whether it was free when the signs were last drawn.</summary>
    internal bool IsReachable { get; set; }

    internal bool IsChecked { get; set; }

    protected internal override void OnEnabled()
    {
        (held, IsChecked) = (0, false);
        Runtime.Current.Interface.Add(this);
    }

    protected internal override void OnDisabled() => Runtime.Current.Interface.Remove(this);

    internal void Run(InputDevices input, Touches touches)
    {
        for (var i = 0; i < Keys.Length; i++)
            Follow(touches, input.Keys.WentDown(Keys[i]), input.Keys.WentUp(Keys[i]));
        for (var i = 0; i < Buttons.Length; i++)
            Follow(touches, input.Pad.WentDown(Buttons[i]), input.Pad.WentUp(Buttons[i]));
    }

    private void Follow(Touches touches, bool wentDown, bool wentUp)
    {
        if (wentDown && held++ == 0)
            touches.PressKey(Pointer, Entity);
        if (wentUp && held > 0 && --held == 0)
            touches.ReleaseKey(Pointer);
    }
}
