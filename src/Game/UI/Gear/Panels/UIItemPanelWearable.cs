using Engine.UI;

namespace Game.UI.Gear.Panels;

/// <summary>A thing that the hero can put on, and compare with what he wears.</summary>
public abstract class UIItemPanelWearable : UIItemPanel
{
    public required Button btnEquip;

    /// <summary>What the buttons do with the thing that is shown.</summary>
    protected Action? OnEquip { get; set; }

    protected Action? OnDiff { get; set; }

    protected override void Init()
    {
        base.Init();
        btnEquip.Clicked += OnClickEquip;
        btnDiff?.Clicked += OnClickDiff;
    }

    public override void Refresh()
    {
        btnEquip.Entity.SetActive(false);
        btnDiff?.Entity.SetActive(false);
    }

    private void OnClickEquip()
    {
        OnEquip?.Invoke();
        Page?.CloseInfo();
    }

    private void OnClickDiff() => OnDiff?.Invoke();
}
