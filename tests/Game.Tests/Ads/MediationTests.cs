/*
 * Checks QelMaxHelper between a network played by the test and those who ask for advertisements.
 * MediationGame starts it with a ScriptedNetwork, and the tests fill units, ask for a show and
 * tell the moments in the order they want. They then read the calls to the network, the events
 * told to listeners and the answers. Answers may come with a delay, so most tests step the game
 * before they look at them. QelMaxHelper is static, so each MediationGame has to be disposed
 * before the next one starts.
 */
using Game.Services.Ads;
using Sdk.Ads;
using Sdk.Ads.Network;

namespace Game.Tests.Ads;

public sealed class MediationTests
{
    [Test]
    public void The_network_is_told_what_it_must_know_in_the_right_order()
    {
        QelMaxHelper.SetTestDevices(["a"]);   // the test devices of an earlier start, which a new network must not get
        using var mediation = new MediationGame();
        // Only the first nine calls are compared, so the order of the loads after "load rew1"
        // stays open.
        Assert.That(mediation.Network.Calls.Take(9), Is.EqualTo(new[]
        {
            "consent False", "do-not-sell True", "verbose False", "user anna", "verbose False",
            "disable_b2b_ad_unit_ids=rew1,rew2,rew3,int1,int3,app1", "key secret", "initialize rew1,rew2,rew3,int1,int3,app1", "load rew1",
        }));
    }

    /// <summary>The codes are l for asked and loaded, s for started, c for closed or seen, r for rewarded or closed. The next advertisement is loaded at once.</summary>
    [TestCase(EAdType.REWARDED_VIDEO, "rew1", "llsrlc", 1.0)]
    [TestCase(EAdType.INTERSTITIAL_AD, "int1", "llsclr", 0.033)]
    [TestCase(EAdType.APP_OPENING, "app1", "llsclr", 0.033)]
    public void Each_step_is_told_in_its_order_and_the_answer_comes_last(EAdType type, string unit, string codes, double seconds)
    {
        using var mediation = new MediationGame(isDebug: true);
        mediation.Network.Fill(unit);
        mediation.Show(type);
        // Nothing else is loaded, so this request is refused at once, and its answer stands before
        // that of the first.
        mediation.Show(type, 1003);
        mediation.Tell(unit, AdMoment.Displayed, AdMoment.RewardReceived, AdMoment.Hidden);
        // Other units tell events too. Without them the third event is the start of the show,
        // after the two for asking and loading.
        mediation.Events.RemoveAll(one => !one.Contains(unit, StringComparison.Ordinal));
        Assert.That(mediation.Codes, Is.EqualTo(codes));
        Assert.That(mediation.Events[2], Is.EqualTo($"{(int)type}s 1002 1 {unit} {(int)type}"));

        // Looks just before and just after the moment when the answer is due. For a reward that is
        // after 0.97 and 1.03 seconds, so both an early and a late answer fail.
        mediation.Game.Step(seconds - 0.03);
        Assert.That(mediation.Answers, Has.No.Member(EResult.SHOWN_SUCCESS));
        mediation.Game.Step(0.06);
        Assert.That(mediation.Answers, Is.EqualTo(new[] { EResult.NO_FILLED, EResult.SHOWN_SUCCESS }), "the second request found nothing loaded");
    }

