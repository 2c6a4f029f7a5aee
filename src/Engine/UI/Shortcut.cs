using Engine.Input;

namespace Engine.UI;

/// <summary>
/// Keys, mouse buttons and game pad buttons that press an element as a finger would: with the same events, and only while nothing covers it. For a press that costs
/// something they have to be held for a moment.
/// </summary>
public sealed class Shortcut : Component
{
    private const float HoldSec = 0.5f;

    private int held;   // one bit for each key and button that is down

    public Key[] Keys { get; init; } = [];

    public PadButton[] Buttons { get; init; } = [];

    public MouseButton[] MouseButtons { get; init; } = [];

    /// <summary>The id of the pointer that presses for this shortcut. Mouse and fingers have other ids.</summary>
    internal int Pointer { get; set; }

    /// <summary>How much of the time has passed for which a costly control has to be held, from 0 to 1.</summary>
    internal float Held { get; private set; }

    /// <summary>Whether nothing covered the element when the signs of keys and buttons were last drawn.</summary>
    internal bool IsReachable { get; set; }

    internal bool IsChecked { get; set; }

    protected internal override void OnEnabled()
    {
        (held, Held, IsChecked) = (0, 0, false);
        Runtime.Current.Interface.Add(this);
    }

    protected internal override void OnDisabled() => Runtime.Current.Interface.Remove(this);

    /// <param name="input">the input devices</param>
    /// <param name="touches">handles the presses</param>
    /// <param name="taken">keys and buttons to which other shortcuts have reacted in this frame, so that one press does only one thing</param>
    /// <param name="seconds">the time since the last call</param>
    internal void Run(InputDevices input, Touches touches, List<Enum> taken, float seconds)
    {
        if (Held > 0)
            Hold(touches, seconds);
        var mark = 1;
        for (var i = 0; i < Keys.Length; i++, mark <<= 1)
            Follow(touches, Keys[i], input.Keys, mark, taken);
        for (var i = 0; i < Buttons.Length; i++, mark <<= 1)
            Follow(touches, Buttons[i], input.Pad, mark, taken);
        for (var i = 0; i < MouseButtons.Length; i++, mark <<= 1)
            Follow(touches, MouseButtons[i], input.MouseButtons, mark, taken);
    }

    private void Follow<T>(Touches touches, T key, Buttons<T> buttons, int mark, List<Enum> taken)
        where T : struct, Enum
    {
        if (buttons.WentUp(key))
            LetGo(touches, mark);   // also when the key is down again, after a release and a press in the same slow frame
        if (buttons.WentDown(key))
        {
            if (!taken.Contains(key) && Press(touches))
                taken.Add(key);
            held |= mark;
        }
        if (!buttons.IsDown(key))
            LetGo(touches, mark);
    }

    private bool Press(Touches touches)
    {
        if (Entity.Get<Control>() is not { IsCostly: true })
            return touches.PressKey(Pointer, Entity);
        Held = touches.IsFree(Entity) ? float.Epsilon : 0;
        return Held > 0;
    }

    private void Hold(Touches touches, float seconds)
    {
        Held += MathF.Min(seconds, (float)Clock.LongestFrame) / HoldSec;   // a frame that takes long may hide that the key was let go
        if (Held < 1)
            return;
        Held = 0;
        touches.PressKey(Pointer, Entity);
        touches.ReleaseKey(Pointer);
    }

    private void LetGo(Touches touches, int mark)
    {
        if (held == mark)
        {
            touches.ReleaseKey(Pointer);
            if (Held > 0)
                Runtime.Current.Interface.TellLetGoEarly();
            Held = 0;
        }
        held &= ~mark;
    }
}
