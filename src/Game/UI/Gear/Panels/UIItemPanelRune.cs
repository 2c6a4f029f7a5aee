namespace Game.UI.Gear.Panels;

/// <summary>The details of a rune, or of an essence, which must be made into a rune first.</summary>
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
