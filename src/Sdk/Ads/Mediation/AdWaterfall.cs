using System.Globalization;
using Sdk.Ads.Units;

namespace Sdk.Ads.Mediation;

/// <summary>
/// Keeps one advertisement of each type ready. It asks the units from the highest price to the lowest until one has an advertisement, and
/// begins again when that was shown.
/// </summary>
public sealed class AdWaterfall
{
    private const double SecondsUntilLost = 60;   // a load without an answer counts as lost after this time; no network takes that long

    private readonly Dictionary<EAdType, WaterfallSlot> slots = [];
    private WaterfallConfig config = new();
    private IReadOnlyDictionary<string, QelAdTypeBase> adUnits = new Dictionary<string, QelAdTypeBase>();
    private QelRequestCoroutine? host;
    private bool enabled;

    /// <summary>Raised with the id of the ad unit that has to load.</summary>
    public event Action<string>? LoadRequested;

    public bool IsEnabled => enabled;

    /// <summary>Sets the units in the order in which the game lists them. The host is a component that waits before a new try and then starts it.</summary>
    public void Initialize(WaterfallConfig config, IReadOnlyDictionary<string, QelAdTypeBase> adUnitBases, QelRequestCoroutine? host)
    {
        this.config = config ?? throw new ArgumentNullException(nameof(config));
        adUnits = adUnitBases ?? throw new ArgumentNullException(nameof(adUnitBases));
        (this.host, enabled) = (host, config.enabled);
        foreach (var unit in adUnits.Values)
            slots.TryAdd(unit.AdType, new WaterfallSlot(unit.AdType));
    }

    public EWaterfallState GetState(EAdType type) => slots.TryGetValue(type, out var slot) ? slot.state : EWaterfallState.IDLE;

    /// <summary>
    /// Starts with the units of the highest price, unless an advertisement is loading or ready. Only a retry keeps the count of tries; otherwise it begins at
    /// zero.
    /// </summary>
    public void Start(EAdType type, bool isRetry)
    {
        if (!enabled || !slots.TryGetValue(type, out var slot) || slot.state is not (EWaterfallState.IDLE or EWaterfallState.FAILED))
            return;
        slot.Clear();
        if (!isRetry)
            slot.retryCount = 0;
        AdMediationCenter.LogTrace($"워터폴 시작 | {type} | HIGH → MEDIUM → MAIN | 재시도: {slot.retryCount}/{config.maxRetryCount}");
        RequestTier(slot, EWaterfallTier.HIGH);
    }

    /// <summary>
    /// Called when the game wanted an advertisement of these types but none was ready. Starts loading again for each type for which nothing is loading.
    /// </summary>
    public void OnMissed(EAdType types)
    {
        foreach (var slot in slots.Values.Where(slot => slot.adType.IsWithin(types) && IsStuck(slot)))
            Restart(slot);
    }

    public void OnLoaded(string adUnitId)
    {
        if (Find(adUnitId) is not var (unit, slot))
            return;
        if (!slot.IsLoading)
        {
            AdMediationCenter.LogTrace($"성공 콜백 무시 | {slot.adType} | 현재 상태: {slot.state}");
            return;
        }
        (slot.loadedAdUnitId, slot.state, slot.loadedTier) = (adUnitId, EWaterfallState.LOADED, TierOf(unit));
        AdMediationCenter.LogTrace(string.Create(CultureInfo.InvariantCulture,
            $"로드 성공 | {slot.adType} | {slot.loadedTier} 단가 | Revenue: ${unit.ImpressionData?.GetRevenue() ?? 0:F6}"));
    }

    public void OnLoadFailed(string adUnitId)
    {
        if (Find(adUnitId) is not var (unit, slot))
            return;
        if (slot.IsLoading)
            OnTierFailed(slot, TierOf(unit));
        else if (slot.state == EWaterfallState.LOADED && slot.loadedAdUnitId == adUnitId)
            Restart(slot);   // the advertisement has become too old and will never be shown or closed
        else
            AdMediationCenter.LogTrace($"실패 콜백 무시 | {slot.adType} | 현재 상태: {slot.state}");
    }

    public void OnAdClosed(string adUnitId)
    {
        if (Find(adUnitId) is not var (unit, slot))
            return;
        AdMediationCenter.LogTrace($"광고 노출 | {slot.adType} | {TierOf(unit)} 단가 | 워터폴 재시작");
        Restart(slot);
    }

    private static double Now => Engine.Runtime.Current.Clock.RealTime;

    private static EWaterfallTier TierOf(QelAdTypeBase unit) => (EWaterfallTier)(unit.info?.sheetData?.tier ?? 0);

    private (QelAdTypeBase Unit, WaterfallSlot Slot)? Find(string adUnitId) =>
        adUnits.TryGetValue(adUnitId, out var unit) && slots.TryGetValue(unit.AdType, out var slot) ? (unit, slot) : null;

    private bool IsStuck(WaterfallSlot slot) => slot.state switch
    {
        EWaterfallState.IDLE => false,   // not stuck: the next try is already planned
        EWaterfallState.FAILED => true,
        EWaterfallState.LOADED => adUnits[slot.loadedAdUnitId!].placementId == 0,   // stuck, unless the advertisement is being shown for a placement just now
        _ => Now - slot.askedAt > SecondsUntilLost,
    };

    private void Restart(WaterfallSlot slot)
    {
        slot.Clear();
        Start(slot.adType, false);
    }

    private void RequestTier(WaterfallSlot slot, EWaterfallTier tier)
    {
        var unit = adUnits.Values.FirstOrDefault(unit => unit.AdType == slot.adType && TierOf(unit) == tier);
        if (unit?.AdUnitId is not { } id)
        {
            OnTierFailed(slot, tier);
            return;
        }
        (slot.state, slot.askedAt) = ((EWaterfallState)tier, Now);
        AdMediationCenter.LogTrace($"로드 요청 | {slot.adType} | {tier} 단가");
        LoadRequested?.Invoke(id);
    }

    private void OnTierFailed(WaterfallSlot slot, EWaterfallTier tier)
    {
        if (tier is not (EWaterfallTier.HIGH or EWaterfallTier.MEDIUM))
        {
            ScheduleRetry(slot);
            return;
        }
        var next = tier + 1;
        AdMediationCenter.LogTrace($"로드 실패 | {slot.adType} | {tier} → {next} 단가로 전환");
        RequestTier(slot, next);
    }

    private void ScheduleRetry(WaterfallSlot slot)
    {
        slot.retryCount++;
        if (slot.retryCount >= config.maxRetryCount)
        {
            AdMediationCenter.LogTrace($"재시도 중단 | {slot.adType} | 최대 재시도 도달 ({slot.retryCount}/{config.maxRetryCount})");
            slot.state = EWaterfallState.FAILED;
            return;
        }
        AdMediationCenter.LogTrace(string.Create(CultureInfo.InvariantCulture,
            $"재로딩 예약 | {slot.adType} | {config.retryIntervalSeconds}초 후 재시도 ({slot.retryCount}/{config.maxRetryCount})"));
        slot.state = EWaterfallState.IDLE;
        host?.RequestWithDelay(() => Start(slot.adType, true), config.retryIntervalSeconds);
    }
}
