using Engine.Input;

namespace Engine.UI;

/// <summary>
/// Keys, mouse and game pad buttons that press the element as a finger would: not while something lies over it, and with the same
/// events.
/// </summary>
public sealed class Shortcut : Component
{
    private int held;

    public Key[] Keys { get; init; } = [];

    public PadButton[] Buttons { get; init; } = [];

    public MouseButton[] MouseButtons { get; init; } = [];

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

    /// <param name="input">The devices.</param>
    /// <param name="touches">What takes the presses.</param>
    /// <param name="taken">What others have answered to in this frame: one press does one thing.</param>
    internal void Run(InputDevices input, Touches touches, List<Enum> taken)
    {
        for (var i = 0; i < Keys.Length; i++)
            Follow(touches, Keys[i], input.Keys.WentDown(Keys[i]), input.Keys.WentUp(Keys[i]), taken);
        for (var i = 0; i < Buttons.Length; i++)
            Follow(touches, Buttons[i], input.Pad.WentDown(Buttons[i]), input.Pad.WentUp(Buttons[i]), taken);
        for (var i = 0; i < MouseButtons.Length; i++)
            Follow(touches, MouseButtons[i], input.MouseButtons.WentDown(MouseButtons[i]), input.MouseButtons.WentUp(MouseButtons[i]), taken);
    }

    private void Follow<T>(Touches touches, T key, bool wentDown, bool wentUp, List<Enum> taken)
        where T : struct, Enum
    {
        if (wentDown && held++ == 0 && !taken.Contains(key) && touches.PressKey(Pointer, Entity))
            taken.Add(key);
        if (wentUp && held > 0 && --held == 0)
            touches.ReleaseKey(Pointer);
    }
}
