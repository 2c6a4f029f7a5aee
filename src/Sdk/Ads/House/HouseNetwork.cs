using Engine;
using Engine.Sound;
using Sdk.Ads.House.Commercials;
using Sdk.Ads.Network;
using Sdk.Ads.Reports;
using Sdk.Logs;

namespace Sdk.Ads.House;

/// <summary>
/// The game's own ad network, which runs on this machine and shows commercials for invented products from the world of the game. It can load, fail, pay and
/// break like any other network, so that everything about advertisements can be played and tested.
/// </summary>
/// <param name="settings">the units and what they offer</param>
/// <param name="seed">for random numbers of its own, so that the network does not influence the game's</param>
public sealed class HouseNetwork(HouseSettings settings, int? seed = null) : IAdNetwork
{
    private const string Name = "Kova House";
    private const float StartSec = 0.5f;
    private const float LateRewardSec = 0.5f;
    private const float BannerSec = 30;

    private static readonly HouseFault[] faults = [.. Enum.GetValues<HouseFault>().Where(fault => fault != HouseFault.None)];

    private readonly RandomSource random = new(seed);
    private readonly Dictionary<string, HouseSlot> slots = [];
    private readonly Queue<string> reel = new();   // the commercials that are shown next, in this order
    private HouseBanner? banner;
    private HouseDebugger? debugger;

    public event Action? Initialized;

    public event Action<AdReport>? Reported;

    public bool IsInitialized { get; private set; }

    public string CountryCode { get; } = Region.TwoLetterCode;

    /// <summary>How often the network has an advertisement, and whether it makes faults. Can be changed at any time.</summary>
    public HouseMood Mood { get; set; } = settings.mood;

    /// <summary>For tests: the fault that the next advertisement will have, whatever the mood of the network is.</summary>
    public HouseFault NextFault { get; set; }

    /// <summary>The sound bus on which commercials play their sounds; null for the master bus.</summary>
    public SoundBus? Sounds { get; set; }

    /// <summary>Whether the player has agreed to personal advertisements. Only shown to testers.</summary>
    public bool HasUserConsent { get; private set; }

    /// <summary>
    /// The last signals about how the player reacts to advertisements. The prices of this network are fixed, so they are only shown to testers.
    /// </summary>
    public IReadOnlyDictionary<string, object> Signals { get; private set; } = new Dictionary<string, object>();

    internal IEnumerable<HouseSlot> Slots => slots.Values;

    internal AdScreen? Screen { get; private set; }

    public void SetHasUserConsent(bool value) => HasUserConsent = value;

    public void SetDoNotSell(bool value) { }

    public void SetTestDevices(IReadOnlyList<string> advertisingIds) { }

    public void SetUserId(string userId) { }

    public void SetSdkKey(string key) { }

    public void SetExtraParameter(string key, string value) { }

    public void SetExtraParameter(AdFormat format, string adUnitId, string key, string value) { }

    public void SetVerboseLogging(bool value) { }

    public void SetCreativeDebuggerEnabled(bool value) { }

    public void Initialize(IReadOnlyList<string> adUnitIds)
    {
        foreach (var unit in settings.units.Where(unit => adUnitIds.Count == 0 || adUnitIds.Contains(unit.id)))
            slots[unit.id] = new HouseSlot(unit);
        InMobiSignals.Receiver = signals => Signals = signals;
        Start().Forget();
    }

    public bool IsReady(AdFormat format, string adUnitId) => slots.GetValueOrDefault(adUnitId)?.Ad != null;

    public void Load(AdFormat format, string adUnitId)
    {
        var slot = Find(adUnitId);
        if (Mood == HouseMood.Broken && random.Unit() < 0.2)
            throw new InvalidOperationException("The line is dead");
        if (!slot.IsLoading)
            Fill(format, slot).Forget();
    }

    public void Show(AdFormat format, string adUnitId)
    {
        var slot = Find(adUnitId);
        if (format == AdFormat.Banner)
        {
            banner?.Entity.SetActive(true);
            PayForBanner(slot);
            return;
        }
        var fault = ChooseFault();
        if (fault == HouseFault.Refuses || slot.Ad is not { } ad)
            throw new InvalidOperationException("There is nothing to show");
        slot.Ad = null;
        Play(format, ad, fault).Forget();
    }

    public void CreateBanner(string adUnitId)
    {
        banner ??= Runtime.Current.Layouts.Build<HouseBanner>();
        Runtime.Current.Scenes.Persistent.Add(banner.Entity);
        banner.Entity.SetActive(false);
        banner.Pressed += () => Report(AdFormat.Banner, AdMoment.Clicked, adUnitId, slots[adUnitId].Ad);
    }

    public void SetBannerBackground(string adUnitId, Color color) { }

    public void HideBanner(string adUnitId) => banner?.Entity.SetActive(false);

    public void DestroyBanner(string adUnitId)
    {
        banner?.Entity.Destroy();
        banner = null;
    }

    public void ShowMediationDebugger()
    {
        if (debugger.Exists())
            debugger.Entity.Destroy();
        else
            debugger = Runtime.Current.Scenes.Persistent.Add(new Entity(nameof(HouseDebugger))).Add(new HouseDebugger { Network = this });
    }

    /// <summary>Drops all loaded advertisements, as if they had become too old.</summary>
    public void ExpireAll()
    {
        foreach (var slot in slots.Values)
            Expire(slot);
    }

    internal void Expire(HouseSlot slot)
    {
        if (slot.Ad == null)
            return;
        slot.Ad = null;
        Report(slot.Format, AdMoment.LoadFailed, slot.Unit.id, null, new AdError("EXPIRED", "It was kept for too long"));
    }

