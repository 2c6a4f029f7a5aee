using Game.Play;
using Game.Services.Ads;
using Game.Tests.Logs;
using Game.Tests.Start;
using Sdk.Logs;

namespace Game.Tests.Ads;

/// <summary>Checks what the makers and outside services are told about an advertisement.</summary>
public sealed class AdReportTests
{
    [Test]
    public void Every_step_reaches_the_collector_and_every_cent_the_services()
    {
        using var folder = new TemporaryFolder();
        var wire = CollectorWire.Lay();
        LogSettings.Instance.liveCollector = "";   // in builds for testers the developers' address is enough
        try
        {
            using var game = new LaunchedGame(folder.Path);
            game.RunUntil(() => game.Mode is DungeonMode { Player: not null });
            Viewer.WaitForOffer(game);
            var ads = game.Framework.GetService<AdService>()!;
            ATavrin.LogRewardedAd(AdPlacement.FreeItem);
            ads.ShowRewarded(AdPlacement.FreeItem, null);
            Viewer.Agree(game);
            DataBase.Current.GetStore().GetStoreVIP().SetLifeTimeAdFree(true);
            ATavrin.LogRewardedAd(AdPlacement.FreeItem);   // the player has bought a game without advertisements, so this one is not reported
            game.Step(5);
            var arrivals = wire.Collector.Arrivals;
            Assert.That(string.Concat(arrivals.Where(one => one.From == "ads").Select(one => one.Name)), Is.EqualTo("psrc"));
            Assert.That(arrivals.Where(one => one.From == "ads").SelectMany(one => one.Faults), Is.Empty);
            foreach (var (service, call) in new[] { ("AppsFlyer", "ad revenue"), ("Firebase", "ad_impression"), ("Firebase", "max_paid_rv"), ("GameAnalytics", "impression") })
                Assert.That(arrivals.Count(one => one.From == service && one.Name == call), Is.EqualTo(1), call);
        }
        finally
        {
            CollectorWire.Cut();
        }
    }
}
