/*
 * Drives QelMaxHelper by hand from a panel of buttons and writes each outcome to the log in Lines.
 * The constructor installs the test network, which the start and the consent button rely on;
 * OnStart then subscribes to the ad events and OnDestroyed unsubscribes. WriteControls draws the
 * sections and acts on a press at once, while longer work runs in StartFirebase and
 * StartMediation. OnFrame refreshes the readiness flags that the panel shows. The show buttons do
 * nothing but write a notice until the mediation is initialized.
 */
using System.Globalization;
using Engine;
using Engine.UI.Panels;
using Sdk.Ads;
using Sdk.Ads.House;
using Sdk.Ads.Reports;
using Sdk.Analytics;
using Sdk.Consent;
using Sdk.Push;
using Sdk.Remote;

namespace Testers.Ads;

/// <summary>Starts the mediation with its own ad units, shows advertisements of each kind, and lists everything that happens to them.</summary>
internal sealed class AdMediationCenterTestUI : AdTestPanel
{
    private const string UserId = "test_user";
    private const double SecondsBetweenLooks = 1;

    /// <summary>
    /// The order matters: isReady uses the same indexes, and the status label reads 0 as rewarded,
    /// 1 as interstitial and 2 as banner.
    /// </summary>
    private static readonly EAdType[] types = [EAdType.REWARDED_VIDEO, EAdType.INTERSTITIAL_AD, EAdType.BANNER];

    private readonly HouseSettings settings;
    private readonly ConsentSection consent;
    private readonly AnzuSection anzu;
    /// <summary>
    /// The answers of the last look, kept so that drawing the panel need not ask the mediation
    /// again.
    /// </summary>
    private readonly bool[] isReady = new bool[types.Length];
    private double nextLook;
    /// <summary>
    /// Becomes true only after the dependency check has succeeded, so a failed start can be tried
    /// again with the same button.
    /// </summary>
    private bool firebaseReady;

    /// <summary>
    /// The network is set here, before any button can be pressed; the consent button uses it
    /// without a null check. Both sections receive Lines, so their messages appear in the same log.
    /// </summary>
    public AdMediationCenterTestUI()
        : base("[AdMediationTest]", logHeight: 150)
    {
        AdTestConfig.Reset();
        settings = AdTestConfig.ReadNetwork();
        QelMaxHelper.Network = new HouseNetwork(settings, Runtime.Current.Options.RandomSeed);
        consent = new ConsentSection(Lines);
        anzu = new AnzuSection(Lines);
    }

    protected override void OnStart()
    {
        QelMaxHelper.AddAdEventListener(OnAdEvent);
        Lines.Write("AdMediationCenterTestUI Started");
    }

    protected override void OnFrame(float frameTime)
    {
        // Until the mediation is initialized the flags keep their initial false and no look is
        // scheduled, so the first look follows soon after the start.
        if (!QelMaxHelper.IsInitialized() || Runtime.Current.Clock.GameTime < nextLook)
            return;
        // Counted from now and not from the time that was due, so a long frame is followed by one
        // look and not by several to catch up.
        nextLook = Runtime.Current.Clock.GameTime + SecondsBetweenLooks;
        for (var i = 0; i < types.Length; i++)
            isReady[i] = QelMaxHelper.IsAdReady(types[i]);
    }

    protected override void OnDestroyed()
    {
        // The helper is static and outlives this panel. Without this it would keep the panel in
        // memory and go on writing events to its log.
        QelMaxHelper.RemoveAdEventListener(OnAdEvent);
        anzu.Release();
    }

