using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Slots;

/// <summary>The hero's slot for a piece of armour or the companion. It also shows the rune that is set into the piece.</summary>
public sealed class UIEquipItemSlot : UIGearSlot
{
    public EquipCategory slot;
    public required Entity rune;
    public required UIIcon runeIcon;

    protected override void Init()
    {
        base.Init();
        item.OnSelect += OnSelectItem;
    }

    public void SetUp()
    {
        var equipment = DataBase.Current.GetLobby().GetEquipment();
        var uid = equipment.GetEquipped(slot);
        ShowCell(uid != 0);
        if (uid != 0)
        {
            item.SetUp(uid);
            item.HideMarkers();
            item.HideGauge();
        }
        var runeId = equipment.GetRune(slot);
        rune.SetActive(runeId > 0);
        runeIcon.SetUp(DataBase.Current.Tables.FindItem(runeId).Icon);
    }

    private void OnSelectItem(long uid, int id) =>
        OpenInfo(slot == EquipCategory.MovingWeapon ? ItemPanelType.MovingWeapon : ItemPanelType.Equip)?.SetUpByUid(uid);
}
