namespace Game.Services.Purchases;

/// <summary>
/// Stands in for a real store: it asks the player like one, takes no money, and keeps its books among the stored settings, so
/// that an order survives whatever happens to the game.
/// </summary>
public sealed class TestStore : SceneObject, IPurchaseStore
{
    private const string OrdersKey = "TestStore.Orders";
    private const string OwnedKey = "TestStore.Owned";
    private const string Receipt = """{"Payload":"{\"json\":\"\",\"signature\":\"\"}"}""";   // proves nothing, since nothing was paid

    private static Engine.Storage.Settings Settings => Runtime.Current.Settings;

    public Task Connect() => Task.CompletedTask;

    public async Task<bool> Purchase(RowStoreProduct product)
    {
        if (this.GetUIManager()?.FindPopup<IPurchaseQuestion>() is not { } question || !await question.Ask(product))
            return false;
        Write(OrdersKey, [.. Read(OrdersKey), $"{Guid.NewGuid():N} {product.Pid}"]);
        return true;
    }

    public IReadOnlyList<PurchaseOrder> GetOpenOrders() =>
        [.. Read(OrdersKey).Select(line => line.Split(' ')).Select(parts => new PurchaseOrder(parts[0], parts[1], Receipt))];

    public IReadOnlyList<string> GetOwnedProducts() => Read(OwnedKey);

    public void Finish(PurchaseOrder order)
    {
        if (StoreProductQueries.FindStoreProductByPid(GetFramework().GetTableStore(), order.Pid).ProductType == StoreProductType.NonConsumable)
            Write(OwnedKey, [.. Read(OwnedKey).Append(order.Pid).Distinct()]);
        Write(OrdersKey, [.. Read(OrdersKey).Where(line => line != $"{order.Id} {order.Pid}")]);
    }

    private static string[] Read(string key) => Settings.GetText(key).Split('\n', StringSplitOptions.RemoveEmptyEntries);

    private static void Write(string key, string[] lines)
    {
        Settings.SetText(key, string.Join('\n', lines));
        Settings.Save();
    }
}
