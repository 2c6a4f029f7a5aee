using System.Globalization;
using Engine;
using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>
/// The log of what players do, buy and earn, which goes to the maker of the game. Can be called from any thread and never throws. Logs made before <see
/// cref="Initialize"/> are kept until then.
/// </summary>
public static class QelCommonLog
{
    public const string Version = "1.0.0";
    internal const string Tag = "[QelCommonLog]";

    private static CommonLogClient client = new();

    /// <summary>When false, new logs are dropped. Those already in the queue are still sent.</summary>
    public static bool Enabled
    {
        get => client.Enabled;
        set => client.Enabled = value;
    }

    public static bool IsInitialized => client.Config != null;

    public static int PendingCount => client.Queue?.Count ?? 0;

    /// <summary>Whether logs are on their way, and the collector has not answered yet.</summary>
    public static bool IsFlushing => client.Sender.IsFlushing;

    public static string? Endpoint => client.Config?.BulkUrl;

    /// <summary>The player's id; empty while no player has signed in.</summary>
    public static string UserId => client.UserId;

    public static QelCommonLogRunner? Runner => client.Runner;

    /// <summary>The player's level, which is added to the logs about play time.</summary>
    public static int? Level
    {
        get => client.Level;
        set => client.Level = value;
    }

    public static string? CurrentStageId
    {
        get => client.CurrentStageId;
        set => client.CurrentStageId = value;
    }

    /// <summary>Removes all state, as at the start of the process. To be called on the main thread before the first log.</summary>
    public static void Reset()
    {
        client = new CommonLogClient();
        QelCommonLogStats.Reset();
    }

    public static void Initialize(QelCommonLogConfig config)
    {
        ArgumentNullException.ThrowIfNull(config);
        client.Initialize(config);
    }

    public static void SetPlayerContext(int level, string? stageId) => (client.Level, client.CurrentStageId) = (level, stageId);

    /// <summary>Sends all waiting logs in the next frame.</summary>
    public static void RequestFlush() => client.Sender.RequestFlush();

    /// <summary>Writes all waiting logs to disk and starts sending them. Used when the program may end before the next frame.</summary>
    public static void FlushNow() => client.Sender.FlushNow();

    /// <summary>Called once a frame by the <see cref="QelCommonLogRunner"/>.</summary>
    public static void Tick() => client.Tick();

    /// <summary>Logs anything, from any thread.</summary>
    public static void Log(string logName, IReadOnlyDictionary<string, object?>? fields, string code) => client.Log(logName, fields, code);

    /// <summary>Logs that the player has entered the game. Can be called from any thread.</summary>
    public static void Access(IReadOnlyDictionary<string, object?>? extra = null)
    {
        if (client.DeferToMainThread(() => Access(extra)))
            return;   // only the main thread can read the details of the device
        Log("access", LogFields.Build(extra,
            ("device_id", Runtime.Current.DeviceId),
            ("country", client.Config?.Country),
            ("market", client.Config?.Market),
            ("app_version", Runtime.Current.Application.Version),
            ("os", client.Config?.Os)), CommonLogCodes.Access);
    }

    /// <summary>Logs that the player plays for the first time.</summary>
    /// <param name="installSource">where the player has heard of the game, if known</param>
    /// <param name="extra">further fields</param>
    public static void Register(string? installSource, IReadOnlyDictionary<string, object?>? extra = null) =>
        Log("register", LogFields.Build(extra,
            ("country", client.Config?.Country),
            ("os", client.Config?.Os),
            ("market", client.Config?.Market),
            ("install_source", installSource)), CommonLogCodes.Register);

