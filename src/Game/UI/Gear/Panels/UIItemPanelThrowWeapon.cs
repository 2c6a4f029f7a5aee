namespace Game.UI.Gear.Panels;

/// <summary>A grenade: its words say it all.</summary>
public sealed class UIItemPanelThrowWeapon : UIItemPanel
{
    public override ItemPanelType PanelType => ItemPanelType.ThrowWeapon;

    protected override void ShowItem(ItemDataWrapper shown) { }
}
