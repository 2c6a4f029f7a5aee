using Game.UI.Lobby.Entry.StartItems;
using Game.UI.Ranking;
using Game.UI.Store.Money;

namespace Game.Tests.Play;

/// <summary>Plays a month with somebody who takes and buys everything that he is offered.</summary>
[Category("Slow")]
public sealed class MonthOfOffersTests
{
    [Test]
    public void Everything_can_be_had_as_often_as_it_should_however_the_game_ends()
    {
        var days = TestRun.IsLong ? 31 : 2;
        using var player = new Shopper(new DateTime(2026, 1, 5, 8, 0, 0), purchasesForCut: 15);
        for (var day = 1; day <= days; day++)
        {
            player.SpendDay(topDungeon: 20 + day);
            player.SleepUntilTomorrow();
        }
        Dictionary<string, int> expected = new()
        {
            ["daily1"] = days,
            ["weekly1"] = 1 + ((days - 1) / 7),
            ["monthly1"] = TestRun.IsLong ? 2 : 1,
            ["fund5"] = 1 + ((days - 1) / 7),   // the fund of the tower, which lasts a week
            ["pass1"] = 1 + ((days - 1) / 28),
        };
        foreach (var pass in new[] { "vip1", "vipp", "vips" })
            expected[pass] = 1 + ((days - 1) / 30);
        foreach (var single in new[] { "newbie", "equip1", "equip2", "package1", "hero1", "vipn", "vipn2", "vipn3", "fund1", "fund2", "fund3", "fund4", "bank1" })
            expected[single] = 1;
        var bought = player.Bought.Where(entry => entry.Key is not ("adfree" or "bank2" or "bank3")).OrderBy(entry => entry.Key);
        Assert.That(bought, Is.EqualTo(expected.OrderBy(entry => entry.Key)));
        Assert.That(player.Bought.GetValueOrDefault("adfree"), Is.EqualTo(1).Or.Zero, "newcomers see no advertisements for some days anyway");
        Assert.That(player.Seen, Is.SupersetOf(new[] { nameof(UIPopupFirstIAP), nameof(UIPopupRanking), nameof(UIPopupStartItem) }));
        Assert.That(player.PowerCuts, Is.GreaterThan(0));
    }
}
