using Game.UI.Gear.Inventory;

namespace Game.UI.Gear.Companions;

/// <summary>The player's companions, one of which can be chosen for a new star.</summary>
public sealed class UIInventoryGridMovingWeaponUpgrade : UIInventoryGrid
{
    public override InventoryTabType TabType => InventoryTabType.MovingWeapon;

    public override void SetUp()
    {
        base.SetUp();
        foreach (var row in Data.Tables.GetRows<RowWeaponNew>().Where(row => row.Category == WeaponCategory.Moving).OrderByDescending(row => row.GetSortOrder()))
        {
            if (Data.GetLobby().GetInventory().FindItem(row.Id) is var item && item.IsValid())
                AddOwned(item.GetUid()).levelUpRedDot.SetActive(item.CanStarUp());   // this list is about stars, so levels get no mark
        }
        ScrollToChosen();
    }

    protected override void OnSelectItem(long uid, int id)
    {
        if (uid > 0)
            Entity.GetInParents<UIPopupMovingWeaponUpgrade>()?.SelectWeapon(uid);
    }
}
