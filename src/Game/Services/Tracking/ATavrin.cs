using Game.Platform.Accounts;
using Game.Services.Consent;
using Game.Services.Remote;
using Sdk.Ads;
using Sdk.Ads.Mediation;
using Sdk.Analytics;
using Sdk.Logs;

namespace Game.Services.Tracking;

/// <summary>Reports to the maker's own log: who plays, who is new, and what comes and goes, in currencies and in money.</summary>
public sealed class ATavrin : Tracker
{
    private const string WebStore = "orvell";
    private const string NewcomerKey = "RegisterPending";
    private const float SecondsForSource = 20;

    private readonly Queue<Action> waiting = [];
    private string lastUser = "";
    private bool isReady;

    /// <summary>Whether coupons can be used in this build.</summary>
    public static bool IsCouponEnabled() => true;

    /// <summary>The player is offered an advertisement with a reward.</summary>
    public static void LogRewardedAd(int placementId) => LogAdExposure(EAdType.REWARDED_VIDEO, placementId, tier: 1);

    /// <summary>The same for any kind of advertisement. Who has paid to be spared gets no offers.</summary>
    public static void LogAdExposure(EAdType type, int placementId, int tier)
    {
        if (!DataBase.Current.GetStore().GetStoreVIP().IsAdFree())
            AdMediationFacade.Instance.SendExposureLog(type, placementId, tier);
    }

    /// <summary>What was paid in the web store has no row in the game's tables.</summary>
    public static void LogWebStorePayment(InAppPurchaseParam param)
    {
        RemoteConfigFirebase.ToKrw(param.Price, param.Currency, out var won);
        // The order's number is that of the log: however often it is told, it counts once.
        LogPayment(won, param, new Dictionary<string, object?> { ["lid"] = $"{WebStore}-{param.TransactionID}" }, WebStore);
    }

    public override void LogEvent(EventParam param)
    {
        if (param.Name != "Signup")
            return;
        Runtime.Current.Settings.SetInt(NewcomerKey, 1);
        waiting.Enqueue(RegisterWithSource);
    }

    public override void LogCurrencyEarned(CurrencyParam param) => waiting.Enqueue(() => ACommonLog.CurrencyChanged(this, param, increase: true));

    public override void LogCurrencySpent(CurrencyParam param) => waiting.Enqueue(() => ACommonLog.CurrencyChanged(this, param, increase: false));

    public override void LogPurchase(InAppPurchaseParam param) => waiting.Enqueue(() =>
    {
        if (param.IsWebStore)
            LogWebStorePayment(param);
        else
            LogStorePayment(param);
    });

    protected override void Init()
    {
        base.Init();
        var (settings, isForTesters) = (LogSettings.Instance, Runtime.Current.Options.IsForTesters);
        var config = new QelCommonLogConfig
        {
            GameCode = isForTesters ? settings.developmentGameCode : settings.gameCode,
            IsService = !isForTesters,
            UserIdProvider = () => AuthService.UserId,
            Os = "i",
            Market = "appstore",
            Country = Region.TwoLetterCode,
        };
        if (!AgreementPrefs.AllowsReports || !config.HasCollector)
            return;   // nothing is kept for nobody
        QelCommonLog.Initialize(config);
        if (Runtime.Current.Settings.Has(NewcomerKey))
            waiting.Enqueue(RegisterWithSource);   // the last process has ended before it could
    }

    protected override void Tick(float deltaTime)
    {
        if (!AuthService.IsSignedIn)
            return;
        if (AuthService.UserId is { Length: > 0 } user && user != lastUser)
        {
            lastUser = user;
            QelCommonLog.Access();
            ACommonLog.RefreshContext(this);
        }
        if (!isReady)
        {
            isReady = true;
            return;
        }
        while (waiting.TryDequeue(out var report))
            report();
    }

    private static void RegisterWithSource() => AppsFlyerInstallSource.WhenResolved(source =>
    {
        QelCommonLog.Register(source);
        Runtime.Current.Settings.Delete(NewcomerKey);
        Runtime.Current.Settings.SaveInBackground();   // else a process that is killed soon registers him twice
    }, SecondsForSource);

    private static void LogPayment(int won, InAppPurchaseParam param, Dictionary<string, object?>? extra = null, string? market = null) =>
        QelCommonLog.LogPayment(won, param.Pid, param.Price, param.Currency, param.ProductName, param.PriceText, extra, market);

    private void LogStorePayment(InAppPurchaseParam param)
    {
        var row = this.GetTableStore().FindStoreProductByPid(param.Pid);
        LogPayment(RemoteConfigFirebase.ToKrw(param.Price, param.Currency, out var won) ? won : row.KRW, param);
    }
}
