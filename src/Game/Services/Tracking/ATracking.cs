namespace Game.Services.Tracking;

/// <summary>
/// The hub of all reports: passes each one on to every tracker. Steps of new players, and events that are marked as unique, are reported only once.
/// </summary>
public sealed class ATracking : SceneObject, ITracker
{
    private readonly List<ITracker> trackers = [];

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    public void Register(ITracker tracker) => trackers.Add(tracker);

    public void Unregister(ITracker tracker) => trackers.Remove(tracker);

    public void LogEvent(EventParam param)
    {
        var key = string.IsNullOrEmpty(param.Param1) ? param.Name : $"{param.Name}:{param.Param1}";
        if (param.IsUnique && Stored.Has(key))
            return;
        Tell(tracker => tracker.LogEvent(param));
        if (param.IsUnique)
            Remember(key);
    }

    public void LogStep(string step)
    {
        if (Stored.Has(step))
            return;
        Tell(tracker => tracker.LogStep(step));
        Remember(step);
    }

    public void LogProgressionStart(ContentsParam param) => Tell(tracker => tracker.LogProgressionStart(param));

    public void LogProgressionComplete(ContentsParam param) => Tell(tracker => tracker.LogProgressionComplete(param));

    public void LogProgressionFail(ContentsParam param) => Tell(tracker => tracker.LogProgressionFail(param));

    public void LogCurrencyEarned(CurrencyParam param) => Tell(tracker => tracker.LogCurrencyEarned(param));

    public void LogCurrencySpent(CurrencyParam param) => Tell(tracker => tracker.LogCurrencySpent(param));

    public void LogScore(ScoreParam param) => Tell(tracker => tracker.LogScore(param));

    public void LogPurchase(InAppPurchaseParam param) => Tell(tracker => tracker.LogPurchase(param));

    private static void Remember(string key) => Stored.SetInt(key, 1);

    // A report that fails must neither disturb the game nor keep the report from the other trackers.
    private void Tell(Action<ITracker> report)
    {
        foreach (var tracker in trackers)
        {
            try
            {
                report(tracker);
            }
            catch (Exception exception)
            {
                Log.Error($"[Tracking] {tracker.GetType().Name}", exception);
            }
        }
    }
}
