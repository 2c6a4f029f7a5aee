using Engine.UI;
using Game.UI.Gear;
using Game.UI.Items;
using Game.UI.Weapons.Companions;

namespace Game.UI.Ranking;

/// <summary>A slot in the profile of a rival in the ranking race. A tap shows the details of the rival's thing.</summary>
public sealed class UIOtherPlayerSlot : UIObject
{
    public SlotType slotType;
    public required UIItem item;
    public required Button button;

    private int itemId;
    private int level;
    private int star;

    public enum SlotType
    {
        Weapon = 0,
        Equipment = 1,
        Relic = 2,
    }

    protected override void Init()
    {
        button.Clicked += OnClicked;
        item.SetButtonEnabled(false);   // a tap on the picture would show the level of the player's own thing, not that of the rival's
    }

    /// <summary>Shows a thing that the rival wears, or closes if the slot is empty.</summary>
    public void SetUp(int id, int itsLevel, int itsStar)
    {
        (itemId, level, star) = (id, itsLevel, itsStar);
        Entity.SetActive(id > 0);
        if (id > 0)
            item.SetUp(id, level, 1, able: true);
    }

    private void OnClicked()
    {
        var views = this.GetUIManager();
        switch (slotType)
        {
            case SlotType.Weapon when views.FindPopup<UIPopupMovingWeapon>() is { } popup:
                popup.Open();
                popup.SetUpByIdLevelAndStar(itemId, level, star);
                break;
            case SlotType.Equipment when views.FindPopup<UIPopupEquipment>() is { } popup:
                popup.Open();
                popup.SetUpByIdAndLevel(itemId, level);
                break;
            case SlotType.Relic when views.FindPopup<UIPopupRelicNew>() is { } popup:
                popup.Open();
                popup.SetUpItem(itemId, level);
                popup.HideLevelUp();
                break;
        }
    }
}
