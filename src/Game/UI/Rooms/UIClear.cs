using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button that ends the dungeon.</summary>
public sealed class UIClear : UIPlaceButton
{
    public required Button selectClear;

    private Action? onSelect;

    /// <summary>Called by the next press only.</summary>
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