    private static string NameOf(AdFormat format) => format switch
    {
        AdFormat.Rewarded => "REWARDED",
        AdFormat.Interstitial => "INTER",
        AdFormat.AppOpen => "APPOPEN",
        AdFormat.Banner => "BANNER",
        _ => "MREC",
    };

    private HouseSlot Find(string adUnitId) =>
        slots.GetValueOrDefault(adUnitId) ?? throw new ArgumentException($"There is no unit '{adUnitId}'");

    private void Report(AdFormat format, AdMoment moment, string adUnitId, AdDetails? ad, AdError error = default) =>
        Reported?.Invoke(new AdReport(format, moment, adUnitId, ad, error));

    private async Task Start()
    {
        await Wait.RealSeconds(StartSec);
        IsInitialized = true;
        Initialized?.Invoke();
    }

    private async Task Fill(AdFormat format, HouseSlot slot)
    {
        (slot.Format, slot.IsLoading) = (format, true);
        await Wait.RealSeconds(slot.Unit.loadSec);
        slot.IsLoading = false;
        if (!HasSomething(slot.Unit))
        {
            Report(format, AdMoment.LoadFailed, slot.Unit.id, null, new AdError("NO_FILL", "Nobody advertises today"));
            return;
        }
        var ad = slot.Ad = new AdDetails(slot.Unit.id, NameOf(format), Name, "", slot.Unit.revenue, "exact");
        Report(format, AdMoment.Loaded, slot.Unit.id, ad);
        if (format == AdFormat.Banner)
            PayForBanner(slot);
        await Wait.RealSeconds(format == AdFormat.Banner ? BannerSec : settings.keepsSec);
        if (slot.Ad != ad)
            return;
        if (format == AdFormat.Banner)
            Fill(format, slot).Forget();   // a banner loads its next advertisement by itself
        else
            Expire(slot);
    }

    // Reports the revenue for the advertisement in the banner, once for each, as soon as it is visible.
    private void PayForBanner(HouseSlot slot)
    {
        if (slot.Ad == null || slot.Ad == slot.Paid || banner is not { IsLive: true })
            return;
        slot.Paid = slot.Ad;
        Report(AdFormat.Banner, AdMoment.RevenuePaid, slot.Unit.id, slot.Ad);
    }

    private bool HasSomething(HouseUnit unit) => Mood switch
    {
        HouseMood.Full => true,
        HouseMood.Empty => false,
        HouseMood.Broken => random.Unit() < 0.7,
        _ => random.Unit() < unit.fill,
    };

    private HouseFault ChooseFault()
    {
        var fault = NextFault != HouseFault.None || Mood != HouseMood.Broken ? NextFault : faults[random.Range(0, faults.Length)];
        NextFault = HouseFault.None;
        return fault;
    }

    private async Task Play(AdFormat format, AdDetails ad, HouseFault fault)
    {
        await Wait.NextFrame();   // waits a frame, so that the caller gets the report only after its call has returned
        if (fault == HouseFault.StaysSilent)
            return;
        if (fault == HouseFault.FailsToShow || BuildScreen(format, ad) is not { } screen)
        {
            Report(format, AdMoment.DisplayFailed, ad.AdUnitId, ad, new AdError("DISPLAY_FAILED", "The projector is broken"));
            return;
        }
        Screen = screen;
        screen.Pressed += () => Report(format, AdMoment.Clicked, ad.AdUnitId, ad);
        screen.Earned += () =>
        {
            if (format == AdFormat.Rewarded && fault != HouseFault.RewardsLate)
                Report(format, AdMoment.RewardReceived, ad.AdUnitId, ad);
        };
        screen.Closed += isWatched => End(format, ad, fault, isWatched).Forget();
        if (fault == HouseFault.ClosesEarly)
            screen.BreakOff();
        screen.Begin();
        Report(format, AdMoment.Displayed, ad.AdUnitId, ad);
        Report(format, AdMoment.RevenuePaid, ad.AdUnitId, ad);
    }

    private async Task End(AdFormat format, AdDetails ad, HouseFault fault, bool isWatched)
    {
        Screen = null;
        if (fault != HouseFault.ForgetsItsEnd)
            Report(format, AdMoment.Hidden, ad.AdUnitId, ad);
        if (fault != HouseFault.RewardsLate || !isWatched || format != AdFormat.Rewarded)
            return;
        await Wait.RealSeconds(LateRewardSec);
        Report(format, AdMoment.RewardReceived, ad.AdUnitId, ad);
    }

    private AdScreen? BuildScreen(AdFormat format, AdDetails ad)
    {
        try
        {
            return AdScreen.Build(NextCommercial(), format == AdFormat.Rewarded, Sounds);
        }
        catch (Exception error)
        {
            Log.Error($"[Advertising] {ad.AdUnitId} cannot be shown", error);
            return null;
        }
    }

    // Chooses the next commercial. All are shown once, in a random order, before any comes again.
    private string NextCommercial()
    {
        if (reel.Count == 0)
        {
            var names = Commercial.Names().ToList();
            while (names.Count > 0)
            {
                var chosen = random.Range(0, names.Count);
                reel.Enqueue(names[chosen]);
                names.RemoveAt(chosen);
            }
        }
        return reel.Dequeue();
    }
}

/// <summary>An ad unit of the local network, with the advertisement that it has loaded.</summary>
internal sealed class HouseSlot(HouseUnit unit)
{
    public HouseUnit Unit { get; } = unit;

    public AdFormat Format { get; set; }

    public bool IsLoading { get; set; }

    public AdDetails? Ad { get; set; }

    /// <summary>For a banner, the last advertisement whose revenue was reported, so that it is not reported twice.</summary>
    public AdDetails? Paid { get; set; }
}
