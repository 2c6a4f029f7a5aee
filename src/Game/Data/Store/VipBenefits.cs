namespace Game.Data.Store;

/// <summary>The limits and prices of the tables, with the player's VIP products taken into account.</summary>
public static class VipBenefits
{
    private const int Whole = 1000;

    private static StoreVIPDataWrapper Vip => DataBase.Current.GetStore().GetStoreVIP();

    // The VIP products, or none before the save is loaded: a new save already needs the limits of action points while it is made.
    private static StoreVIPDataWrapper VipOfLoaded => DataBase.HasLoaded ? Vip : default;

    public static int GetMaxActionPoint(this Configs configs) => configs.maxActionPoint + VipOfLoaded.GetMaxActionPoint();

    /// <summary>The seconds until an action point grows back. At least one, as other code divides by it.</summary>
    public static int GetActionPointRegenSec(this Configs configs) => Math.Max(1, configs.actionPointRegenSec - VipOfLoaded.GetActionPointRegenSec());

    public static int GetMaxAmount(this in RowSubDungeonKey key) => key.MaxAmount + Vip.GetMaxSubDungeonKey();

    public static int GetDiscountedCost(this in RowStoreCashItem row) => Discount(row.Cost);

    public static int GetDiscountedCost(this in RowStoreRandomItem row) => Discount(row.Cost);

    extension(StoreCashItemQueries)
    {
        /// <summary>The price of one piece in gems, from the first table row that sells the item; 0 when none does.</summary>
        public static decimal GetUnitCashPrice(ITableStore store, int itemId)
        {
            var row = store.FindStoreCashItemByItem(itemId);
            return row.IsValid() && row.Amount > 0 ? (decimal)row.GetDiscountedCost() / row.Amount : 0;
        }

        /// <summary>The price in gems that the player is shown and pays: whole gems, at least one; 0 when the item is not sold.</summary>
        public static int GetGemPrice(ITableStore store, int itemId, int amount) =>
            StoreCashItemQueries.GetUnitCashPrice(store, itemId) * amount is > 0 and var price ? Math.Max(1, (int)price) : 0;

        /// <summary>Whether the item is sold and the player has enough gems for that amount.</summary>
        public static bool CanPayInGems(ITableStore store, int itemId, int amount) =>
            StoreCashItemQueries.GetGemPrice(store, itemId, amount) is > 0 and var price
            && DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Cash) >= price;
    }

    private static int Discount(int cost)
    {
        var discount = Math.Clamp(Vip.GetDiscount(), 0, Whole);
        return (int)((long)cost * (Whole - discount) / Whole);
    }
}
