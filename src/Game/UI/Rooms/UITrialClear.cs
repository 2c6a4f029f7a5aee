using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The choice at the end of a floor of the tower: go on, or leave with the loot.</summary>
public sealed class UITrialClear : UIPlaceButton
{
    public required Button selectNext;
    public required Button selectLeave;

    private Action? onSelectNext;
    private Action? onSelectLeave;

    /// <summary>What the next press on the button does. Later presses do nothing until this is set again.</summary>
    public Action? OnSelectNext
    {
        set => onSelectNext = value;
    }

    public Action? OnSelectLeave
    {
        set => onSelectLeave = value;
    }

    protected override void Init()
    {
        base.Init();
        selectNext.Clicked += () => Once.Call(ref onSelectNext);
        selectLeave.Clicked += () => Once.Call(ref onSelectLeave);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        selectNext.Entity.SetActive(true);
    }

    /// <summary>Hides the way on, for the highest floor of the tower.</summary>
    public void ShowLeaveOnly() => selectNext.Entity.SetActive(false);
}
