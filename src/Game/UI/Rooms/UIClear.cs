using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button that ends the dungeon.</summary>
public sealed class UIClear : UIPlaceButton
{
    public required Button selectClear;

    private Action? onSelect;

    /// <summary>The action for the next press of the button. Each press removes it, so that a second press does nothing.</summary>
    public Action? OnSelectClear
    {
        set => onSelect = value;
    }

    protected override void Init()
    {
        base.Init();
        selectClear.Clicked += () => Once.Call(ref onSelect);
    }
}
