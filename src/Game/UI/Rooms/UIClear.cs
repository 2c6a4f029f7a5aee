using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button that ends the dungeon.</summary>
public sealed class UIClear : UIPlaceButton
{
    public required Button selectClear;

    private Action? onSelect;

    /// <summary>What the next press does. Later presses do nothing until this is set again.</summary>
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
