using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The button of a save point.</summary>
public sealed class UISave : UIPlaceButton
{
    public required Button selectSave;

    private Action? onSelect;

    /// <summary>What the next press does. Later presses do nothing until this is set again.</summary>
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
