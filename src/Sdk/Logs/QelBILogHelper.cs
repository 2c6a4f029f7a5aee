using System.Globalization;
using Engine;
using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>
/// The older way to send logs to the same collector as <see cref="QelCommonLog"/>. A log is sent at once, or together with others when a hundred have been
/// collected. Logs that fail are not sent again.
/// </summary>
public sealed class QelBILogHelper
{
    private const string Tag = "[QelBILogHelper]";
    private const int BulkSize = 100;

    private static QelBILogHelper? instance;

    private readonly Lock queueLock = new();
    private readonly List<BILogEntry> queue = [];
    private Func<string?>? getUserId;
    private int gameCode;
    private bool isService;
    private bool isInitialized;

    public static QelBILogHelper Instance => instance ??= new QelBILogHelper();

    public int QueueCount
    {
        get
        {
            lock (queueLock)
                return queue.Count;
        }
    }

    private string SingleUrl => isService
        ? LogSettings.At(LogSettings.Instance.liveCollector, "/log/v1")
        : LogSettings.At(LogSettings.Instance.developmentGateway, "/dev/log/v1");

    private string BulkUrl => isService
        ? LogSettings.At(LogSettings.Instance.liveCollector, "/log/v2")
        : LogSettings.At(LogSettings.Instance.developmentGateway, "/dev/log/v2");

    /// <summary>Sets the player and the game. Can be called again when they change.</summary>
    public void Initialize(Func<string?>? getUserId, bool isService, int gameCode)
    {
        (this.getUserId, this.isService, this.gameCode, isInitialized) = (getUserId, isService, gameCode, true);
        Log.Info($"{Tag} 초기화 완료 - GameCode: {gameCode}, IsService: {isService}");
    }

    public void SendAccessLog(string country, string os, string? market = null, bool isCreated = false) =>
        SendLog(CommonLogCodes.Access, "access", Visit(country, os, market, isCreated)).Forget();

    public void SendRegisterLog(string country, string os, string? market = null, bool isCreated = false) =>
        SendLog(CommonLogCodes.Register, "register", Visit(country, os, market, isCreated)).Forget();

    /// <summary>Logs a payment. The collector only gets the price in won; the other price is not used.</summary>
    public void SendPaymentLog(int priceKRW, string market, decimal price, string product_id, string receipt, bool isCreated = false) =>
        SendLog(CommonLogCodes.UserPay, priceKRW.ToString(CultureInfo.InvariantCulture), Write(
            ("receipt", receipt), ("market", market), ("product_id", product_id), ("price", priceKRW), ("created", isCreated ? Now() : null))).Forget();

    /// <param name="message">the name of the log</param>
    /// <param name="vars">its fields, as JSON</param>
    public void SendStatsLog(string message, string vars) => SendLog(CommonLogCodes.Stats, message, vars).Forget();

    public void SendUserActionLog(string message, string vars) => SendLog(CommonLogCodes.UserAction, message, vars).Forget();

    public void QueueAccessLog(string country, string os, string appVersion, string? market = null) =>
        Enqueue(CommonLogCodes.Access, "access", QueuedVisit(country, os, appVersion, market));

    public void QueueRegisterLog(string country, string os, string appVersion, string? market = null) =>
        Enqueue(CommonLogCodes.Register, "register", QueuedVisit(country, os, appVersion, market));

    public void QueuePaymentLog(int priceKRW, string market, decimal price, string paymentId, string? receipt = null, string? product_id = null) =>
        Enqueue(CommonLogCodes.UserPay, priceKRW.ToString(CultureInfo.InvariantCulture), Write(
            ("market", market), ("price", price), ("payment_id", paymentId), ("receipt", UnlessEmpty(receipt)), ("product_id", UnlessEmpty(product_id))));

    public void QueueStatsLog(string message, string vars) => Enqueue(CommonLogCodes.Stats, message, vars);

    public void QueueUserActionLog(string message, string vars) => Enqueue(CommonLogCodes.UserAction, message, vars);

    public void FlushLogsAsync() => FlushLogs().Forget();

