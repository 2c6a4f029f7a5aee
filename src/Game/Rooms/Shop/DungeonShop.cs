using Game.Play;
using Game.Rooms.Items;

namespace Game.Rooms.Shop;

/// <summary>Sells the goods on the stalls for the gold of the run.</summary>
public sealed class DungeonShop(DungeonMode mode, PickupItemSpawner pickups)
{
    public bool BuyShopItem(AShopItem stand)
    {
        var price = stand.GetPrice();
        if (DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold) < price)
            return TooPoor.Tell(mode);
        var row = DataBase.Current.Tables.FindItem(stand.GetItemId());
        if (!pickups.TryGive(row, stand.GetAmount()))
        {
            mode.GetUIManager().ShowToast(RowText.GetText("FullItem"));
            return false;
        }
        stand.Restore();
        mode.UseItem(ItemIds.Gold, price);
        DataBase.Current.GetRecord().AddRecord(RecordType.BuyShopItem, 1);
        return true;
    }
}
