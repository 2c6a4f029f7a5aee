/*
 * Lets the player edit one string and shows it in a Text among the children. Interface.Writing
 * holds the field being written on, so one at a time gets the keys. Act claims that place, OnFrame
 * puts typed and erased letters through Value, and Leave gives the place back. The setter of Value
 * redraws the words and raises Changed.
 */
using Engine.Input;

namespace Engine.UI;

/// <summary>A line on which the player can write. A press begins writing; Enter, Escape or a press elsewhere ends it.</summary>
public class TextField : Control
{
    private const float CaretSeconds = 0.5f;

    private string value = "";
    private Text? text;
    private Repeater<bool> erasing;

    public event Action<string>? Changed;

    public int MostLetters { get; set; } = 200;

    public string Value
    {
        get => value;
        set
        {
            value = value.Length > MostLetters ? value[..MostLetters] : value;
            // Typing at the limit ends here, because the cut value equals the old one, and raises
            // no event.
            if (this.value == value)
                return;
            this.value = value;
            Show(hasCaret: IsBeingWritten);
            Changed?.Invoke(value);
        }
    }

    public bool IsBeingWritten => EntityOrNull != null && Runtime.Current.Interface.Writing == this;

    protected internal override FrameGroup FrameGroup => FrameGroup.Views;

    private protected override void Act()
    {
        Runtime.Current.Interface.Writing = this;
        ShowState();
    }

    /// <summary>Ends writing and keeps the text.</summary>
    public void Leave()
    {
        if (!IsBeingWritten)
            return;
        Runtime.Current.Interface.Writing = null;
        Show(hasCaret: false);
        ShowState();
    }

    protected internal override void OnFrame(float frameTime)
    {
        if (!IsBeingWritten)
            return;
        var (input, clock) = (Runtime.Current.Input, Runtime.Current.Clock);
        if (input.Typed.Length > 0)
            Value += input.Typed;
        // An emoji takes two chars in UTF-16; both go at once, so that no half of a pair stays
        // behind.
        if (erasing.Counts(input.Keys.IsDown(Key.Backspace) || input.Keys.WentDown(Key.Backspace), clock.RealFrameTime) && value.Length > 0)
            Value = value[..^(char.IsLowSurrogate(value[^1]) && value.Length > 1 ? 2 : 1)];
        // Visible in the first half of each second: at 3.7 the remainder is 0.7, so the caret is
        // hidden.
        Show(hasCaret: clock.RealTime % (2 * CaretSeconds) < CaretSeconds);
        if (input.Keys.WentDown(Key.Enter) || input.Keys.WentDown(Key.Escape) || (input.Primary.WentDown && !Entity.Get<Element>()!.ScreenBox.Contains(input.Primary.Position)))
            Leave();
    }

    protected internal override void OnDisabled()
    {
        // Without this, Interface.Writing would still point to the disabled field.
        Leave();
        base.OnDisabled();
    }

    private protected override void ShowState()
    {
        if (EntityOrNull?.Get<Image>() is not { Sprite.Name: var name } image)
            return;
        const string Active = "-active";
        // The ending comes off first, so that repeated calls do not append it twice.
        var plain = name.EndsWith(Active, StringComparison.Ordinal) ? name[..^Active.Length] : name;
        image.SetSprite(IsBeingWritten && Runtime.Current.Sprites.Has(plain + Active) ? plain + Active : plain);
    }

    // Shows the end of a text that is too long, because the player writes there.
    private void Show(bool hasCaret)
    {
        if (EntityOrNull == null || (text ??= Entity.GetInChildren<Text>()) is not { } shown)
            return;
        shown.IsPlain = true;
        var (content, start) = (hasCaret ? value + "|" : value, 0);
        // Drops letters from the front until the rest fits. It stops at value.Length, so the caret
        // itself stays.
        while (start < value.Length && shown.Element.Width > 0 && shown.WidthOf(content[start..]) > shown.Element.Width)
            start++;
        shown.Content = content[start..];
    }
}
