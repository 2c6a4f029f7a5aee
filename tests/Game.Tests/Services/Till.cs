using Game.Services.Purchases;

namespace Game.Tests.Services;

/// <summary>A store that sells every product, and remembers open orders when the game restarts.</summary>
internal sealed class Till : IPurchaseStore
{
    public List<PurchaseOrder> Orders { get; } = [];

    public List<string> Owned { get; } = [];

    public bool IsPaid { get; set; } = true;

    public bool IsBroken { get; set; }

    /// <summary>Whether the store ignores that an order was delivered, and reports it again.</summary>
    public bool IsForgetful { get; set; }

    /// <summary>The order that the store cannot close.</summary>
    public string? Stuck { get; set; }

    public event Action? OrderPaid
    {
        add { }
        remove { }
    }

    public Task Connect() => Task.CompletedTask;

    public StoreListing? Find(string pid) => new StoreListing("KRW", 1300, "₩1,300", "Handful");

    public async Task<PurchaseAnswer> Purchase(RowStoreProduct product)
    {
        await Wait.Seconds(0.1f, default);
        if (IsBroken)
            throw new IOException("no connection");
        if (IsPaid)
            Orders.Add(new PurchaseOrder($"order-{Orders.Count}", product.Pid));
        return IsPaid ? PurchaseAnswer.Paid : PurchaseAnswer.Cancelled;
    }

    public IReadOnlyList<PurchaseOrder> GetOpenOrders() => [.. Orders];

    public IReadOnlyList<string> GetOwnedProducts() => Owned;

    public void Finish(PurchaseOrder order)
    {
        if (order.Id == Stuck)
            throw new IOException("no answer");
        if (!IsForgetful)
            Orders.Remove(order);
    }
}
