namespace Game.Data.Store;

/// <summary>What the player's VIP products make of the limits and prices in the tables.</summary>
public static class VipBenefits
{
    private const int Whole = 1000;

    private static StoreVIPDataWrapper Vip => DataBase.Current.GetStore().GetStoreVIP();

    // A new save asks for the limits of its action points before it is in use.
    private static StoreVIPDataWrapper VipOfLoaded => DataBase.HasLoaded ? Vip : default;

    public static int GetMaxActionPoint(this Configs configs) => configs.maxActionPoint + VipOfLoaded.GetMaxActionPoint();

    /// <summary>Never below a second: the time for all points is divided by it.</summary>
    public static int GetActionPointRegenSec(this Configs configs) => Math.Max(1, configs.actionPointRegenSec - VipOfLoaded.GetActionPointRegenSec());

    public static int GetMaxAmount(this in RowSubDungeonKey key) => key.MaxAmount + Vip.GetMaxSubDungeonKey();

    public static int GetDiscountedCost(this in RowStoreCashItem row) => Discount(row.Cost);

    public static int GetDiscountedCost(this in RowStoreRandomItem row) => Discount(row.Cost);

    extension(StoreCashItemQueries)
    {
        /// <summary>What one piece of the item costs in premium currency, by the first row that sells it; 0 when none does.</summary>
        public static decimal GetUnitCashPrice(ITableStore store, int itemId)
        {
            var row = store.FindStoreCashItemByItem(itemId);
            return row.IsValid() && row.Amount > 0 ? (decimal)row.GetDiscountedCost() / row.Amount : 0;
        }

        /// <summary>What the player is shown and pays for so many of them: whole gems, and one at least. 0 when nobody sells it.</summary>
        public static int GetGemPrice(ITableStore store, int itemId, int amount) =>
            StoreCashItemQueries.GetUnitCashPrice(store, itemId) * amount is > 0 and var price ? Math.Max(1, (int)price) : 0;

        /// <summary>Whether somebody sells so many of them, and the player has the gems that he is asked for.</summary>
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
