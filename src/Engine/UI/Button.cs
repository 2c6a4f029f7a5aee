using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>
/// Does something when it is clicked. While it is pressed or disabled it shows the sprite whose name ends in <c>-pressed</c> or
/// <c>-disabled</c>, if there is one.
/// </summary>
public class Button : Control
{
    private Sprite? plain;
    private Vector3 scaleBefore;
    private bool isSqueezed;

    /// <summary>Whether the button looks disabled although it can be pressed, because a press tells the player what is missing.</summary>
    public bool LooksDisabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ShowState();
        }
    }

    public event Action? Clicked;

    /// <summary>Raised as soon as the button is pressed, for actions that must not wait for the release, or that go on as long as it is held.</summary>
    public event Action? WentDown;

    public bool IsHeard => Clicked != null || WentDown != null;

    /// <summary>Gives the button another sprite for its normal state, and those that belong to it for the others.</summary>
    public void SetFace(string sprite)
    {
        if (plain?.Name == sprite)
            return;
        Entity.Get<Image>()?.Sprite = plain = Runtime.Current.Sprites.Find(sprite);
        ShowState();
    }

    private protected override void Act()
    {
        if (IsHeard)
            Clicked?.Invoke();
        else
            Runtime.Current.Interface.TellUnheard();
    }

    private protected override void PressedDown(in PointerEvent pointer) => WentDown?.Invoke();

    private protected override void ShowState()
    {
        Squeeze();
        if (EntityOrNull?.Get<Image>() is not { Sprite: { } shown } image)
            return;
        var ending = !IsInteractable || LooksDisabled ? "-disabled" : IsPressed ? "-pressed" : null;
        if (plain == null || !shown.Name.StartsWith(plain.Name, StringComparison.Ordinal))
            plain = shown;
        var sprites = Runtime.Current.Sprites;
        image.Sprite = ending != null && sprites.Has(plain.Name + ending) ? sprites.Find(plain.Name + ending) : plain;
    }

    // Makes a small button without a pressed sprite a little smaller while it is pressed.
    private void Squeeze()
    {
        const float Squeezed = 0.93f;
        const float Small = 260;
        if (EntityOrNull?.Get<Element>() is not { } element)
            return;
        if (IsPressed && !isSqueezed && element.Width < Small && element.Height < Small && !HasPressedSprite())
        {
            (isSqueezed, scaleBefore) = (true, Transform.LocalScale);
            Transform.LocalScale = scaleBefore * Squeezed;
        }
        else if (!IsPressed && isSqueezed)
        {
            isSqueezed = false;
            if (Transform.LocalScale == scaleBefore * Squeezed)   // with any other scale, something else has animated it since, and it is left alone
                Transform.LocalScale = scaleBefore;
        }
    }

    private bool HasPressedSprite() =>
        Entity.Get<Image>()?.Sprite is { } shown && Runtime.Current.Sprites.Has((plain ?? shown).Name + "-pressed");
}