    /// <summary>There is exactly one answer, whether the network says too much, too little, or something too late.</summary>
    [TestCase(EResult.SHOWN_FAILED, 1, AdMoment.Displayed, AdMoment.Hidden)]
    [TestCase(EResult.SHOWN_FAILED, 1, AdMoment.DisplayFailed, AdMoment.Hidden, AdMoment.DisplayFailed)]
    [TestCase(EResult.SHOWN_SUCCESS, 1, AdMoment.Displayed, AdMoment.Hidden, AdMoment.RewardReceived, AdMoment.Hidden, Description = "a late reward counts")]
    [TestCase(EResult.SHOWN_FAILED, 10, Description = "it says nothing at all")]
    [TestCase(EResult.SHOWN_SUCCESS, 10, AdMoment.Displayed, AdMoment.RewardReceived, Description = "it forgets the end")]
    public void A_request_is_answered_once(EResult expected, double seconds, params AdMoment[] moments)
    {
        using var mediation = new MediationGame();
        mediation.Network.Fill("rew1");
        mediation.Show(EAdType.REWARDED_VIDEO);
        mediation.Tell("rew1", moments);
        // One second is enough when the network reports an end. When it says nothing, or forgets
        // the end, the answer comes only after about ten.
        mediation.Game.Step(seconds + 0.1);
        Assert.That(mediation.Answers, Is.EqualTo(new[] { expected }));

        mediation.Tell("rew1", AdMoment.Hidden, AdMoment.RewardReceived);
        mediation.Network.Fill("rew1");
        mediation.Show(EAdType.REWARDED_VIDEO);
        // The second request hears nothing from the network, and two seconds are too short for it
        // to be given up. A second answer could therefore come only from the late reports.
        mediation.Game.Step(2);
        Assert.That(mediation.Answers, Has.Count.EqualTo(1), "what came too late ends no other request");
        Assert.That(mediation.Network.Calls.FindAll(call => call == "load rew1"), Has.Count.AtLeast(2), "and the next one is loaded");
    }

    /// <summary>
    /// An advertisement that was displayed and closed early ends the request. One that could not be
    /// displayed is replaced by another, here from rew2. Either way the player gets a single no.
    /// </summary>
    [TestCase(AdMoment.Displayed, 1, Description = "he has left, and wants no other")]
    [TestCase(AdMoment.DisplayFailed, 2)]
    public void Another_advertisement_comes_only_to_who_has_seen_none(AdMoment first, int shown)
    {
        using var mediation = new MediationGame();
        var provider = mediation.Game.Place(new Applovin(MediationGame.Units));
        var answers = new List<bool>();
        mediation.Network.Fill("rew1");
        provider.ShowRewarded(1002, answers.Add);
        mediation.Tell("rew1", first, AdMoment.Hidden);
        // Loaded only after rew1 has ended, so that the second show, if there is one, must take
        // this unit.
        mediation.Network.Fill("rew2");
        mediation.Game.Step(1.1);
        // In the first case rew2 was not shown, and this report must change nothing.
        mediation.Tell("rew2", AdMoment.Hidden);
        mediation.Game.Step(1.1);
        Assert.That((mediation.Network.Calls.Count(call => call.StartsWith("show", StringComparison.Ordinal)), answers), Is.EqualTo((shown, new[] { false })));
    }

    [Test]
    public void A_listener_that_fails_costs_nobody_his_reward()
    {
        using var mediation = new MediationGame();
        // This listener throws at each event, from the start of the show to its end, and the
        // answer must arrive all the same.
        QelMaxHelper.AddAdEventListener((_, _, _, _, _, _, _) => throw new InvalidOperationException("Broken"));
        mediation.Network.Fill("rew1");
        mediation.Show(EAdType.REWARDED_VIDEO);
        mediation.Tell("rew1", AdMoment.Displayed, AdMoment.RewardReceived, AdMoment.Hidden);
        mediation.Game.Step(1.1);
        mediation.Game.ExpectError("A listener fails");
        Assert.That(mediation.Answers, Is.EqualTo(new[] { EResult.SHOWN_SUCCESS }));
    }

