using System.Globalization;

namespace Game.Services.Purchases;

/// <summary>
/// Stands in for a real store in builds for testers. It asks the player as a store would, takes no money, and keeps its
/// orders in the stored settings, so that they survive a crash of the game.
/// </summary>
public sealed class TestStore : SceneObject, IPurchaseStore
{
    private const string OrdersKey = "TestStore.Orders";
    private const string OwnedKey = "TestStore.Owned";
    private const string Receipt = """{"Payload":"{\"json\":\"\",\"signature\":\"\"}"}""";   // an empty receipt, as nothing was paid

    private const int SecondsPutOff = 20;

    private DateTime nextPaidAt = DateTime.MaxValue;   // when the next deferred order will count as paid

    public event Action? OrderPaid;

    private static Engine.Storage.Settings Settings => Runtime.Current.Settings;

    private static DateTime Now => Runtime.Current.Clock.UtcNow;

    public Task Connect() => Task.CompletedTask;

    public StoreListing? Find(string pid)
    {
        var tables = this.GetTableStore();
        var row = tables.FindStoreProductByPid(pid);
        return row.IsValid()
            ? new StoreListing("USD", decimal.Parse(row.Price.TrimStart('$'), CultureInfo.InvariantCulture), row.Price, RowText.GetText(ProductNames.FindKey(tables, pid)))
            : null;
    }

    public async Task<PurchaseAnswer> Purchase(RowStoreProduct product)
    {
        if (this.GetUIManager().FindPopup<IPurchaseQuestion>() is not { } question)
            return PurchaseAnswer.Cancelled;
        if (Read(OrdersKey).Any(line => line.Split(' ')[1] == product.Pid && GetPaidAt(line) > Now))
            throw new PurchaseFailedException("AlreadyOrdered");   // else a pass could be paid twice but would run only once
        var answer = await question.Ask(product);
        if (answer == PurchaseAnswer.Cancelled)
            return answer;
        var paidAt = answer == PurchaseAnswer.Deferred ? Now.AddSeconds(SecondsPutOff) : Now;
        Write(OrdersKey, [.. Read(OrdersKey), $"{Guid.NewGuid():N} {product.Pid} {paidAt.Ticks}"]);
        FindNext();
        return answer;
    }

    public IReadOnlyList<PurchaseOrder> GetOpenOrders() =>
        [.. Read(OrdersKey).Where(line => GetPaidAt(line) <= Now).Select(line => line.Split(' ')).Select(parts => new PurchaseOrder(parts[0], parts[1], Receipt))];

    public IReadOnlyList<string> GetOwnedProducts() => Read(OwnedKey);

    public void Finish(PurchaseOrder order)
    {
        if (this.GetTableStore().FindStoreProductByPid(order.Pid).ProductType == StoreProductType.NonConsumable)
            Write(OwnedKey, [.. Read(OwnedKey).Append(order.Pid).Distinct()]);
        Write(OrdersKey, [.. Read(OrdersKey).Where(line => !line.StartsWith(order.Id, StringComparison.Ordinal))]);
    }

    protected override void Init() => FindNext();

    protected override void Tick(float deltaTime)
    {
        if (nextPaidAt > Now)
            return;
        FindNext();
        OrderPaid?.Invoke();
    }

    private static DateTime GetPaidAt(string line) => line.Split(' ') is [_, _, var ticks] ? new DateTime(long.Parse(ticks, CultureInfo.InvariantCulture)) : default;

    private void FindNext() => nextPaidAt = Read(OrdersKey).Select(GetPaidAt).Where(time => time > Now).DefaultIfEmpty(DateTime.MaxValue).Min();

    private static string[] Read(string key) => Settings.GetText(key).Split('\n', StringSplitOptions.RemoveEmptyEntries);

    private static void Write(string key, string[] lines)
    {
        Settings.SetText(key, string.Join('\n', lines));
        Settings.Save();
    }
}
