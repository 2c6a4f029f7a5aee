using Engine.Tweens;
using Game.UI.Gear.Inventory;
using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Slots;

/// <summary>The rune set into a piece of armour, beside a picture of the piece.</summary>
public sealed class UIRuneItemSlot : UIObject
{
    public EquipCategory slot;
    public required UIInventoryItem item;
    public required Entity emptySlot;
    public required Entity equipEffect;
    public required UIIcon equipIcon;

    protected override void Init()
    {
        base.Init();
        equipEffect.SetActive(false);
        equipIcon.Close();
    }

    public void SetUp()
    {
        equipEffect.SetActive(false);
        var lobby = DataBase.Current.GetLobby();
        var rune = lobby.GetEquipment().GetRune(slot);
        emptySlot.SetActive(rune == 0);
        if (rune == 0)
        {
            item.Close();
        }
        else
        {
            item.Open();
            item.SetUp(rune, disable: false);
            item.HideMarkers();
            item.OnSelect = OnSelectRune;
        }
        var worn = lobby.GetEquipment().GetEquipped(slot);
        if (worn < 1)
        {
            equipIcon.Close();
            return;
        }
        equipIcon.Open();
        equipIcon.SetUp(lobby.GetInventory().FindItemByUid(worn).GetRow().Icon);
    }

    public void PlayEquipEffect()
    {
        equipEffect.Restart();
        Tween.PunchScale(Transform, new(0.18f, 0.18f, 0), 0.4f, vibrations: 3).Unscaled();
    }

    private void OnSelectRune(long uid, int id) =>
        this.GetUIManager()?.FindPage<UIPageLobbyEquipNew>()?.ItemInfoBottom.ShowPanel(ItemPanelType.Rune)?.SetUpById(id);
}
