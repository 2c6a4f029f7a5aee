using Engine;
using Sdk.Ads.Network;
using Sdk.Ads.Reports;

namespace Sdk.Ads.Units;

/// <summary>
/// One unit of the network, which holds one advertisement at a time: guards a request to show it, and ends it with one answer,
/// whatever the network does or leaves out.
/// </summary>
public abstract class QelAdTypeBase
{
    /// <summary>The clock stands while an advertisement fills the screen, so after so long its end has been lost.</summary>
    private const double SecondsUntilLost = 10;

    private static QelRequestCoroutine? host;

    private int shows;
    private bool isEnding;

    public event Action<QelAdTypeBase, ELogState>? LogStateRaised;

    public event Action<string>? Loaded;

    public event Action<string>? LoadFailed;

    public event Action<string>? Hidden;

    /// <summary>Of all units.</summary>
    public static bool IsDebugMode { get; set; }

    /// <summary>Where the advertisement is asked for that is shown now; 0 for none.</summary>
    public int placementId;

    /// <summary>What was asked for there; the unit may show another type.</summary>
    public EAdType placementType;

    public int tier;
    public AdUnitInfo? info;

    /// <summary>The advertisement that was shown has reached its goal.</summary>
    public bool completed;

    /// <summary>It was on the screen, and has nothing more to reach than its end.</summary>
    public bool isSeen;

    private Action<EResult>? showCallback;

    public IAdImpressionData? ImpressionData { get; set; }

    public EAdType AdType => info?.sheetData?.adType ?? EAdType.UNKNOWN;

    public string? AdUnitId => info?.sheetData?.adUnitId;

    protected static IAdNetwork Network => QelMaxHelper.Network ?? throw new InvalidOperationException("There is no network");

    /// <summary>Nobody hears of it any more.</summary>
    public virtual void Release() => (LogStateRaised, Loaded, LoadFailed, Hidden) = (null, null, null, null);

    public abstract bool IsReady();

    public abstract void Load();

    /// <summary>False when the network refuses.</summary>
    public abstract bool Show();

    /// <summary>Once the network is initialised.</summary>
    public abstract void Initialize();

    public void SetQelAdInfo(AdUnitInfo value)
    {
        if (!host.Exists())
            host = QelRequestCoroutine.Create("QelAdRequest");
        info = value;
    }

    /// <summary>Answers once, now or when the advertisement is over. Type and tier are for the log.</summary>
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
            RaiseHidden(AdUnitId ?? "");   // it is lost all the same, and the next one is to be loaded
        Answer(EResult.SHOWN_FAILED);
    }

    /// <summary>The network says that it is over. The answer comes a little later, because a reward may still be on its way.</summary>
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

    /// <summary>Answers the request in progress, if there is one.</summary>
    public void FinishShow()
    {
        if (placementId == 0)
            return;
        shows++;   // whatever else wants to end this one comes too late
        NotifyShowEnd(placementId);
        Answer(completed ? EResult.SHOWN_SUCCESS : EResult.SHOWN_FAILED);
    }

    /// <summary>The same without the network's word that it is over: what was seen counts.</summary>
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

    /// <summary>Calls the network. What it throws is logged and ends here.</summary>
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
        RaiseHidden(AdUnitId ?? "");   // else nothing would be loaded in its place
        FinishUntold();
    }
}
