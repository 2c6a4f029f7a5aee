/*
 * Plays house commercials through QelMaxHelper, with Viewer or the test itself as the person at
 * the screen. Start builds the game, sets up the network in a chosen mood and gives it time to
 * load. The tests then ask for an advertisement, watch it or disturb it, and check that the answer
 * fits what was seen. The last test repeats this a thousand times with random choices to find
 * requests that are lost or answered twice.
 */
using Engine.Input;
using Sdk.Ads;
using Sdk.Ads.House;
using Sdk.Ads.House.Commercials;
using Sdk.Ads.Network;

namespace Game.Tests.Ads;

/// <summary>Shows real commercials to a player who presses the buttons that he sees.</summary>
public sealed class HouseNetworkTests
{
    /// <summary>
    /// Counts the waiting time in the long test, at sixty frames a second.
    /// </summary>
    private const double Frame = 1 / 60.0;

    private TestGame game = null!;
    private HouseNetwork network = null!;

    [TearDown]
    public void End()
    {
        // The network is static and would stay for the tests that follow.
        QelMaxHelper.Network = null;
        game.Dispose();
    }

    /// <summary>
    /// An impatient viewer leaves before the end. Faults that only garble the reports after a film
    /// seen to its end, such as a late reward, must not cost him the reward.
    /// </summary>
    [TestCase(HouseFault.None, true, EResult.SHOWN_SUCCESS)]
    [TestCase(HouseFault.None, false, EResult.SHOWN_FAILED)]
    [TestCase(HouseFault.ClosesEarly, true, EResult.SHOWN_FAILED)]
    [TestCase(HouseFault.RewardsLate, true, EResult.SHOWN_SUCCESS)]
    [TestCase(HouseFault.ForgetsItsEnd, true, EResult.SHOWN_SUCCESS)]
    [TestCase(HouseFault.StaysSilent, true, EResult.SHOWN_FAILED)]
    [TestCase(HouseFault.FailsToShow, true, EResult.SHOWN_FAILED)]
    public void Only_the_end_earns_the_reward(HouseFault fault, bool isPatient, EResult expected)
    {
        Start(HouseMood.Full);
        var answers = new List<EResult>();
        network.NextFault = fault;
        QelMaxHelper.ShowAd(EAdType.REWARDED_VIDEO, EAdType.REWARDED_VIDEO, 1002, 1, answers.Add);
        game.Step();
        var real = game.Runtime.Clock.RealTime;
        Viewer.Watch(game.Runtime, isPatient);
        Assert.That(game.Runtime.Clock.RealTime, Is.EqualTo(real).Within(2 * Frame), "the game has stood still");
        // Some faults leave out the report of the end, and then the answer comes only after a long
        // wait. MediationTests allows ten seconds for it, so eleven are enough here.
        game.Step(11);
        Assert.That(answers, Is.EqualTo(new[] { expected }));
    }

    [Test]
    public void A_film_that_fails_leaves_the_screen_and_keeps_the_reward()
    {
        Start(HouseMood.Full);
        var answers = new List<EResult>();
        // Throws in the middle of the report that brings the reward. The screen must go away all
        // the same and the request must still succeed.
        network.Reported += report =>
        {
            if (report.Moment == AdMoment.RewardReceived)
                throw new InvalidOperationException("Somebody who listens fails");
        };
        QelMaxHelper.ShowAd(EAdType.REWARDED_VIDEO, EAdType.REWARDED_VIDEO, 1002, 1, answers.Add);
        game.Step(1);
        Viewer.Watch(game.Runtime);
        game.Step(2);
        game.ExpectError("An interlude is broken off");
        Assert.That((game.Runtime.Scenes.Find<AdScreen>(), answers.Single()), Is.EqualTo(((AdScreen?)null, EResult.SHOWN_SUCCESS)));
    }

    [Test]
    public void Who_leaves_by_mistake_stays_with_the_same_key()
    {
        Start(HouseMood.Full);
        QelMaxHelper.ShowAd(EAdType.REWARDED_VIDEO, EAdType.REWARDED_VIDEO, 1002, 1, _ => { });
        game.Step(1);
        var screen = (AdScreen)game.Runtime.Interlude!;
        var isAsked = new List<bool>();
        // The key opens the question, closes it and opens it again, so a hasty second press does
        // not leave the film.
        for (var i = 0; i < 3; i++)
        {
            game.Runtime.Input.Tap(Key.Escape);
            game.Step(0.3);
            isAsked.Add(screen.question.ActiveSelf);
        }
        Assert.That(isAsked, Is.EqualTo(new[] { true, false, true }));
    }

