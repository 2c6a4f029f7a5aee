using Game.UI.Gear.Inventory;

namespace Game.UI.Gear.Companions;

/// <summary>The list of the player's companions, from which one is chosen to get a new star.</summary>
public sealed class UIInventoryGridMovingWeaponUpgrade : UIInventoryGrid
{
    public override InventoryTabType TabType => InventoryTabType.MovingWeapon;

    public override void SetUp()
    {
        base.SetUp();
        var worn = Data.GetLobby().GetEquipment().GetCompanion().GetId();
        foreach (var row in Data.Tables.GetRows<RowWeaponNew>().Where(row => row.Category == WeaponCategory.Moving).OrderByDescending(row => row.GetSortOrder()))
        {
            if (Data.GetLobby().GetInventory().FindItem(row.Id) is var item && !item.IsValid())
                continue;
            var cell = AddOwned(item.GetUid());
            cell.better.SetActive(false);
            cell.levelUpRedDot.SetActive(row.Id == worn && item.CanStarUp());   // this list is only about stars; all companions share the plans, and the worn one needs them most
        }
        ScrollToChosen();
    }

    protected override void OnSelectItem(long uid, int id)
    {
        if (uid > 0)
            Entity.GetInParents<UIPopupMovingWeaponUpgrade>()?.SelectWeapon(uid);
    }
}
