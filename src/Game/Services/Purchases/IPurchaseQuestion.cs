namespace Game.Services.Purchases;

/// <summary>The view that asks the player whether to buy a product.</summary>
public interface IPurchaseQuestion
{
    Task<PurchaseAnswer> Ask(RowStoreProduct product);
}
