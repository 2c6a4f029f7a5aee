namespace Game.Services.Purchases;

/// <summary>A store that takes the player's money. A paid order stays open until the game says that the player has the goods.</summary>
public interface IPurchaseStore
{
    /// <summary>Raised when an order that was to be paid later has been paid.</summary>
    event Action? OrderPaid;

    /// <summary>Connects to the store. Fails if it cannot be reached.</summary>
    Task Connect();

    /// <summary>The store's offer for a product; null if the store does not sell the product.</summary>
    StoreListing? Find(string pid);

    /// <summary>
    /// Lets the player pay, which may take long. Throws a <see cref="PurchaseFailedException"/> when the store refuses or breaks off the purchase.
    /// </summary>
    Task<PurchaseAnswer> Purchase(RowStoreProduct product);

    /// <summary>Orders that are paid but not finished, also those of earlier days.</summary>
    IReadOnlyList<PurchaseOrder> GetOpenOrders();

    /// <summary>The products that the player has bought once and for ever.</summary>
    IReadOnlyList<string> GetOwnedProducts();

    /// <summary>Closes an order, since the player now has the goods.</summary>
    void Finish(PurchaseOrder order);
}

/// <summary>A product as the store offers it in the player's country.</summary>
/// <param name="Currency">the currency's code of three letters</param>
/// <param name="Price">the amount in that currency</param>
/// <param name="PriceText">the price as the player reads it</param>
/// <param name="Title">the product's name in the player's language</param>
public readonly record struct StoreListing(string Currency, decimal Price, string PriceText, string Title);

public enum PurchaseAnswer
{
    Cancelled,

    Paid,

    /// <summary>Somebody else has to agree first, or the player pays elsewhere. The order is paid later, or never.</summary>
    Deferred,
}

/// <param name="reason">the store's own word for the reason</param>
public sealed class PurchaseFailedException(string reason) : Exception(reason);

/// <param name="Id">the store's number for the order</param>
/// <param name="Pid">the product that was bought</param>
/// <param name="Receipt">the store's proof, for the services that count income; never write it to a log</param>
public readonly record struct PurchaseOrder(string Id, string Pid, string Receipt = "");