    /// <summary>
    /// Press both draws a button and tells whether it was pressed, so the code under each condition
    /// runs only on a press. Whatever must last from one drawing to the next belongs in a field.
    /// </summary>
    protected override void WriteControls(PanelWriter panel)
    {
        panel.Label("=== Max SDK 광고 미디에이션 테스트 ===", Title);
        panel.Label($"SDK 상태: {Say(QelMaxHelper.IsInitialized())}", Text);
        if (QelMaxHelper.IsInitialized())
            panel.Label($"로드 상태: 리워드[{Mark(isReady[0])}] 전면[{Mark(isReady[1])}] 배너[{Mark(isReady[2])}]", Text);
        WriteDevices(panel);
        consent.Write(panel);
        WriteStart(panel);
        anzu.Write(panel);
        WriteShows(panel);
        Begin(panel, "[ 우선순위별 로드 상태 ]");
        if (Press(panel, "전체 로드 상태 확인"))
            ListLoads();
    }

    private static string Say(bool isDone) => isDone ? "<color=green>초기화됨</color>" : "<color=red>미초기화</color>";

    private static string Mark(bool isSo) => isSo ? "O" : "X";

    private void WriteDevices(PanelWriter panel)
    {
        Begin(panel, "[ 테스트 기기 설정 ]");
        if (Press(panel, "광고 ID 확인 (GAID/IDFA)"))
        {
            QelMaxHelper.CopyAdvertisingId();
            Lines.Write("광고 ID 클립보드 복사 시도");
        }
        if (Press(panel, $"테스트 기기 등록 ({AdTestConfig.TEST_DEVICE_IDS.Count}개)"))
            RegisterDevices(AdTestConfig.TEST_DEVICE_IDS);
        if (Press(panel, "User ID 변경"))
        {
            // Changes the id in the mediation only; the callback given to the ad log still returns
            // UserId.
            QelMaxHelper.SetUserId("test_userId");
            Lines.Write("User ID 변경: test_userId");
        }
        using (panel.Row())
        {
            if (Press(panel, "상세 로깅 ON"))
            {
                QelMaxHelper.SetVerboseLogging(true);
                Lines.Write("상세 로깅 활성화");
            }
            if (Press(panel, "Creative 디버거 ON"))
            {
                QelMaxHelper.SetCreativeDebuggerEnabled(true);
                Lines.Write("Creative 디버거 활성화 (광고 후 기기 흔들기)");
            }
        }
    }

    private void RegisterDevices(List<string> devices)
    {
        // An empty list ends here with a hint, and SetTestDevices is not called.
        if (devices.Count == 0)
        {
            Lines.Write("등록된 테스트 기기 ID 없음");
            Lines.Write("AdTestConfig.TEST_DEVICE_IDS에 추가하세요");
            return;
        }
        QelMaxHelper.SetTestDevices(devices);
        Lines.Write($"테스트 기기 {devices.Count}개 등록:");
        foreach (var device in devices)
            Lines.Write($"  - {device}");
    }

    private void WriteStart(PanelWriter panel)
    {
        Begin(panel, "[ MAX SDK 연동 ]");
        if (Press(panel, "MAX에 적용"))
        {
            // One answer sets both flags, in opposite directions: if ads may be requested, consent
            // is true and "do not sell" is false; otherwise the reverse.
            var canRequestAds = PrivacyConsent.Platform.CanRequestAds;
            QelMaxHelper.Network!.SetHasUserConsent(canRequestAds);
            QelMaxHelper.Network.SetDoNotSell(!canRequestAds);
            Lines.Write($"MAX SDK에 동의 상태 적용됨 - HasConsent: {canRequestAds}");
        }
        if (Press(panel, "Consent 리셋"))
        {
            PrivacyConsent.ResetConsent();
            Lines.Write("Consent 상태 초기화됨");
        }
        Begin(panel, "[ SDK 초기화 ]");
        panel.Label($"Firebase: {Say(firebaseReady)}", Text);
        // The task is not awaited, because drawing cannot wait for it. Its progress and its
        // failures show in the log.
        if (Press(panel, "Firebase 초기화"))
            StartFirebase().Forget();
        if (Press(panel, "Max SDK 초기화 (워터폴)"))
            StartMediation().Forget();
        if (Press(panel, "미디에이션 디버거 열기"))
        {
            if (!QelMaxHelper.IsInitialized())
                Lines.Write("SDK가 초기화되지 않음");
            QelMaxHelper.ShowMediationDebugger();
        }
    }