    [Test]
    public void A_film_waits_for_whoever_has_put_the_window_away()
    {
        Start(HouseMood.Full);
        QelMaxHelper.ShowAd(EAdType.REWARDED_VIDEO, EAdType.REWARDED_VIDEO, 1002, 1, _ => { });
        game.Step(2);
        game.Runtime.Application.SetPaused(true);
        // Far longer than any commercial may last, so a film that ran on while paused would count
        // as watched.
        game.Step(60);
        var screen = (AdScreen)game.Runtime.Interlude!;
        Assert.That(screen.IsWatched, Is.False);
        game.Runtime.Application.SetPaused(false);
        game.Step(20);
        Assert.That(screen.IsWatched);
        game.Tap(screen.btnReward);
        game.Step(0.1);
        Assert.That(game.Runtime.Interlude, Is.Null, "whoever presses what he has earned goes on");
    }

    [Test]
    public void A_thousand_requests_of_all_kinds_are_answered_once_each_and_rewards_are_never_given_for_nothing()
    {
        Start(HouseMood.Broken);
        // A fixed seed gives the same requests in each run, so a failure can be repeated.
        var random = new RandomSource(7);
        var (open, rewards, earned, shown) = (0, 0, 0, 0);
        network.Reported += report => Assert.That(report.Moment != AdMoment.RewardReceived || report.Format == AdFormat.Rewarded, $"{report.Format} has no reward");
        for (var request = 0; request < 1000; request++)
        {
            // The network is empty only at the end, because a type gives up after three requests without an answer.
            network.Mood = request >= 900 ? HouseMood.Empty : request % 3 == 0 ? HouseMood.Partial : HouseMood.Broken;
            // Each request has its own count of answers, while open runs through all of them. A
            // second answer that comes after the check of its request would still leave open below
            // zero at the end.
            var (isReward, answers) = (random.Unit() < 0.7, 0);
            open++;
            QelMaxHelper.ShowByRevenue(isReward ? EAdType.REWARDED_VIDEO : EAdType.INTERSTITIAL_AD, 1 + request, 1, result =>
            {
                open--;
                answers++;
                rewards += result == EResult.SHOWN_SUCCESS ? 1 : 0;
            });
            // Requests refused at once skip this loop. The others get 15 seconds of frames, not
            // counting the film itself, which Viewer.Watch plays to its end or leaves early.
            for (var waited = 0.0; answers == 0 && waited < 15; waited += Frame)
            {
                game.Step();
                if (game.Runtime.Interlude == null)
                    continue;
                shown++;
                earned += Viewer.Watch(game.Runtime, random.Unit() < 0.8) ? 1 : 0;
            }
            Assert.That((answers, game.Runtime.Interlude), Is.EqualTo((1, (IInterlude?)null)), $"request {request}");
            // A pause of up to ten seconds lets loads and late reports fall between requests as
            // well.
            game.Step(random.Range(0f, 10f));
        }
        // The lower limit on films keeps the test from passing when hardly anything was shown.
        Assert.That((open, shown > 300), Is.EqualTo((0, true)));
        Assert.That(rewards, Is.EqualTo(earned));
        TestContext.Out.WriteLine($"{shown} shown, {earned} seen to their end, {rewards} rewarded");
        game.ExpectError("The line is dead");
        game.ExpectError("There is nothing to show");
    }

    private void Start(HouseMood mood)
    {
        game = new TestGame();
        game.Runtime.Layouts.AddClasses(typeof(Commercial).Assembly);
        var settings = HouseSettings.Read();
        // The network must be in place before Initialize, which hands the ad units over. The six
        // seconds below give it time to load before the first request.
        QelMaxHelper.Network = network = new HouseNetwork(settings, seed: 1) { Mood = mood };
        QelMaxHelper.Initialize([.. settings.units.Select(unit => new AdUnitSheetData(unit.type, unit.id, unit.tier))], "anna", "", debugMode: false);
        game.Step(6);
    }
}
