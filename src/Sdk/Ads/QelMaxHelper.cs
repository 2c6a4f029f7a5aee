using Engine;
using Sdk.Ads.Mediation;
using Sdk.Ads.Network;
using Sdk.Consent;

namespace Sdk.Ads;

/// <summary>The advertising functions for games: starts the mediation with a network, and shows advertisements. All calls are safe at any time.</summary>
public static class QelMaxHelper
{
    private const string Tag = "[QelMaxHelper]";

    private static string[]? pendingTestDeviceIds;

    /// <summary>Whether the first request for an advertisement since the start was already logged.</summary>
    internal static bool cooldownLogged;

    /// <summary>The network that shows advertisements; null for none. To be set at the very start of the game. Setting it starts the mediation anew.</summary>
    public static IAdNetwork? Network
    {
        get;
        set
        {
            field = value;
            (pendingTestDeviceIds, cooldownLogged) = (null, false);
            AdMediationFacade.Reset();
        }
    }

    private static AdMediationFacade Facade => AdMediationFacade.Instance;

    public static bool IsInitialized() => Facade.IsInitialized();

    /// <summary>Starts the mediation with these ad units. In debug mode everything is logged, and listeners also get loads and failures.</summary>
    public static void Initialize(IReadOnlyList<AdUnitSheetData> sheetDataList, string userId, string sdkKey, bool debugMode)
    {
        if (IsInitialized())
        {
            Log.Info($"{Tag} 이미 초기화됨");
            return;
        }
        if (Network == null)
        {
            Log.Warning($"{Tag} There is no network");
            return;
        }
        var hasConsent = PrivacyConsent.lastCanRequestAds;
        cooldownLogged = false;
        Network.SetHasUserConsent(hasConsent);
        Network.SetDoNotSell(!hasConsent);
        if (pendingTestDeviceIds is { Length: > 0 } devices)
        {
            Network.SetTestDevices(devices);
            Log.Info($"{Tag} 테스트 기기 {devices.Length}개 등록 (테스터 모드)");
            pendingTestDeviceIds = null;
        }
        SetVerboseLogging(debugMode);
        Facade.Initialize<MaxMediationAdapter>(sheetDataList, userId, sdkKey);
        Log.Info($"{Tag} 초기화 시작");
    }

    /// <summary>Sets the <see cref="WaterfallConfig"/> for the next start of the mediation.</summary>
    public static void SetWaterfallConfig(float intervalSec, int maxRetry, bool enabled)
    {
        Facade.SetWaterfallConfig(new WaterfallConfig(intervalSec, maxRetry, enabled));
        Log.Info(FormattableString.Invariant($"{Tag} 워터폴 설정: interval={intervalSec}s, maxRetry={maxRetry}, enabled={enabled}"));
    }

    public static void SetVerboseLogging(bool value)
    {
        Facade.SetDebugMode(value);
        Network?.SetVerboseLogging(value);
    }

    public static void SetUserId(string userId)
    {
        if (!string.IsNullOrEmpty(userId))
            Facade.SetUserId(userId);
    }

    public static void InitializeAdLog(Func<string> getUserId, Func<string> getUserTier, int appId, bool isService) =>
        Facade.InitializeAdLog(getUserId, getUserTier, appId, isService);

    public static bool IsAdReady(EAdType adType) => Facade.IsAdReady(adType);

    public static bool IsAdReadyAtTier(EAdType adType, int tier) => Facade.IsAdReadyAtTier(adType, tier);

    public static void ShowByRevenue(EAdType placementType, int placementId, int tier, Action<EResult>? callback)
    {
        if (IsUsable(callback))
            Facade.ShowByRevenue(placementType, placementId, tier, callback);
    }

    public static void ShowAd(EAdType adType, EAdType placementType, int placementId, int tier, Action<EResult>? callback)
    {
        if (IsUsable(callback))
            Facade.ShowAd(adType, placementType, placementId, tier, callback);
    }

    public static void ShowBanner(int placementId, EAdType placementType, int tier)
    {
        if (IsUsable(null))
            Facade.ShowBanner(placementId, placementType, tier);
    }

    public static void HideBanner()
    {
        if (IsInitialized())
            Facade.HideBanner();
    }

    /// <summary>Answers all open requests for advertisements, because the program ends.</summary>
    public static void FinishShows() => Facade.FinishShows();

    /// <summary>Sets the test devices for the next start of the mediation.</summary>
    public static void SetTestDevices(IReadOnlyList<string>? deviceIds)
    {
        if (deviceIds is not { Count: > 0 })
            return;
        if (IsInitialized())
        {
            Log.Warning($"{Tag} SDK 이미 초기화됨 - 테스트 기기 등록이 적용되지 않음. Initialize() 전에 호출하세요.");
            return;
        }
        pendingTestDeviceIds = [.. deviceIds];
        Log.Info($"{Tag} 테스트 기기 {deviceIds.Count}개 등록 대기 (Initialize 시 적용)");
    }

    public static void SetCreativeDebuggerEnabled(bool value) => Network?.SetCreativeDebuggerEnabled(value);

    public static void ShowMediationDebugger()
    {
        if (IsUsable(null))
            Network!.ShowMediationDebugger();
    }

    /// <summary>Passes on the id by which advertisers know this device. On a desktop that is the id of the installation.</summary>
    public static void GetAdvertisingId(Action<string?>? callback)
    {
        var id = Runtime.Current.DeviceId;
        Log.Info($"{Tag} GAID: {id}");
        callback?.Invoke(id);
    }

    public static void CopyAdvertisingId() => GetAdvertisingId(static id =>
    {
        if (string.IsNullOrEmpty(id))
            return;
        Runtime.Current.Application.CopyText(id);
        Log.Info($"{Tag} 클립보드에 복사됨: {id}");
    });

    public static void AddAdEventListener(AdEventListener listener) => AdMediationFacade.AdEvent += listener;

    public static void RemoveAdEventListener(AdEventListener listener) => AdMediationFacade.AdEvent -= listener;

    private static bool IsUsable(Action<EResult>? callback)
    {
        if (IsInitialized())
            return true;
        Log.Warning($"{Tag} SDK 미초기화");
        callback?.Invoke(EResult.NO_INITIALIZED_SDK);
        return false;
    }
}
