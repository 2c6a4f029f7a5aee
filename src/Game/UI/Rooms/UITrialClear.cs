using Engine.UI;

namespace Game.UI.Rooms;

/// <summary>The choice at the end of a floor of the tower: go on, or leave with what there is.</summary>
public sealed class UITrialClear : UIPlaceButton
{
    public required Button selectNext;
    public required Button selectLeave;

    private Action? onSelectNext;
    private Action? onSelectLeave;

    /// <summary>For the next press only, like the other one.</summary>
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

    /// <summary>There is no floor above.</summary>
    public void ShowLeaveOnly() => selectNext.Entity.SetActive(false);
}
