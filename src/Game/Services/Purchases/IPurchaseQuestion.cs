namespace Game.Services.Purchases;

/// <summary>The view in which the player says whether he buys a product.</summary>
public interface IPurchaseQuestion
{
    Task<PurchaseAnswer> Ask(RowStoreProduct product);
}
