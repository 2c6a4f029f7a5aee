namespace Game.Tables.Store;

/// <summary>Prices in the store after what the player's VIP products take off.</summary>
internal static class VipPrice
{
    private const int Whole = 1000;

    public static int Discount(int cost)
    {
        var discount = Math.Clamp(DataBase.Current.GetStore().GetStoreVIP().GetDiscount(), 0, Whole);
        return (int)((long)cost * (Whole - discount) / Whole);
    }
}