    private static string Visit(string country, string os, string? market, bool isCreated) =>
        Write(("country", country), ("os", os), ("created", isCreated ? Now() : null), ("market", UnlessEmpty(market)));

    private static string QueuedVisit(string country, string os, string appVersion, string? market) =>
        Write(("country", country), ("os", os), ("ver", appVersion), ("market", UnlessEmpty(market)));

    // Writes the fields as JSON, without those that are null.
    private static string Write(params (string Key, object? Value)[] fields) =>
        JsonText.Write(new OrderedDictionary<string, object?>(fields.Where(field => field.Value != null).Select(field => KeyValuePair.Create(field.Key, field.Value))));

    private static string? UnlessEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;

    private static string Now() => Runtime.Current.Clock.UtcNow.ToLocalTime().ToString("O", CultureInfo.InvariantCulture);

    private static string Describe(BILogEntry entry) =>
        $"game_code: {entry.GameCode}, code: {entry.Code}, user_id: {entry.UserId}, message: {entry.Message}, vars: {entry.Vars}";

    private static string WriteBulk(IEnumerable<BILogEntry> entries) =>
        JsonText.Write(new Dictionary<string, object> { ["list"] = entries.Select(entry => entry.ToPayload()) });

    private async Task SendLog(string code, string message, string vars)
    {
        if (!CheckInitialized())
            return;
        if (getUserId == null)
        {
            Log.Error($"{Tag} getUserId 콜백이 null입니다.");
            return;
        }
        var userId = getUserId() ?? "";
        if (userId.Length == 0)
            Log.Warning($"{Tag} userId가 비어있습니다.");
        var entry = new BILogEntry(gameCode, userId, code, message, vars);
        var shown = entry.WithoutReceipt();
        Log.Info($"{Tag} 요청 준비 - URL: {SingleUrl}");
        Log.Info($"{Tag} 요청 데이터 - {Describe(shown)}");
        Log.Info($"{Tag} JWT Payload JSON: {JsonText.Write(shown.ToPayload())}");
        await PostRequest(SingleUrl, () => JsonText.Write(entry.ToPayload()), "요청");
    }

    private void Enqueue(string code, string message, string vars)
    {
        if (!CheckInitialized())
            return;
        var entry = new BILogEntry(gameCode, getUserId?.Invoke() ?? "", code, message, vars);
        int count;
        lock (queueLock)
        {
            queue.Add(entry);
            if (queue.Count >= BulkSize)
                FlushLogsAsync();   // empties the queue before its first wait, so that no log is sent twice
            count = queue.Count;
        }
        Log.Info($"{Tag} 로그 큐 추가 - Code: {code}, 현재 큐 크기: {count}");
    }

    private async Task FlushLogs()
    {
        BILogEntry[] entries;
        lock (queueLock)
        {
            entries = [.. queue];
            queue.Clear();
        }
        if (entries.Length == 0)
        {
            Log.Info($"{Tag} 전송할 로그가 없습니다.");
            return;
        }
        var shown = Array.ConvertAll(entries, entry => entry.WithoutReceipt());
        Log.Info($"{Tag} Bulk 전송 시작 - {entries.Length}개 로그, URL: {BulkUrl}");
        foreach (var entry in shown)
            Log.Info($"{Tag} Bulk 항목 - {Describe(entry)}");
        Log.Info($"{Tag} Bulk JWT Payload JSON: {WriteBulk(shown)}");
        await PostRequest(BulkUrl, () => WriteBulk(entries), "Bulk 요청");
    }

    private static async Task PostRequest(string url, Func<string> writePayload, string what)
    {
        var reply = await CommonLogTransport.PostToken(url, writePayload);
        if (reply.IsSuccess)
            Log.Info($"{Tag} {what} 성공 (HTTP {reply.Status}): {reply.Text}");
        else
            Log.Error($"{Tag} {what} 실패 (HTTP {reply.Status}): {reply.Error}");
    }

    private bool CheckInitialized()
    {
        if (!isInitialized)
            Log.Error($"{Tag} 초기화되지 않았습니다. Initialize()를 먼저 호출하세요.");
        return isInitialized;
    }
}
