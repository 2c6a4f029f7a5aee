using Engine.Tweens;
using Game.UI.Gear.Inventory;
using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Slots;

/// <summary>A place on the hero for a piece of armour or the companion, with the rune set into it.</summary>
public sealed class UIEquipItemSlot : UIObject
{
    public EquipCategory slot;
    public required UIInventoryItem item;
    public required Entity emptySlot;
    public required Entity equipEffect;
    public required UIIcon runeIcon;

    protected override void Init()
    {
        base.Init();
        equipEffect.SetActive(false);
        runeIcon.Close();
    }

    public void SetUp()
    {
        equipEffect.SetActive(false);
        var equipment = DataBase.Current.GetLobby().GetEquipment();
        var uid = equipment.GetEquipped(slot);
        emptySlot.SetActive(uid == 0);
        if (uid == 0)
        {
            item.Close();
        }
        else
        {
            item.Open();
            item.SetUp(uid);
            item.HideMarkers();
            item.HideGauge();
            item.OnSelect = OnSelectItem;
        }
        var rune = equipment.GetRune(slot);
        if (rune < 1)
        {
            runeIcon.Close();
            return;
        }
        runeIcon.Open();
        runeIcon.SetUp(ItemQueries.FindItem(DataBase.Current.Tables, rune).Icon);
    }

    public void PlayEquipEffect()
    {
        equipEffect.Restart();
        Tween.PunchScale(Transform, new(0.18f, 0.18f, 0), 0.4f, vibrations: 3).Unscaled();
    }

    private void OnSelectItem(long uid, int id)
    {
        var type = slot == EquipCategory.MovingWeapon ? ItemPanelType.MovingWeapon : ItemPanelType.Equip;
        this.GetUIManager()?.FindPage<UIPageLobbyEquipNew>()?.ItemInfoBottom.ShowPanel(type)?.SetUpByUid(uid);
    }
}
