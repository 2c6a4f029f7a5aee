namespace Game.Services.Purchases;

/// <summary>
/// Sells products for real money, one at a time. A paid order waits until somebody can give its goods to the player, if need be
/// until the next start, and the save that holds the goods also holds the mark that they were given: nothing is lost and nothing
/// comes twice.
/// </summary>
/// <param name="store">Takes the money.</param>
public sealed class InApp(IPurchaseStore store) : SceneObject
{
    private const string Contents = "IAP";

    private Action<string>? purchaseConfirmed;
    private Action<bool>? waiting;
    private Action? initialized;
    private State state;
    private string pendingProductId = "";
    private bool mayHaveOrders;   // looks only when something has happened

    private enum State
    {
        None,
        Initializing,
        Ready,
    }

    /// <summary>Connects to the store. Calling it again is harmless, and helps when there was no connection.</summary>
    public async Task Initialize()
    {
        if (state != State.None)
            return;
        state = State.Initializing;
        try
        {
            await store.Connect();
            state = State.Ready;
        }
        finally
        {
            if (state != State.Ready)
                state = State.None;
        }
        mayHaveOrders = true;
        initialized?.Invoke();
    }

    public bool IsReady() => state == State.Ready;

    /// <summary>The price as the player sees it.</summary>
    public string GetPriceText(string pid) => FindProduct(pid).Price ?? "";

    /// <summary>True when the order is with the store. What became of it, listeners hear.</summary>
    public bool Purchase(string pid)
    {
        this.GetTracking()?.LogProgressionStart(new ContentsParam(Contents, pid, "Click"));
        var product = FindProduct(pid);
        var refusal = !IsReady() ? "NotReady" : pendingProductId.Length > 0 ? "AlreadyPurchasing" : !product.IsValid() ? "ProductNotFound" : null;
        if (refusal != null)
        {
            TellFailure(pid, refusal);
            return false;
        }
        pendingProductId = pid;
        Order(product).Forget();
        return true;
    }

    /// <summary>Asks the store for what was bought before.</summary>
    public void Restore() => mayHaveOrders = true;

    /// <summary>Told the id of each product that was paid for, and is to be given to the player and saved. Who cannot do so throws.</summary>
    public void AddPurchaseConfirmedListener(Action<string> listener)
    {
        purchaseConfirmed += listener;
        mayHaveOrders = true;
    }

    public void RemovePurchaseConfirmedListener(Action<string> listener) => purchaseConfirmed -= listener;

    /// <summary>Told true while a purchase is with the store.</summary>
    public void AddWaitingListener(Action<bool> listener) => waiting += listener;

    public void RemoveWaitingListener(Action<bool> listener) => waiting -= listener;

    /// <summary>Told when the store's prices are known.</summary>
    public void AddInitializedListener(Action listener) => initialized += listener;

    public void RemoveInitializedListener(Action listener) => initialized -= listener;

    protected override void Tick(float deltaTime)
    {
        if (!mayHaveOrders || !IsReady() || purchaseConfirmed == null || !DataBase.HasLoaded || DataBase.Current.IsSuspended)
            return;
        mayHaveOrders = false;
        foreach (var order in store.GetOpenOrders())
            Deliver(order);
        RestoreAdFree();
    }

    private async Task Order(RowStoreProduct product)
    {
        waiting?.Invoke(true);
        try
        {
            if (await store.Purchase(product))
                mayHaveOrders = true;
            else
                TellFailure(product.Pid, "Cancelled");
        }
        catch (Exception exception)
        {
            TellFailure(product.Pid, $"PurchaseFailed|{exception.GetType().Name}");
            throw;
        }
        finally
        {
            pendingProductId = "";
            waiting?.Invoke(false);
        }
    }

    private void Deliver(PurchaseOrder order)
    {
        var settings = Runtime.Current.Settings;
        if (settings.Has(order.Id))
        {
            store.Finish(order);
            return;
        }
        settings.SetText(order.Id, order.Pid);   // on disk with the save that holds the goods, in one write
        try
        {
            purchaseConfirmed!(order.Pid);
        }
        catch (Exception exception)
        {
            settings.Delete(order.Id);   // the order stays open until the next start
            TellFailure(order.Pid, $"GrantFailed|{exception.GetType().Name}");
            Log.Error($"The purchase {order.Pid} could not be given", exception);
            return;
        }
        if (!settings.Save())
            return;   // the disk refuses; the store keeps the order
        store.Finish(order);
        this.GetTracking()?.LogProgressionComplete(new ContentsParam(Contents, order.Pid, "Success"));
        var product = FindProduct(order.Pid);
        this.GetTracking()?.LogPurchase(new InAppPurchaseParam("KRW", product.KRW, product.Price, order.Pid, order.Pid, order.Id, order.Pid));
    }

    // Whoever has paid for it once stays without advertisements, also with a new save.
    private void RestoreAdFree()
    {
        var vip = DataBase.Current.GetStore().GetStoreVIP();
        foreach (var pid in store.GetOwnedProducts())
        {
            if (vip.IsLifeTimeAdFree() || !StoreAdFreeQueries.FindStoreAdFreeByPid(DataBase.Current.Tables, pid).IsValid())
                continue;
            vip.SetLifeTimeAdFree(true);
            vip.AddItem(pid);
            DataBase.Current.SaveNow();
        }
    }

    private RowStoreProduct FindProduct(string pid) => StoreProductQueries.FindStoreProductByPid(GetFramework().GetTableStore(), pid);

    private void TellFailure(string pid, string why) => this.GetTracking()?.LogProgressionFail(new ContentsParam(Contents, pid, why));
}