    private async Task StartFirebase()
    {
        if (firebaseReady)
        {
            Lines.Write("Firebase 이미 초기화됨");
            return;
        }
        Lines.Write("Firebase 초기화 시작...");
        try
        {
            var status = await FirebaseCloudMessagingHelper.DefaultMessaging.CheckDependencies();
            if (status != DependencyStatus.Available)
            {
                Lines.Write($"Firebase 초기화 실패: {status}");
                return;
            }
        }
        catch (Exception error)
        {
            // The innermost exception is shown, since a wrapper's message often says little about
            // the cause.
            Lines.Write($"Firebase 초기화 실패: {error.GetBaseException().Message}");
            return;
        }
        firebaseReady = true;
        var firebase = AnalyticsServices.Current.Firebase;
        firebase.Initialize(UserId);
        MaxFirebaseAnalytics.DebugLog = true;
        // Translates between the two signatures: the mediation's named values become an array of
        // name and object pairs for Report. It is assigned before Firebase is declared ready, so a
        // report made from then on finds its receiver.
        MaxFirebaseAnalytics.Service = (name, values) => firebase.Report(name, [.. values.Select(value => (value.Key, (object?)value.Value))]);
        MaxFirebaseAnalytics.SetFirebaseReady(true);
        Lines.Write("Firebase 초기화 완료 - Analytics 로깅 활성화");
    }

    /// <summary>
    /// The order of the steps counts: the waterfall and the ad log are set up first, then Facebook
    /// is started if needed, and the mediation itself is initialized last with the units from the
    /// settings.
    /// </summary>
    private async Task StartMediation()
    {
        if (QelMaxHelper.IsInitialized())
        {
            Lines.Write("이미 초기화됨");
            return;
        }
        QelMaxHelper.SetWaterfallConfig(30, 3, enabled: true);
        Lines.Write("Max SDK 초기화 시작");
        Lines.Write($"리워드: {ListUnits(EAdType.REWARDED_VIDEO)}");
        Lines.Write($"전면: {ListUnits(EAdType.INTERSTITIAL_AD)}");
        Lines.Write($"배너: {ListUnits(EAdType.BANNER)}");
        // The id and the tier are passed as functions, which the log can call when it needs them.
        QelMaxHelper.InitializeAdLog(() => UserId, () => "test_tier", AdTestConfig.DevelopmentAppId, isService: false);
        var facebook = AnalyticsServices.Current.Facebook;
        if (!facebook.IsInitialized)
        {
            facebook.Initialize("");
            // Initialization finishes later than the call returns, so the mediation is not
            // initialized until Facebook reports that it is ready.
            await Wait.Until(() => facebook.IsInitialized);
            Lines.Write("Facebook SDK 초기화 완료");
        }
        QelMaxHelper.Initialize([.. settings.units.Select(unit => new AdUnitSheetData(unit.type, unit.id, unit.tier))], UserId, "", debugMode: true);
    }

    /// <summary>
    /// Joins the ids by rising tier number, so units with tiers 3, 1 and 2 are listed as 1 → 2 → 3.
    /// Units of the same tier keep their order from the settings, and a type without units gives an
    /// empty text.
    /// </summary>
    private string ListUnits(EAdType type) => string.Join(" → ", settings.units.Where(unit => unit.type == type).OrderBy(unit => unit.tier).Select(unit => unit.id));

