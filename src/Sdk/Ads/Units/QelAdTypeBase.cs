using Engine;
using Sdk.Ads.Network;
using Sdk.Ads.Reports;

namespace Sdk.Ads.Units;

/// <summary>
/// One ad unit of the network, which holds one advertisement at a time. It allows only one request to show it at a time, and ends each with
/// exactly one answer, even when the network never reports the end.
/// </summary>
public abstract class QelAdTypeBase
{
    /// <summary>
    /// If the network has not reported the end of an advertisement after these seconds, the report counts as lost. They are counted by the game's clock,
    /// which stands still while an advertisement fills the screen.
    /// </summary>
    private const double SecondsUntilLost = 10;

    private static QelRequestCoroutine? host;

    private int shows;
    private bool isEnding;

    public event Action<QelAdTypeBase, ELogState>? LogStateRaised;

    public event Action<string>? Loaded;

    public event Action<string>? LoadFailed;

    public event Action<string>? Hidden;

    /// <summary>Whether every step is logged, for all ad units.</summary>
    public static bool IsDebugMode { get; set; }

    /// <summary>The placement for which an advertisement is being shown; 0 for none.</summary>
    public int placementId;

    /// <summary>The type that the placement has asked for; the unit may show another one.</summary>
    public EAdType placementType;

    public int tier;
    public AdUnitInfo? info;

    /// <summary>Whether the advertisement that is being shown has reached its goal, such as a reward.</summary>
    public bool completed;

    /// <summary>Whether the advertisement was visible and only its end is still missing.</summary>
    public bool isSeen;

    private Action<EResult>? showCallback;

    public IAdImpressionData? ImpressionData { get; set; }

    public EAdType AdType => info?.sheetData?.adType ?? EAdType.UNKNOWN;

    public string? AdUnitId => info?.sheetData?.adUnitId;

    protected static IAdNetwork Network => QelMaxHelper.Network ?? throw new InvalidOperationException("There is no network");

    public virtual void Release() => (LogStateRaised, Loaded, LoadFailed, Hidden) = (null, null, null, null);

    public abstract bool IsReady();

    public abstract void Load();

    /// <summary>Starts showing the advertisement; false when the network refuses.</summary>
    public abstract bool Show();

    /// <summary>Called once the network is initialised.</summary>
    public abstract void Initialize();

    public void SetQelAdInfo(AdUnitInfo value)
    {
        if (!host.Exists())
            host = QelRequestCoroutine.Create("QelAdRequest");
        info = value;
    }

    /// <summary>Shows an advertisement and calls back once, either at once or when it is over. Type and tier are only logged.</summary>
    public void ShowAd(int placementId, EAdType placementType, int tier, Action<EResult>? callback)
    {
        if (placementId == 0)
        {
            Log($"[ShowAd] placement id is wrong({placementId}).");
            callback?.Invoke(EResult.WRONG_PLACEMENT_ID);
            return;
        }
        if (this.placementId >= 1)
        {
            Log("[ShowAd] ad is running.");
            callback?.Invoke(EResult.ALREADY_RUNNING);
            return;
        }
        if (!IsReady())
        {
            Log("[ShowAd] need request ad.");
            callback?.Invoke(EResult.NO_FILLED);
            return;
        }
        (this.placementId, this.placementType, this.tier) = (placementId, placementType, tier);
        if (!SatisfyCondition(placementId))
        {
            (this.placementId, this.tier) = (0, 0);
            Log("ad is not usable.");
            callback?.Invoke(EResult.CUSTOME_CONDITION_FALSE);
            return;
        }
        (completed, isSeen, isEnding, showCallback) = (false, false, false, callback);
        shows++;
        NotifyShowStart(placementId);
        if (Show())
        {
            EndWhenLost(shows).Forget();
            return;
        }
        NotifyShowEnd(placementId);
        completed = false;
        if (!IsReady())
            RaiseHidden(AdUnitId ?? "");   // the failure may have used the advertisement up; then the next one must be loaded
        Answer(EResult.SHOWN_FAILED);
    }

    /// <summary>Called when the network reports the end. The answer follows a little later, because the reward may be reported after that.</summary>
    public void FinishShowAfter(float seconds)
    {
        var show = shows;
        isEnding = true;
        RunDelayed(() =>
        {
            if (show == shows)
                FinishShow();
        }, seconds);
    }

    /// <summary>Answers the current request, if there is one.</summary>
    public void FinishShow()
    {
        if (placementId == 0)
            return;
        shows++;   // tells delayed ends of this request that it is over, so that they do nothing
        NotifyShowEnd(placementId);
        Answer(completed ? EResult.SHOWN_SUCCESS : EResult.SHOWN_FAILED);
    }

    /// <summary>Like <see cref="FinishShow"/>, but for an advertisement whose end the network has never reported. If it was visible, it counts as seen.</summary>
    public void FinishUntold()
    {
        completed |= isSeen;
        FinishShow();
    }

    public bool SatisfyCondition(int placementId)
    {
        try
        {
            return info?.showCondition?.Invoke(placementId) ?? true;
        }
        catch (Exception error)
        {
            LogError($"[SatisfyCondition] {error.Message}");
            return false;
        }
    }

    public void RaiseLogState(ELogState state) => LogStateRaised?.Invoke(this, state);

    public void RaiseLoaded(string id) => Loaded?.Invoke(id);

    public void RaiseLoadFailed(string id) => LoadFailed?.Invoke(id);

    public void RaiseHidden(string id) => Hidden?.Invoke(id);

    public void RunDelayed(Action action, float seconds)
    {
        if (host.Exists())
            host.RequestWithDelay(action, seconds);
    }

    public void NotifyShowStart(int placementId) => info?.onBeforeShow?.Invoke(placementId);

    public void NotifyShowEnd(int placementId) => info?.onAfterShow?.Invoke(placementId);

    protected static void Log(string inParam)
    {
        if (IsDebugMode)
            Engine.Log.Info($"[QelAdMediation]{inParam}");
    }

    protected static void LogError(string text) => Engine.Log.Error($"[QelAdMediation]{text}");

    /// <summary>Calls the network, and logs any exception instead of passing it on.</summary>
    protected static bool Try(Action call, string where = "")
    {
        try
        {
            call();
            return true;
        }
        catch (Exception error)
        {
            LogError(where + error.Message);
            return false;
        }
    }

    private void Answer(EResult result)
    {
        var callback = showCallback;
        try
        {
            callback?.Invoke(result);
        }
        finally
        {
            (placementId, showCallback) = (0, null);
        }
    }

    private async Task EndWhenLost(int show)
    {
        await Wait.RealSeconds(SecondsUntilLost);
        if (show != shows || isEnding || !host.Exists())
            return;
        Engine.Log.Warning($"[QelAdMediation]The network has not said how {AdUnitId} ended");
        RaiseHidden(AdUnitId ?? "");   // counts as closed, because otherwise no other advertisement would be loaded
        FinishUntold();
    }
}
