using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button that leads to the next stage.</summary>
public sealed class UINext : UIPlaceButton
{
    public required Button selectNext;

    private Action? onSelect;

    /// <summary>What the next press does. Later presses do nothing until this is set again.</summary>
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
