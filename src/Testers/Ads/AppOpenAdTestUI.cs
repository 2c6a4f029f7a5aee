/*
 * Tests the life of one advertisement for the player's return: load, show, expire, destroy. Both
 * load buttons end in Take, which stores the result with its expiry time, attaches the listeners
 * and shows it if that was asked for. Closing or failing leads back to LoadAd, so a fresh one is
 * fetched after each showing. The advertisement is also shown when the application resumes,
 * provided it is ready and has not expired.
 */
using Engine;
using Engine.UI.Panels;

namespace Testers.Ads;

/// <summary>Loads an advertisement for the player's return, and shows it then or at once.</summary>
internal sealed class AppOpenAdTestUI() : AdTestPanel("[AppOpenAdTest]", logHeight: 200)
{
    /// <summary>
    /// Counted from the arrival of the result. One that arrives at 09:00 is refused from 13:00 on,
    /// that moment included.
    /// </summary>
    private const double HoursUsable = 4;

    private readonly MobileAds ads = new(AdTestConfig.AppOpenUnitId);
    private AppOpenAd? appOpenAd;
    /// <summary>
    /// Until the first load this is the earliest possible date, so IsExpired is true from the
    /// start. DestroyAd leaves the old value, which is why IsAdAvailable looks at appOpenAd as
    /// well.
    /// </summary>
    private DateTime adExpiresAt;
    private bool showAfterLoad;

    private static DateTime Now => Runtime.Current.Clock.UtcNow.ToLocalTime();

    private bool IsExpired => Now >= adExpiresAt;

    private bool IsAdAvailable => appOpenAd?.CanShowAd() == true && !IsExpired;

    protected override void OnStart()
    {
        Runtime.Current.Application.Paused += OnAppStateChanged;
        Lines.Write("AppOpenAdTestUI Started");
        Lines.Write($"Ad Unit ID: {AdTestConfig.AppOpenUnitId}");
    }

    protected override void OnDestroyed()
    {
        // Must mirror OnStart, or the application would go on calling a panel that is gone.
        Runtime.Current.Application.Paused -= OnAppStateChanged;
        DestroyAd();
    }

    protected override void WriteControls(PanelWriter panel)
    {
        panel.Label("=== App Open Ad 테스트 (AdMob) ===", Title);
        panel.Space(5);
        panel.Label($"상태: {(IsAdAvailable ? "<color=green>광고 준비됨</color>" : "<color=red>광고 없음</color>")}", Text);
        if (appOpenAd != null)
        {
            // Hours and Minutes are parts, not totals: 90 minutes left read as 1 and 30.
            var left = adExpiresAt - Now;
            panel.Label($"만료: {(IsExpired ? "<color=red>만료됨</color>" : $"{left.Hours}시간 {left.Minutes}분 남음")}", Text);
            panel.Label($"CanShowAd: {appOpenAd.CanShowAd()}", Text);
        }
        Begin(panel, "[ SDK 초기화 ]");
        if (Press(panel, "MobileAds 초기화"))
        {
            Lines.Write("MobileAds 초기화 중...");
            // The network was already initialised when ads was constructed; this waits until it is
            // ready and then logs the status.
            ads.Initialize(status => Lines.Write($"MobileAds 초기화 완료: {status}")).Forget();
        }
        Begin(panel, "[ 광고 제어 ]");
        using (panel.Row())
        {
            if (Press(panel, "1. Load Ad"))
                LoadAd();
            if (Press(panel, "2. Show Ad"))
                ShowAd();
        }
        using (panel.Row())
        {
            if (Press(panel, "3. Load & Show"))
                LoadAndShow();
            if (Press(panel, "4. Destroy Ad"))
                DestroyAd();
        }
        panel.Space(10);
    }

    private void LoadAd()
    {
        showAfterLoad = false;
        DestroyAd();
        Lines.Write("App Open Ad 로드 중...");
        // The text is built before Take tests for null, hence the "?." on ad.
        ads.Load((ad, error) => Take(ad, error, $"로드 성공. Response: {ad?.ResponseInfo}"));
    }

    private void LoadAndShow()
    {
        showAfterLoad = true;
        DestroyAd();
        Lines.Write("App Open Ad 로드 중 (로드 후 자동 표시)...");
        ads.Load((ad, error) => Take(ad, error, "로드 성공, 바로 표시합니다...", isShown: true));
    }

    private void Take(AppOpenAd? ad, string? error, string success, bool isShown = false)
    {
        // The field lets a plain load that is still pending show its result if the other button
        // was pressed meanwhile. It is used up by the first result, so later reloads stay hidden.
        isShown |= showAfterLoad;
        showAfterLoad = false;
        // The panel may have been destroyed while the load was running.
        if (!this.Exists())
            return;
        if (ad == null)
        {
            Lines.Write(error == null ? "로드 결과 null" : $"로드 실패: {error}");
            return;
        }
        Lines.Write(success);
        (appOpenAd, adExpiresAt) = (ad, Now.AddHours(HoursUsable));
        // Before ShowAd, because a failure to show is reported during that call.
        Listen(ad);
        if (isShown)
            ShowAd();
    }

    private void Listen(AppOpenAd ad)
    {
        ad.OnAdPaid += (micros, currency) => Lines.Write($"[Paid] {micros} {currency}");
        ad.OnAdImpressionRecorded += () => Lines.Write("[Impression] 노출 기록됨");
        ad.OnAdClicked += () => Lines.Write("[Click] 클릭됨");
        ad.OnAdFullScreenContentOpened += () => Lines.Write("[Opened] 전체화면 열림");
        ad.OnAdFullScreenContentClosed += () =>
        {
            Lines.Write("[Closed] 전체화면 닫힘 → 재로드");
            // DestroyAd, called in there, detaches the old advertisement before the new one is
            // requested.
            LoadAd();
        };
        ad.OnAdFullScreenContentFailed += error =>
        {
            Lines.Write($"[Failed] 전체화면 실패: {error} → 재로드");
            LoadAd();
        };
    }

    private void ShowAd()
    {
        if (IsAdAvailable)
        {
            Lines.Write("App Open Ad 표시");
            appOpenAd!.Show();
        }
        else
        {
            Lines.Write($"광고 표시 불가 (loaded={appOpenAd != null}, expired={IsExpired})");
        }
    }

    private void DestroyAd()
    {
        if (appOpenAd == null)
            return;
        Lines.Write("App Open Ad 제거");
        appOpenAd.Destroy();
        appOpenAd = null;
    }

    private void OnAppStateChanged(bool isPaused)
    {
        Lines.Write($"App State changed to: {(isPaused ? "Background" : "Foreground")}");
        if (!isPaused && IsAdAvailable)
            ShowAd();
    }
}
