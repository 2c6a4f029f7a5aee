namespace Game.UI.Gear.Panels;

/// <summary>A rune, or an essence, which has to become one first.</summary>
public sealed class UIItemPanelRune : UIItemPanelWearable
{
    public override ItemPanelType PanelType => ItemPanelType.Rune;

    protected override void ShowItem(ItemDataWrapper shown)
    {
        var id = shown.GetId();
        btnEquip.Entity.SetActive(shown.GetRow().ItemType == ItemType.Rune && Data.GetLobby().HasFreeRune(id));
        OnEquip = () => Page?.EnterRuneSelectMode(id);
    }
}
