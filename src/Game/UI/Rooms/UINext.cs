using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button that leads to the next stage.</summary>
public sealed class UINext : UIPlaceButton
{
    public required Button selectNext;

    private Action? onSelect;

    /// <summary>The action for the next press of the button. Each press removes it, so that a second press does nothing.</summary>
    public Action? OnSelectNext
    {
        set => onSelect = value;
    }

    protected override void Init()
    {
        base.Init();
        selectNext.Clicked += () => Once.Call(ref onSelect);
    }
}
