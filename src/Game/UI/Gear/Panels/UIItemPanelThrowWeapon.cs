namespace Game.UI.Gear.Panels;

/// <summary>The details of a grenade, which are only a text.</summary>
public sealed class UIItemPanelThrowWeapon : UIItemPanel
{
    public override ItemPanelType PanelType => ItemPanelType.ThrowWeapon;

    protected override void ShowItem(ItemDataWrapper shown) { }
}
