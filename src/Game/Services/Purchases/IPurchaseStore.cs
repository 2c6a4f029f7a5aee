namespace Game.Services.Purchases;

/// <summary>Takes the player's money. What he has paid for stays on its list until it is told that he has the goods.</summary>
public interface IPurchaseStore
{
    /// <summary>An order that was put off is paid for now.</summary>
    event Action? OrderPaid;

    /// <summary>Fails when the store cannot be reached.</summary>
    Task Connect();

    /// <summary>Null for a product that it does not sell.</summary>
    StoreListing? Find(string pid);

    /// <summary>Asks the player, who may take his time. Fails with a <see cref="PurchaseFailedException"/> when the store breaks off.</summary>
    Task<PurchaseAnswer> Purchase(RowStoreProduct product);

    /// <summary>Paid, and not yet with the player; also from earlier days.</summary>
    IReadOnlyList<PurchaseOrder> GetOpenOrders();

    /// <summary>Products that are bought once and for ever.</summary>
    IReadOnlyList<string> GetOwnedProducts();

    /// <summary>The player has the goods.</summary>
    void Finish(PurchaseOrder order);
}

/// <summary>A product as the store offers it in the player's country.</summary>
/// <param name="Currency">Its code of three letters.</param>
/// <param name="Price">In that currency.</param>
/// <param name="PriceText">As the player sees it.</param>
/// <param name="Title">In his language.</param>
public readonly record struct StoreListing(string Currency, decimal Price, string PriceText, string Title);

public enum PurchaseAnswer
{
    /// <summary>The player does not want to pay.</summary>
    Cancelled,

    Paid,

    /// <summary>Somebody has to agree first, or the player pays elsewhere. The order comes later, or never.</summary>
    Deferred,
}

/// <summary>The store does not sell.</summary>
/// <param name="reason">One word of its own for it.</param>
public sealed class PurchaseFailedException(string reason) : Exception(reason);

/// <param name="Id">The store's own number for it.</param>
/// <param name="Pid">What was bought.</param>
/// <param name="Receipt">The store's proof, for those who count its income. It belongs in no log.</param>
public readonly record struct PurchaseOrder(string Id, string Pid, string Receipt = "");