    private void WriteShows(PanelWriter panel)
    {
        Begin(panel, "[ Revenue 경쟁 (권장) ]");
        using (panel.Row())
        {
            if (Press(panel, "보상형 지면 (RV+INT)"))
                ShowByRevenue(EAdType.REWARDED_VIDEO, "보상형");
            if (Press(panel, "전면 지면 (INT+AO+BN)"))
                ShowByRevenue(EAdType.INTERSTITIAL_AD, "전면");
        }
        Begin(panel, "[ 개별 광고 Show ]");
        using (panel.Row())
        {
            if (Press(panel, "리워드"))
                ShowOne(EAdType.REWARDED_VIDEO);
            if (Press(panel, "전면"))
                ShowOne(EAdType.INTERSTITIAL_AD);
            if (Press(panel, "배너 보이기"))
                WhenInitialized(ShowBanner);
            if (Press(panel, "배너 숨기기"))
            {
                WhenInitialized(() =>
                {
                    QelMaxHelper.HideBanner();
                    Lines.Write("배너 숨김");
                });
            }
        }
    }

    /// <summary>
    /// Runs the action at once, within the same press, or writes a notice and drops it. Nothing is
    /// queued for later.
    /// </summary>
    private void WhenInitialized(Action action)
    {
        if (QelMaxHelper.IsInitialized())
            action();
        else
            Lines.Write("SDK 미초기화");
    }

    private void ShowByRevenue(EAdType type, string name) => WhenInitialized(() =>
    {
        Lines.Write($"Revenue 경쟁 Show: {name}");
        QelMaxHelper.ShowByRevenue(type, 1, 1, result =>
        {
            Lines.Write($"결과: {result}");
            // The reward is announced only for a rewarded placement that was shown successfully;
            // an interstitial placement writes just its result.
            if (result == EResult.SHOWN_SUCCESS && type == EAdType.REWARDED_VIDEO)
                Lines.Write("보상 지급!");
        });
    });

    private void ShowOne(EAdType type) => WhenInitialized(() =>
    {
        // Asks the mediation afresh, because the flags in isReady may be about a second old.
        if (!QelMaxHelper.IsAdReady(type))
        {
            Lines.Write($"{type} 로드되지 않음");
            return;
        }
        Lines.Write($"광고 Show: {type}");
        QelMaxHelper.ShowAd(type, type, 1, 1, result => Lines.Write($"결과: {result}"));
    });

    private void ShowBanner()
    {
        if (!QelMaxHelper.IsAdReady(EAdType.BANNER))
        {
            Lines.Write("배너 로드되지 않음");
            return;
        }
        QelMaxHelper.ShowBanner(201, EAdType.BANNER, 0);
        Lines.Write("배너 보이기 (placementId=201)");
    }

    /// <summary>
    /// Writes a heading, six lines for two types at three tiers each, and one for the banner. A
    /// line for app opening ads follows only if a unit id is configured for them.
    /// </summary>
    private void ListLoads()
    {
        Lines.Write("=== 로드 상태 ===");
        foreach (var (name, type) in new[] { ("리워드", EAdType.REWARDED_VIDEO), ("전면", EAdType.INTERSTITIAL_AD) })
        {
            foreach (var (tierName, tier) in new[] { ("HIGH", 1), ("MED", 2), ("MAIN", 3) })
                Lines.Write($"{name} {tierName}({tier}): {QelMaxHelper.IsAdReadyAtTier(type, tier)}");
        }
        Lines.Write($"배너: {QelMaxHelper.IsAdReady(EAdType.BANNER)}");
        if (AdTestConfig.MediatedAppOpenUnitId.Length > 0)
            Lines.Write($"앱오프닝: {QelMaxHelper.IsAdReady(EAdType.APP_OPENING)}");
    }

    /// <summary>
    /// Only the first 8 characters of the unit id are shown, and Math.Min keeps a shorter id from
    /// going out of range: "abc" gives "abc...". An event without impression data shows a revenue
    /// of 0.000000, and the invariant culture writes a decimal point on every machine.
    /// </summary>
    private void OnAdEvent(int adType, string code, int placementId, int tier, string adUnitId, int placementType, IAdImpressionData? impression) =>
        Lines.Write(string.Create(CultureInfo.InvariantCulture, $"[AD] type:{adType} evt:{code} unit:{adUnitId[..Math.Min(8, adUnitId.Length)]}... rev:{impression?.GetRevenue() ?? 0:F6}"));
}
