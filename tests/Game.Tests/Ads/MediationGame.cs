using Sdk.Ads;
using Sdk.Ads.Network;
using Sdk.Consent;

namespace Game.Tests.Ads;

/// <summary>A game whose advertising network is played by the test. Ad units are named after their type and tier, such as "rew1".</summary>
internal sealed class MediationGame : IDisposable
{
    public static readonly AdUnitSheetData[] Units =
    [
        new(EAdType.REWARDED_VIDEO, "rew1", 1), new(EAdType.REWARDED_VIDEO, "rew2", 2), new(EAdType.REWARDED_VIDEO, "rew3", 3),
        new(EAdType.INTERSTITIAL_AD, "int1", 1), new(EAdType.INTERSTITIAL_AD, "int3", 3), new(EAdType.APP_OPENING, "app1", 1),
    ];

    public MediationGame(bool isDebug = false, params AdUnitSheetData[] more)
    {
        PrivacyConsent.lastCanRequestAds = false;   // another test may have left an answer here
        QelMaxHelper.Network = Network;
        QelMaxHelper.AddAdEventListener((type, code, placement, tier, unit, placementType, impression) =>
            Events.Add(impression == null ? $"{type}{code} {placement} {tier} {unit} {placementType}" : $"{type}{code} {placement} {tier} {unit} {placementType} {impression.ToJson()}"));
        QelMaxHelper.Initialize([.. Units, .. more], "anna", "secret", isDebug);
        Network.Begin();
    }

    public TestGame Game { get; } = new();

    public ScriptedNetwork Network { get; } = new();

    /// <summary>The events that listeners were told, as text: type and code, placement, tier, unit, type of the placement, and details.</summary>
    public List<string> Events { get; } = [];

    public List<EResult> Answers { get; } = [];

    public string Codes => string.Concat(Events.Select(one => one[1]));

    public void Show(EAdType type, int placement = 1002) => QelMaxHelper.ShowByRevenue(type, placement, 1, Answers.Add);

    public void Tell(string unit, params AdMoment[] moments)
    {
        foreach (var moment in moments)
            Network.Tell(unit, moment);
    }

    public void Dispose()
    {
        QelMaxHelper.Network = null;
        QelMaxHelper.SetVerboseLogging(false);
        Game.Dispose();
    }
}
