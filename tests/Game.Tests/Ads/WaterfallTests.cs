using Sdk.Ads;
using Sdk.Ads.Mediation;
using Sdk.Ads.Network;

namespace Game.Tests.Ads;

public sealed class WaterfallTests
{
    private static string Loads(MediationGame mediation) =>
        string.Join(' ', mediation.Network.Calls.Where(call => call.StartsWith("load", StringComparison.Ordinal)).Select(call => call[5..]));

    [Test]
    public void Tiers_are_asked_from_the_highest_price_three_times_half_a_minute_apart()
    {
        using var mediation = new MediationGame();
        void Fail(params string[] units)
        {
            mediation.Network.Calls.Clear();
            foreach (var unit in units)
                mediation.Tell(unit, AdMoment.LoadFailed);
        }

        Fail("rew1", "rew2", "rew3");
        Assert.That(Loads(mediation), Is.EqualTo("rew2 rew3"));
        for (var pass = 2; pass <= 3; pass++)
        {
            mediation.Network.Calls.Clear();
            mediation.Game.Step(29.9);
            Assert.That(Loads(mediation), Is.Empty);
            mediation.Game.Step(0.2);
            Assert.That(Loads(mediation), Is.EqualTo("rew1"));
            Fail("rew1", "rew2", "rew3");
        }
        mediation.Game.Step(100);
        Assert.That(Loads(mediation), Is.EqualTo("rew2 rew3"), "it has given up");
        QelMaxHelper.ShowAd(EAdType.REWARDED_VIDEO, EAdType.REWARDED_VIDEO, 1002, 1, null);
        Assert.That(Loads(mediation), Is.EqualTo("rew2 rew3 rew1"), "until somebody wants one");
        Fail("rew1", "rew2", "rew3");
        mediation.Game.Step(30.1);
        Assert.That(Loads(mediation), Does.EndWith("rew1"), "and then it has all its tries again");
    }

    [Test]
    public void A_tier_without_a_unit_counts_as_failed_and_late_news_as_nothing()
    {
        using var mediation = new MediationGame();
        mediation.Network.Calls.Clear();
        mediation.Tell("int1", AdMoment.LoadFailed);   // the next tier would be int2, which does not exist
        mediation.Network.Fill("int3");
        mediation.Tell("int1", AdMoment.LoadFailed);
        Assert.That(Loads(mediation), Is.EqualTo("int3"));
        mediation.Tell("int3", AdMoment.LoadFailed);   // the loaded advertisement has become too old
        Assert.That(Loads(mediation), Is.EqualTo("int3 int1"));
    }

    [Test]
    public void What_the_network_has_lost_is_asked_for_again_when_somebody_wants_one()
    {
        using var mediation = new MediationGame();
        mediation.Network.Calls.Clear();
        mediation.Game.Step(59);
        mediation.Show(EAdType.INTERSTITIAL_AD);
        Assert.That(Loads(mediation), Is.Empty, "it may still come");
        mediation.Game.Step(2);
        mediation.Show(EAdType.INTERSTITIAL_AD);
        Assert.That(Loads(mediation), Is.EqualTo("int1"));
        mediation.Network.Fill("int1");
        mediation.Network.Lose("int1");
        mediation.Show(EAdType.INTERSTITIAL_AD);
        Assert.That(Loads(mediation), Is.EqualTo("int1 int1"));
    }

    [TestCase(0f, 3, "retryIntervalSeconds")]
    [TestCase(30f, 0, "maxRetryCount")]
    public void Settings_that_cannot_work_are_refused(float seconds, int count, string named) =>
        Assert.That(() => new WaterfallConfig(seconds, count, true), Throws.ArgumentException.With.Property("ParamName").EqualTo(named));
}
