using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button of a health station.</summary>
public sealed class UIHealth : UIPlaceButton
{
    public required Button selectHealth;

    private Action? onSelect;

    /// <summary>What the next press does. Later presses do nothing until this is set again.</summary>
    public Action? OnSelectHealth
    {
        set => onSelect = value;
    }

    protected override void Init()
    {
        base.Init();
        selectHealth.Clicked += () => Once.Call(ref onSelect);
    }
}
