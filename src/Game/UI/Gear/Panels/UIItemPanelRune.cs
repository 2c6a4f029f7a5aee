namespace Game.UI.Gear.Panels;

/// <summary>The details of a rune, or of an essence, which must be made into a rune first.</summary>
public sealed class UIItemPanelRune : UIItemPanelWearable
{
    public required Entity goFrom;
    public required Entity goEquip;

    public override ItemPanelType PanelType => ItemPanelType.Rune;

    protected override void ShowItem(ItemDataWrapper shown)
    {
        var id = shown.GetId();
        var (isRune, isFree) = (shown.GetRow().ItemType == ItemType.Rune, Data.GetLobby().HasFreeRune(id));
        var isWorn = isRune && shown.IsOwned() && !isFree;
        btnEquip.Entity.SetActive(isRune && isFree);
        goEquip.SetActive(isWorn);
        goFrom.SetActive(!isWorn);
        OnEquip = () => Page?.EnterRuneSelectMode(id);
    }
}
