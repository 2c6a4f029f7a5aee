using Game.UI.Items;

namespace Game.UI.Rooms;

/// <summary>Shows an item on a card: weapons with their values, other things as a simple cell.</summary>
internal static class ItemCard
{
    public static bool IsWeapon(in RowItem row) => row.ItemType is ItemType.MovingWeapon or ItemType.FixedWeapon or ItemType.ThrowWeapon;

    public static void Show(UIWeaponInfo weapon, UIItem item, in RowItem row, int amount)
    {
        weapon.Entity.SetActive(IsWeapon(row));
        item.Entity.SetActive(!IsWeapon(row));
        if (IsWeapon(row))
            weapon.SetUp(row.Id);
        else
            item.SetUp(row.Id, amount);
    }
}
