using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button of a save point.</summary>
public sealed class UISave : UIPlaceButton
{
    public required Button selectSave;

    private Action? onSelect;

    /// <summary>The action for the next press of the button. Each press removes it, so that a second press does nothing.</summary>
    public Action? OnSelectSave
    {
        set => onSelect = value;
    }

    protected override void Init()
    {
        base.Init();
        selectSave.Clicked += () => Once.Call(ref onSelect);
    }
}
