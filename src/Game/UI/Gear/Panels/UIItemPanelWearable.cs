using Engine.UI;

namespace Game.UI.Gear.Panels;

/// <summary>The details of a thing that the hero can wear, with buttons to put it on and to compare it with the worn one.</summary>
public abstract class UIItemPanelWearable : UIItemPanel
{
    public required Button btnEquip;

    /// <summary>Runs when the player presses the button to put the thing on.</summary>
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
