/*
 * Sells the item on a stall in one pass: BuyShopItem checks the gold, TryGive hands the item over
 * according to its type, and only then is the stall restored and the gold taken. Both the check
 * and the handover can refuse, which shows a toast and takes no gold.
 */
using Game.Characters.Heroes;
using Game.Rooms.Shop;

namespace Game.Play.Runs;

/// <summary>Sells what stands on a stall for the gold of the run.</summary>
public sealed class DungeonShop(DungeonMode mode, PickupItemSpawner pickups)
{
    public bool BuyShopItem(AShopItem stand)
    {
        var price = stand.GetPrice();
        if (DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold) < price)
            return Refuse("NotEnoughCost");
        var row = ItemQueries.FindItem(DataBase.Current.Tables, stand.GetItemId());
        // The item goes first because TryGive can return false for a throw weapon or a potion;
        // paying earlier would take gold for nothing.
        if (!TryGive(row, stand.GetAmount()))
            return Refuse("FullItem");
        stand.Restore();
        mode.UseItem(ItemIds.Gold, price);
        DataBase.Current.GetRecord().AddRecord(RecordType.BuyShopItem, 1);
        return true;
    }

    private bool TryGive(in RowItem row, int amount)
    {
        switch (row.ItemType)
        {
            case ItemType.MovingWeapon:
                pickups.LayDown(APlayer.MovingWeaponIndex);
                mode.ChangeMovingWeapon(row.Id).Forget();
                return true;
            case ItemType.FixedWeapon:
                pickups.LayDown(APlayer.FixedWeaponIndex);
                mode.ChangeFixedWeapon(row.Id, mode.FixedWeaponEnforce).Forget();
                return true;
            // A missing player also lands here, because the comparison is then with null, so the
            // next case can use mode.Player without a check.
            case ItemType.ThrowWeapon when mode.Player?.GetThrowWeapon() == null:
                mode.ChangeThrowWeapon(row.Id, amount).Forget();
                return true;
            case ItemType.ThrowWeapon:
                return mode.Player.AddThrowWeaponCount(amount);
            case ItemType.Potion:
                return pickups.TryTakePotion();
            case ItemType.Currency:
                mode.AddRunItem(row.Id, amount);
                return true;
            default:
                throw new InvalidOperationException($"Unknown item type {row.ItemType}");
        }
    }

    private bool Refuse(string textKey)
    {
        mode.GetUIManager()?.ShowToast(RowText.GetText(textKey));
        return false;
    }
}
