using System.Collections.Concurrent;
using System.Globalization;
using Engine;
using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>
/// Takes logs, completes their fields and adds them to the queue. Only <see cref="Log"/> and <see cref="DeferToMainThread"/> may be called
/// from other threads.
/// </summary>
internal sealed class CommonLogClient
{
    private const string FileName = "qel_common_log_queue.jsonl";
    private const int MostPendingLogs = 200;
    private const int MostDeferredCalls = 1000;

    private readonly ConcurrentQueue<Action> deferredCalls = [];
    private readonly List<PendingLog> pendingLogs = [];   // logs from before the game was identified
    private long sequence;

    public CommonLogClient() => Sender = new CommonLogSender(this);

    public QelCommonLogConfig? Config { get; private set; }

    public CommonLogQueue? Queue { get; private set; }

    public QelCommonLogRunner? Runner { get; private set; }

    public CommonLogSender Sender { get; }

    public bool Enabled { get; set; } = true;

    public int? Level { get; set; }

    public string? CurrentStageId { get; set; }

    public string UserId
    {
        get
        {
            try
            {
                return Config?.UserIdProvider?.Invoke() ?? "";
            }
            catch (Exception)
            {
                return "";   // the game could not tell the player's id, so the logs wait as if nobody had signed in
            }
        }
    }

    public void Initialize(QelCommonLogConfig config)
    {
        if (!Runtime.Current.Routines.IsMainThread)
        {
            Engine.Log.Error($"{QelCommonLog.Tag} Initialize는 메인 스레드에서 호출해야 함 — 무시");
            return;
        }
        if (Config != null)
        {
            Engine.Log.Warning($"{QelCommonLog.Tag} 이미 초기화됨 — 무시");
            return;
        }
        Config = config;
        var folder = Runtime.Current.Options.DataFolder;
        Queue = new CommonLogQueue(config.MaxQueueSize, folder == null ? "" : Path.Combine(folder.Cache, FileName));
        Queue.Load();
        Queue.MigrateFrom(folder == null ? "" : Path.Combine(folder.Own, FileName));
        Sender.WaitForNextFlush();
        Runner = QelCommonLogRunner.Create(config);
        foreach (var log in pendingLogs)
            EnqueueLog(log);
        pendingLogs.Clear();
        Engine.Log.Info($"{QelCommonLog.Tag} 초기화 v{QelCommonLog.Version} - GameCode: {config.GameCode}, IsService: {config.IsService}, Url: {config.BulkUrl}");
    }

    public void Log(string name, IReadOnlyDictionary<string, object?>? fields, string code)
    {
        if (!Enabled)
            return;
        try
        {
            // Fields that come from another thread are copied, because the caller may change them before the next frame.
            var isElsewhere = !Runtime.Current.Routines.IsMainThread;
            var log = new PendingLog(name, code, isElsewhere && fields != null ? Copy(fields) : fields, Runtime.Current.Clock.UtcNow);
            if (!isElsewhere || !DeferToMainThread(() => LogOnMainThread(log)))
                LogOnMainThread(log);
        }
        catch (Exception error)
        {
            Engine.Log.Error($"{QelCommonLog.Tag} {name} 기록 실패", error);
        }
    }

    /// <summary>
    /// Makes sure that a call runs on the main thread. On another thread it returns true, and the call runs in the next frame, or is dropped when too many
    /// are waiting. On the main thread it returns false, and the caller does the work itself.
    /// </summary>
    public bool DeferToMainThread(Action call)
    {
        if (Runtime.Current.Routines.IsMainThread)
            return false;
        if (deferredCalls.Count >= MostDeferredCalls)
            Engine.Log.Warning($"{QelCommonLog.Tag} 다른 스레드 호출 대기열 초과 — 버림");
        else
            deferredCalls.Enqueue(call);
        return true;
    }

    public void Tick()
    {
        DrainMainThreadCalls();
        Sender.Tick();
        Queue?.SaveInBackground();
    }

    private void DrainMainThreadCalls()
    {
        while (deferredCalls.TryDequeue(out var call))
        {
            try
            {
                call();
            }
            catch (Exception error)
            {
                Engine.Log.Error($"{QelCommonLog.Tag} 다른 스레드 호출 처리 실패", error);
            }
        }
    }

    private void LogOnMainThread(PendingLog log)
    {
        if (!Enabled)
            return;
        if (string.IsNullOrEmpty(log.Name))
            Engine.Log.Error($"{QelCommonLog.Tag} logName이 비어 있음");
        else if (!CommonLogCodes.Has(log.Code))
            Engine.Log.Error($"{QelCommonLog.Tag} 허용되지 않은 code: {log.Code} ({log.Name})");
        else if (Config != null)
            EnqueueLog(log);
        else if (pendingLogs.Count < MostPendingLogs)
            pendingLogs.Add(log with { Fields = log.Fields == null ? null : Copy(log.Fields) });
    }

    private void EnqueueLog(PendingLog log)
    {
        string vars;
        try
        {
            vars = JsonText.Write(AddStandardFields(log));
        }
        catch (Exception error)
        {
            Engine.Log.Error($"{QelCommonLog.Tag} {log.Name} vars 직렬화 실패", error);
            return;
        }
        Queue!.Enqueue(new CommonLogEntry { UserId = UserId, Code = log.Code, Message = log.Name, Vars = vars });
        if (Config!.VerboseLog)
            Engine.Log.Info($"{QelCommonLog.Tag} enqueue {log.Code}/{log.Name} {vars}");
        if (Queue.Count >= Config.FlushThreshold)
            Sender.FlushEarly();
    }

    // Adds the fields that all logs have, without replacing those of the caller.
    private OrderedDictionary<string, object?> AddStandardFields(PendingLog log)
    {
        var all = log.Fields == null ? [] : Copy(log.Fields);
        all.TryAdd("lid", Guid.NewGuid().ToString("N"));
        all.TryAdd("seq", ++sequence);
        all.TryAdd("created", log.CreatedUtc.ToString("yyyy-MM-dd HH:mm:ss+00", CultureInfo.InvariantCulture));
        all.TryAdd("os", Config!.Os);
        all.TryAdd("market", Config.Market);
        all.TryAdd("country", Config.Country);
        all.TryAdd("ver", Runtime.Current.Application.Version);
        all.TryAdd("sdk", QelCommonLog.Version);
        for (var i = 0; i < all.Count; i++)
        {
            if (all.GetAt(i).Value == null)
                all.SetAt(i, Array.Empty<object>());   // an empty list tells the collector that the value is unknown
        }
        return all;
    }

    private static OrderedDictionary<string, object?> Copy(IReadOnlyDictionary<string, object?> fields) => new(fields);

    private readonly record struct PendingLog(string Name, string Code, IReadOnlyDictionary<string, object?>? Fields, DateTime CreatedUtc);
}
