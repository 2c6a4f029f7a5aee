using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button above a station that heals the hero.</summary>
public sealed class UIHealth : UIPlaceButton
{
    public required Button selectHealth;

    private Action? onSelect;

    /// <summary>The action for the next press of the button. Each press removes it, so that a second press does nothing.</summary>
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
