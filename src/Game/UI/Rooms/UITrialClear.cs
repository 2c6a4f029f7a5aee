using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The choice at the end of a floor of the tower: go on, or leave with the loot.</summary>
public sealed class UITrialClear : UIPlaceButton
{
    public required Button selectNext;
    public required Button selectLeave;

    private Action? onSelectNext;
    private Action? onSelectLeave;

    /// <summary>The action for the next press of the button. Each press removes it, so that a second press does nothing.</summary>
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

    /// <summary>Hides the button for going on, because there is nothing above the highest floor of the tower.</summary>
    public void ShowLeaveOnly() => selectNext.Entity.SetActive(false);
}
