using Game.Platform.Accounts;
using Game.Platform.Mail;
using Game.Services.Consent;
using Game.Services.Remote;
using Sdk.Ads;
using Sdk.Ads.Mediation;
using Sdk.Analytics;
using Sdk.Logs;

namespace Game.Services.Tracking;

/// <summary>Reports to the maker's own log: who plays, who is new, and which currencies and payments come and go.</summary>
public sealed class ATavrin : Tracker
{
    private const string NewcomerKey = "RegisterPending";
    private const float SecondsForSource = 20;

    private readonly Queue<Action> waiting = [];
    private string lastUser = "";
    private bool isReady;

    public static bool IsCouponEnabled() => true;

    /// <summary>Reports that the player is offered an advertisement with a reward.</summary>
    public static void LogRewardedAd(int placementId) => LogAdExposure(EAdType.REWARDED_VIDEO, placementId, tier: 1);

    /// <summary>
    /// Reports that the player is offered an advertisement of any kind. Players who have paid for an ad-free game are offered
    /// none.
    /// </summary>
    public static void LogAdExposure(EAdType type, int placementId, int tier)
    {
        if (!DataBase.Current.GetStore().GetStoreVIP().IsAdFree())
            AdMediationFacade.Instance.SendExposureLog(type, placementId, tier);
    }

    /// <summary>Reports a payment in the web store, whose products have no row in the game's tables.</summary>
    public static void LogWebStorePayment(InAppPurchaseParam param)
    {
        RemoteConfigFirebase.ToKrw(param.Price, param.Currency, out var won);
        // The log gets the order's number as the line's own, so that an order that is reported twice counts once.
        LogPayment(won, param, new Dictionary<string, object?> { ["lid"] = $"{PaymentRecord.WebStore}-{param.TransactionID}" }, PaymentRecord.WebStore);
    }

    public override void LogEvent(EventParam param)
    {
        if (param.Name != "Signup")
            return;
        Runtime.Current.Settings.SetInt(NewcomerKey, 1);
        waiting.Enqueue(RegisterWithSource);
    }

    public override void LogCurrencyEarned(CurrencyParam param) => waiting.Enqueue(() => ACommonLog.CurrencyChanged(param, increase: true));

    public override void LogCurrencySpent(CurrencyParam param) => waiting.Enqueue(() => ACommonLog.CurrencyChanged(param, increase: false));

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
            return;   // without the player's consent or a collector there is nobody to report to
        QelCommonLog.Initialize(config);
        if (Runtime.Current.Settings.Has(NewcomerKey))
            waiting.Enqueue(RegisterWithSource);   // registers the new player now, since the game ended last time before that was done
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
        Runtime.Current.Settings.SaveInBackground();   // saved at once, since a game that is killed soon would otherwise register the player twice
    }, SecondsForSource);

    private static void LogPayment(int won, InAppPurchaseParam param, Dictionary<string, object?>? extra = null, string? market = null) =>
        QelCommonLog.LogPayment(won, param.Pid, param.Price, param.Currency, param.ProductName, param.PriceText, extra, market);

    private void LogStorePayment(InAppPurchaseParam param)
    {
        var row = this.GetTableStore().FindStoreProductByPid(param.Pid);
        LogPayment(RemoteConfigFirebase.ToKrw(param.Price, param.Currency, out var won) ? won : row.KRW, param);
    }
}