    [Test]
    public void The_best_paid_advertisement_answers_also_for_a_reward()
    {
        using var mediation = new MediationGame();
        // The second number is the revenue. The first request takes rew2 with 0.05, and the second
        // takes int1 with 0.03 because rew1 would bring only 0.02.
        mediation.Network.Fill("rew1", 0.02);
        mediation.Network.Fill("rew2", 0.05);
        mediation.Network.Fill("int1", 0.03);
        mediation.Show(EAdType.REWARDED_VIDEO);
        mediation.Show(EAdType.REWARDED_VIDEO);
        Assert.That(mediation.Network.Calls.FindAll(call => call.StartsWith("show", StringComparison.Ordinal)), Is.EqualTo(new[] { "show rew2", "show int1" }));
        // The event names two types, that of the advertisement and that of the placement. They
        // differ here because an interstitial answers a request for a reward.
        Assert.That(mediation.Events[^1], Is.EqualTo("2s 1002 1 int1 1"), "the log knows what was asked for");
    }

    [Test]
    public void Before_the_start_everything_is_answered_with_no()
    {
        // Without a network the answer must come within the call, since no game runs that could
        // bring it later. Hiding a banner must do nothing rather than throw.
        QelMaxHelper.Network = null;
        var answers = new List<EResult>();
        QelMaxHelper.ShowAd(EAdType.REWARDED_VIDEO, EAdType.REWARDED_VIDEO, 1, 1, answers.Add);
        QelMaxHelper.HideBanner();
        Assert.That((answers.Single(), QelMaxHelper.IsAdReady(EAdType.REWARDED_VIDEO)), Is.EqualTo((EResult.NO_INITIALIZED_SDK, false)));
    }

    [Test]
    public void A_banner_counts_once_for_each_load_that_is_seen()
    {
        using var mediation = new MediationGame(more: new AdUnitSheetData(EAdType.BANNER, "ban1", 1));
        QelMaxHelper.ShowBanner(201, EAdType.BANNER, 1);
        mediation.Tell("ban1", AdMoment.Loaded);                     // the banner is on the screen, so it counts as seen
        // The same load is already counted, so showing the banner again adds no event.
        QelMaxHelper.ShowBanner(201, EAdType.BANNER, 1);
        QelMaxHelper.HideBanner();
        mediation.Tell("ban1", AdMoment.Loaded);                     // the banner is hidden, so it does not
        Assert.That(mediation.Codes, Is.EqualTo("pr"));
        // Now the load that came while the banner was hidden is seen for the first time and adds
        // the second "pr".
        QelMaxHelper.ShowBanner(0, EAdType.BANNER, 1);
        Assert.That(mediation.Codes, Is.EqualTo("prpr"));
        Assert.That(mediation.Events[^2], Is.EqualTo("4p 201 1 ban1 4"), "without a number it keeps its place");
    }

    /// <summary>
    /// Both requests ask for a reward and both advertisements are only displayed. For an
    /// interstitial that is enough, but a rewarded one needs its own report of the reward, which
    /// never comes here.
    /// </summary>
    [TestCase("int1", ExpectedResult = EResult.SHOWN_SUCCESS)]
    [TestCase("rew1", ExpectedResult = EResult.SHOWN_FAILED, Description = "its reward is told apart")]
    public EResult Closing_the_game_over_an_advertisement_pays_what_was_seen(string shown)
    {
        using var mediation = new MediationGame();
        mediation.Network.Fill(shown);
        mediation.Show(EAdType.REWARDED_VIDEO);
        mediation.Tell(shown, AdMoment.Displayed);
        // Answers at once. No frame follows, as none would when the game closes.
        QelMaxHelper.FinishShows();
        return mediation.Answers.Single();
    }

    [Test]
    public void A_dead_line_leaves_nobody_waiting()
    {
        using var mediation = new MediationGame();
        mediation.Network.Fill("rew1");
        // The line breaks only after the unit is filled, so the request finds an advertisement and
        // fails in showing it. The answer must come within the call, as no frame is run.
        mediation.Network.IsBroken = true;
        mediation.Show(EAdType.REWARDED_VIDEO);
        Assert.That(mediation.Answers, Is.EqualTo(new[] { EResult.SHOWN_FAILED }));
        mediation.Game.ExpectError("The line is dead");
    }
}
