/*
 * Draws the rune set into one category of equipment and the icon of the piece worn there, both
 * read from the lobby at each SetUp. A tap on the rune opens the rune panel.
 */
using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Slots;

/// <summary>The slot for the rune in a piece of armour, beside a picture of the piece.</summary>
public sealed class UIRuneItemSlot : UIGearSlot
{
    public EquipCategory slot;
    public required Entity equip;
    public required UIIcon equipIcon;

    protected override void Init()
    {
        base.Init();
        item.OnSelect += OnSelectRune;
    }

    public void SetUp()
    {
        var lobby = DataBase.Current.GetLobby();
        var rune = lobby.GetEquipment().GetRune(slot);
        ShowCell(rune != 0);
        if (rune != 0)
        {
            // This overload sets the id, the icon and the grade but no uid, which is why
            // OnSelectRune goes by the id.
            item.SetUp(rune, disable: false);
            item.HideMarkers();
        }
        var worn = lobby.GetEquipment().GetEquipped(slot);
        equip.SetActive(worn > 0);
        equipIcon.SetUp(lobby.GetInventory().FindItemByUid(worn).GetRow().Icon);
    }

    private void OnSelectRune(long uid, int id) => OpenInfo(ItemPanelType.Rune)?.SetUpById(id);
}
