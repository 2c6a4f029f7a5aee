namespace Game.Services.Tracking;

/// <summary>
/// Base of the trackers, one for each service that wants reports. Here each report does nothing, so a tracker overrides
/// only those that its service wants.
/// </summary>
public abstract class Tracker : SceneObject, ITracker
{
    protected override void Init() => Runtime.Current.Application.Ended += ReportRest;

    protected override void Release()
    {
        base.Release();
        Runtime.Current.Application.Ended -= ReportRest;
    }

    public virtual void LogEvent(EventParam param) { }

    public virtual void LogStep(string step) { }

    public virtual void LogProgressionStart(ContentsParam param) { }

    public virtual void LogProgressionComplete(ContentsParam param) { }

    public virtual void LogProgressionFail(ContentsParam param) { }

    public virtual void LogCurrencyEarned(CurrencyParam param) { }

    public virtual void LogCurrencySpent(CurrencyParam param) { }

    public virtual void LogScore(ScoreParam param) { }

    public virtual void LogPurchase(InAppPurchaseParam param) { }

    // Sends the reports that are left when the game closes, as there will be no further frame.
    private void ReportRest() => Tick(0);
}
