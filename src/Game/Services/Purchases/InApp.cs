namespace Game.Services.Purchases;

/// <summary>
/// Sells products for real money. There is no store to connect to yet: prices come from the table, and every purchase is
/// refused as long as nobody is ready to take it.
/// </summary>
public sealed class InApp : SceneObject
{
    private const string Contents = "IAP";

    private Action<string>? purchaseConfirmed;
    private Action<bool>? waiting;
    private Action? initialized;

    /// <summary>Connects to the store. Calling it again is harmless.</summary>
    public Task Initialize() => Task.CompletedTask;

    public bool IsReady() => false;

    /// <summary>The price as the player sees it.</summary>
    public string GetPriceText(string pid) => StoreProductQueries.FindStoreProductByPid(GetFramework().GetTableStore(), pid).Price ?? "";

    /// <summary>True when the order is with the store. What became of it, listeners hear.</summary>
    public bool Purchase(string pid)
    {
        this.GetTracking()?.LogProgressionStart(new ContentsParam(Contents, pid, "Click"));
        this.GetTracking()?.LogProgressionFail(new ContentsParam(Contents, pid, "NotReady"));
        return false;
    }

    /// <summary>Asks the store for what was bought before.</summary>
    public void Restore() { }

    /// <summary>Told the id of each product that was paid for, and is to be given to the player.</summary>
    public void AddPurchaseConfirmedListener(Action<string> listener) => purchaseConfirmed += listener;

    public void RemovePurchaseConfirmedListener(Action<string> listener) => purchaseConfirmed -= listener;

    /// <summary>Told true while a purchase is with the store.</summary>
    public void AddWaitingListener(Action<bool> listener) => waiting += listener;

    public void RemoveWaitingListener(Action<bool> listener) => waiting -= listener;

    /// <summary>Told when the store's prices are known.</summary>
    public void AddInitializedListener(Action listener) => initialized += listener;

    public void RemoveInitializedListener(Action listener) => initialized -= listener;
}
