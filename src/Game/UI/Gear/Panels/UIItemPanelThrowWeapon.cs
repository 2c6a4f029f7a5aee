namespace Game.UI.Gear.Panels;

/// <summary>The details of a grenade. They consist only of a description.</summary>
public sealed class UIItemPanelThrowWeapon : UIItemPanel
{
    public override ItemPanelType PanelType => ItemPanelType.ThrowWeapon;

    protected override void ShowItem(ItemDataWrapper shown) { }
}
