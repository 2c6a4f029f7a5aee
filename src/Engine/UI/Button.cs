using Engine.Drawing;

namespace Engine.UI;

/// <summary>
/// Does something when clicked. Its sprite changes to the one with <c>-pressed</c> or <c>-disabled</c> at the end of its
/// name, where there is one.
/// </summary>
public class Button : Control
{
    private Sprite? plain;

    public event Action? Clicked;

    /// <summary>For what acts as soon as it is touched, and for what is held.</summary>
    public event Action? WentDown;

    public event Action? WentUp;

    public void ClearClicked() => Clicked = null;

    public override void Click()
    {
        if (IsLive && IsInteractable)
            Clicked?.Invoke();
    }

    private protected override void PressedDown(in PointerEvent pointer) => WentDown?.Invoke();

    private protected override void Released(in PointerEvent pointer) => WentUp?.Invoke();

    private protected override void ShowState()
    {
        if (EntityOrNull?.Get<Image>() is not { Sprite: { } shown } image)
            return;
        var ending = !IsInteractable ? "-disabled" : IsPressed ? "-pressed" : null;
        if (plain == null || !shown.Name.StartsWith(plain.Name, StringComparison.Ordinal))
            plain = shown;
        var sprites = Runtime.Current.Sprites;
        image.Sprite = ending != null && sprites.Has(plain.Name + ending) ? sprites.Find(plain.Name + ending) : plain;
    }
}