    /// <summary>Logs a payment, which is sent at once.</summary>
    public static void LogPayment(
        int priceKrw, string productId, decimal price, string? currency, string? productName, string? priceText,
        IReadOnlyDictionary<string, object?>? extra = null, string? market = null)
    {
        var asShown = new OrderedDictionary<string, object?>
        {
            ["price"] = string.IsNullOrEmpty(priceText) ? JsonText.Write(price) : priceText,
            ["price_amount_micros"] = (long)Math.Round(price * 1_000_000),
            ["currency"] = currency,
        };
        Log(priceKrw.ToString(CultureInfo.InvariantCulture), LogFields.Build(extra,
            ("product_id", productId),
            ("price", price),
            ("market", string.IsNullOrEmpty(market) ? client.Config?.Market : market),
            ("product_name", productName),
            ("currency", currency),
            ("amount", price),
            ("optional_data", asShown)), CommonLogCodes.UserPay);
        RequestFlush();
    }

    public static void LogStageEnter(string? stageId, CommonLogLoadout? loadout, IReadOnlyDictionary<string, object?>? extra = null) =>
        Log("stage/enter", LogFields.Build(extra, ("stage_id", stageId)).AddLoadout(loadout), CommonLogCodes.UserAction);

    public static void LogStageGiveUp(
        int level, string? stageId, int stageFloor, int playTimeSec, CommonLogLoadout? loadout, IReadOnlyDictionary<string, object?>? extra = null) =>
        Log("stage/giveup", LogFields.Build(extra,
            ("level", level),
            ("stage_id", stageId),
            ("stage_floor", stageFloor),
            ("play_time", playTimeSec)).AddLoadout(loadout), CommonLogCodes.UserAction);

    public static void LogStageClear(
        bool success, int level, string? stageId, int stageFloor, int playTimeSec, CommonLogLoadout? loadout, IReadOnlyDictionary<string, object?>? extra = null) =>
        Log(success ? "stage/clear/success" : "stage/clear/fail", LogFields.Build(extra,
            ("level", level),
            ("stage_id", stageId),
            ("stage_floor", stageFloor),
            ("result", success ? "clear" : "fail"),
            ("play_time", playTimeSec)).AddLoadout(loadout), CommonLogCodes.UserAction);

    /// <param name="level">the player's level</param>
    /// <param name="statPoints">the points spent on each stat</param>
    /// <param name="extra">further fields</param>
    public static void LogHeroUpgrade(int level, IReadOnlyDictionary<string, int> statPoints, IReadOnlyDictionary<string, object?>? extra = null) =>
        Log("hero/upgrade", LogFields.Build(extra, ("level", level)).AddStats(statPoints), CommonLogCodes.UserAction);

    public static void LogCurrencyIncrease(string currencyType, long amount, string? reason, IReadOnlyDictionary<string, object?>? extra = null) =>
        LogCurrency(currencyType, "incr", amount, reason, extra);

    public static void LogCurrencyDecrease(string currencyType, long amount, string? reason, IReadOnlyDictionary<string, object?>? extra = null) =>
        LogCurrency(currencyType, "decr", amount, reason, extra);

    public static void LogShopShow(
        string? stageId, int stageFloor, IEnumerable<CommonLogShopItem?>? items, IReadOnlyDictionary<string, object?>? extra = null) =>
        Log("shop/show", LogFields.Build(extra,
            ("stage_id", stageId),
            ("stage_floor", stageFloor),
            ("items", (items ?? []).OfType<CommonLogShopItem>().Select(LogFields.ShopItemToFields).ToArray())), CommonLogCodes.Stats);

    public static void LogShopBuy(string? stageId, int stageFloor, CommonLogShopItem? item, IReadOnlyDictionary<string, object?>? extra = null) =>
        Log("shop/buy", LogFields.Build(extra,
            ("stage_id", stageId),
            ("stage_floor", stageFloor),
            ("item_type", item?.Type),
            ("item_id", item?.Id),
            ("item_grade", item?.Grade),
            ("price", item?.Price)), CommonLogCodes.Stats);

    private static void LogCurrency(string type, string change, long amount, string? reason, IReadOnlyDictionary<string, object?>? extra) =>
        Log($"currency/{type}/{change}", LogFields.Build(extra, ("reason", reason), ("amount", amount), ("currency_type", type)), CommonLogCodes.UserAction);
}
