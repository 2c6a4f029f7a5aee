/*
 * Takes AdMob through a whole round with a ScriptedNetwork: a request before anything is loaded, a
 * failed load, a second load, a show and the load after it. The list of calls at the end proves
 * the order, the list of answers that each request got one.
 */
using Game.Services.Ads;
using Sdk.Ads.Network;

namespace Game.Tests.Ads;

public sealed class AdMobTests
{
    [TestCase(true, AdMoment.Displayed, AdMoment.RewardReceived, AdMoment.Hidden)]
    [TestCase(true, AdMoment.Displayed, AdMoment.Hidden, AdMoment.RewardReceived, Description = "a late reward counts")]
    [TestCase(false, AdMoment.Displayed, AdMoment.Hidden, Description = "closed early")]
    [TestCase(false, AdMoment.DisplayFailed)]
    public void Each_request_is_answered_once_and_the_next_one_is_loaded(bool isEarned, params AdMoment[] moments)
    {
        using var game = new TestGame();
        var (network, answers) = (new ScriptedNetwork(), new List<bool>());
        var ads = game.Place(new AdMob(network, "unit"));
        ads.ShowRewarded(1, answers.Add);
        Assert.That(answers, Is.EqualTo(new[] { false }), "nothing is loaded");
        game.Step(0.1);
        network.Begin();
        // Steps of 1.1 seconds leave time for what AdMob does with a delay, here the first load
        // and below the one after a failure.
        game.Step(1.1);
        network.Tell("unit", AdMoment.LoadFailed);
        game.Step(1.1);
        network.Fill("unit");
        ads.ShowRewarded(2, answers.Add);
        foreach (var moment in moments)
            network.Tell("unit", moment);
        game.Step(1.1);
        Assert.That(answers, Is.EqualTo(new[] { false, isEarned }));
        Assert.That(network.Calls, Is.EqualTo(new[] { "initialize unit", "load unit", "load unit", "show unit", "load unit" }));
    }
}
