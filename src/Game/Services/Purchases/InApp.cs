using Game.Platform.Accounts;

namespace Game.Services.Purchases;

/// <summary>
/// Sells products for real money, one at a time. A paid order waits until its goods can be given to the player, if need be
/// until the next start. The save that holds the goods also lists the order, and the order stays open with the store until
/// the cloud has that save. So nothing is lost or given twice, whether the player goes on with the save of this device or
/// with that of the cloud.
/// </summary>
/// <param name="store">takes the money; without a store nothing can be bought</param>
public sealed class InApp(IPurchaseStore? store) : SceneObject
{
    private const string Contents = "IAP";
    private const float SecondsBetweenLooks = 1;

    private Action<string>? purchaseConfirmed;
    private Action<bool>? waiting;
    private Action? initialized;
    private State state;
    private string pendingProductId = "";
    private bool mayHaveOrders;   // whether a paid order may have come; the store is asked only then
    private Pace pace;

    private enum State
    {
        None,
        Initializing,
        Ready,
    }

    /// <summary>Raised when the store, not the player, has broken off a purchase.</summary>
    public event Action? Failed;

    /// <summary>Connects to the store. Can be called again, which helps if the connection has failed.</summary>
    public async Task Initialize()
    {
        if (state != State.None || store == null)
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

    /// <summary>The price as the player reads it: the store's price, or the one in the tables while the store is not connected.</summary>
    public string GetPriceText(string pid) => (IsReady() ? store!.Find(pid)?.PriceText : null) ?? FindProduct(pid).Price ?? "";

    /// <summary>Orders a product. Returns whether the store has taken the order; the listeners are told how it ends.</summary>
    public bool Purchase(string pid)
    {
        this.GetTracking()?.LogProgressionStart(new ContentsParam(Contents, pid, "Click"));
        var product = FindProduct(pid);
        var refusal = !IsReady() ? "NotReady" : pendingProductId.Length > 0 ? "AlreadyPurchasing" : !product.IsValid() || store!.Find(pid) == null ? "ProductNotFound" : null;
        if (refusal != null)
        {
            TellFailure(pid, refusal);
            return false;
        }
        pendingProductId = pid;
        Order(product).Forget();
        return true;
    }

    /// <summary>Looks for paid orders whose goods the player does not have yet.</summary>
    public void Restore()
    {
        mayHaveOrders = true;
        pace.Hurry();
    }

    /// <summary>Adds a listener that gives a paid product, named by its id, to the player. The listener throws if it cannot.</summary>
    public void AddPurchaseConfirmedListener(Action<string> listener)
    {
        purchaseConfirmed += listener;
        Restore();
    }

    public void RemovePurchaseConfirmedListener(Action<string> listener) => purchaseConfirmed -= listener;

    /// <summary>Adds a listener that is told true when a purchase begins and false when it has ended.</summary>
    public void AddWaitingListener(Action<bool> listener) => waiting += listener;

    public void RemoveWaitingListener(Action<bool> listener) => waiting -= listener;

    /// <summary>Adds a listener that is called once the store's prices are known.</summary>
    public void AddInitializedListener(Action listener) => initialized += listener;

    public void RemoveInitializedListener(Action listener) => initialized -= listener;

    protected override void Init()
    {
        if (store != null)
            store.OrderPaid += Restore;
    }

    protected override void Release()
    {
        base.Release();
        if (store != null)
            store.OrderPaid -= Restore;
    }

    protected override void Tick(float deltaTime)
    {
        if (!mayHaveOrders || !IsReady() || purchaseConfirmed == null || !DataBase.HasLoaded || DataBase.Current.IsSuspended
            || DataBase.Current.MayBeReplaced || !pace.IsDue(SecondsBetweenLooks))
            return;
        mayHaveOrders = false;
        foreach (var order in store!.GetOpenOrders())
            mayHaveOrders |= !TryClose(order);
        RestoreAdFree();
    }

    private async Task Order(RowStoreProduct product)
    {
        try
        {
            waiting?.Invoke(true);
            var answer = await store!.Purchase(product);
            if (answer == PurchaseAnswer.Paid)
                Restore();
            else if (answer == PurchaseAnswer.Cancelled)
                TellFailure(product.Pid, "Cancelled");
        }
        catch (PurchaseFailedException refusal)
        {
            TellFailure(product.Pid, $"StoreFailed|{refusal.Message}");
            Failed?.Invoke();
        }
        catch (Exception exception)
        {
            TellFailure(product.Pid, $"PurchaseFailed|{exception.GetType().Name}");
            Failed?.Invoke();
            throw;
        }
        finally
        {
            pendingProductId = "";
            waiting?.Invoke(false);
        }
    }

    // Gives the player the goods of a paid order and closes it. Returns false if this has to be tried again soon.
    private bool TryClose(PurchaseOrder order)
    {
        var (data, settings, ownerKey) = (DataBase.Current, Runtime.Current.Settings, $"{order.Id}.owner");
        if (!settings.Has(order.Id))
        {
            if (!data.HasClaimedMailId(order.Id))
            {
                if (settings.GetText(ownerKey, AuthService.UserId) != AuthService.UserId)
                {
                    Log.Info($"The purchase {order.Pid} is with another account of this device, which brings it into the cloud when it plays again");
                    return true;
                }
                settings.SetText(ownerKey, AuthService.UserId);   // the account that gets the goods, saved together with them
                if (!TryGive(order))
                {
                    settings.Delete(ownerKey);
                    return true;   // no need to try again soon: the next start of the game tries again to give the goods
                }
            }
            if (!data.IsInCloud)
                return false;
            settings.Delete(ownerKey);
            settings.SetText(order.Id, order.Pid);   // remembers the order, as the store may report it again
        }
        // If the disk is full, the goods and the note that they were given are only in memory, also after an earlier attempt. The order then has to stay
        // open.
        if (!settings.Save())
            return false;
        Finish(order);
        return true;
    }

    private void Finish(in PurchaseOrder order)
    {
        try
        {
            store!.Finish(order);
        }
        catch (Exception exception)
        {
            TellFailure(order.Pid, $"ConfirmFailed|{exception.GetType().Name}");
            Log.Error($"The store does not close the purchase {order.Pid}", exception);   // the store reports the order again at the next start
        }
    }

    private bool TryGive(PurchaseOrder order)
    {
        try
        {
            DataBase.Current.GiveOnce(order.Id, () => purchaseConfirmed!(order.Pid));
        }
        catch (Exception exception)
        {
            TellFailure(order.Pid, $"GrantFailed|{exception.GetType().Name}");
            Log.Error($"The purchase {order.Pid} could not be given", exception);
            return false;
        }
        Log.Info($"The purchase {order.Pid} was given");
        this.GetTracking()?.LogProgressionComplete(new ContentsParam(Contents, order.Pid, "Success"));
        if (store!.Find(order.Pid) is { } sold)
            this.GetTracking()?.LogPurchase(new InAppPurchaseParam(sold.Currency, sold.Price, sold.PriceText, order.Pid, sold.Title, order.Id, order.Receipt));
        return true;
    }

    // A player who has paid for a game without advertisements keeps this, also with a new save.
    private void RestoreAdFree()
    {
        var vip = DataBase.Current.GetStore().GetStoreVIP();
        foreach (var pid in store!.GetOwnedProducts())
        {
            if (vip.IsLifeTimeAdFree() || !DataBase.Current.Tables.FindStoreAdFreeByPid(pid).IsValid())
                continue;
            vip.SetLifeTimeAdFree(true);
            vip.AddItem(pid);
            DataBase.Current.SaveNow();
        }
    }

    private RowStoreProduct FindProduct(string pid) => this.GetTableStore().FindStoreProductByPid(pid);

    private void TellFailure(string pid, string why) => this.GetTracking()?.LogProgressionFail(new ContentsParam(Contents, pid, why));
}
