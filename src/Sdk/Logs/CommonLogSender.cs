using Engine;

namespace Sdk.Logs;

/// <summary>Decides when logs are sent, in which batches, and what happens to them afterwards. Payments come first, one by one.</summary>
internal sealed class CommonLogSender(CommonLogClient client)
{
    private const int MostPayments = 10;   // the most payments that are sent in one round
    private const float LongestWaitSec = 300;
    private const int MostDoublings = 5;

    private bool isFlushRequested;
    private int retryCount;
    private double nextFlushAt;

    /// <summary>Whether logs are on their way, and the collector has not answered yet.</summary>
    public bool IsFlushing { get; private set; }

    private static double Now => Runtime.Current.Clock.RealTime;

    private QelCommonLogConfig Config => client.Config!;

    private CommonLogQueue Queue => client.Queue!;

    public void RequestFlush() => (isFlushRequested, nextFlushAt) = (true, 0);

    /// <summary>Sends the logs before their time, because many are waiting. Does nothing if the server has just failed.</summary>
    public void FlushEarly()
    {
        if (retryCount == 0)
            RequestFlush();
    }

    public void WaitForNextFlush() => nextFlushAt = Now + Config.FlushIntervalSec;

    public void Tick()
    {
        if (client.Config != null && Now >= nextFlushAt)
            Flush();
    }

    public void FlushNow()
    {
        if (client.Config == null)
            return;
        Queue.Save();
        Flush();
    }

    private void Flush()
    {
        if (!IsFlushing && Queue.Count > 0 && Config.HasCollector)
            FlushAsync().Forget();
    }

    private async Task FlushAsync()
    {
        (isFlushRequested, IsFlushing) = (false, true);
        try
        {
            var userId = client.UserId;
            var payments = Queue.Take(MostPayments, userId, entry => entry.Code == CommonLogCodes.UserPay);
            foreach (var payment in payments)
            {
                if (await CommonLogTransport.SendSingle(Config.SingleUrl, Config.GameCode, payment, Config.VerboseLog) == QelCommonLogSendResult.Retry)
                {
                    ScheduleRetry();
                    return;
                }
                Queue.Remove([payment]);
            }
            await FlushBatch(userId, hasPaid: payments.Count > 0);
        }
        catch (Exception error)
        {
            Log.Error($"{QelCommonLog.Tag} flush 예외", error);
            WaitForNextFlush();
        }
        finally
        {
            IsFlushing = false;
        }
    }

    private async Task FlushBatch(string userId, bool hasPaid)
    {
        var batch = Queue.Take(Config.FlushThreshold, userId, entry => entry.Code != CommonLogCodes.UserPay);
        if (batch.Count == 0)
        {
            if (hasPaid)
                retryCount = 0;
            WaitForNextFlush();
            return;
        }
        if (await CommonLogTransport.SendBulk(Config.BulkUrl, Config.GameCode, batch, Config.VerboseLog) == QelCommonLogSendResult.Retry)
        {
            ScheduleRetry();
            return;
        }
        Queue.Remove(batch);
        retryCount = 0;
        if (Queue.Count >= Config.FlushThreshold || isFlushRequested)
            nextFlushAt = 0;
        else
            WaitForNextFlush();
    }

    private void ScheduleRetry()
    {
        retryCount++;
        nextFlushAt = Now + Math.Min(LongestWaitSec, Config.FlushIntervalSec * (1 << Math.Min(retryCount, MostDoublings)));
    }
}
