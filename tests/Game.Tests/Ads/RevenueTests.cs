/*
 * Checks how advertisement revenue is totalled, stored and passed on. QelRevenueTracker is called
 * statically, but its totals lie in the settings of the running TestGame, so a game has to be
 * started before it is used. Tests seed or read that text by its QelRevTracker_ keys, and a second
 * game over the same folder shows what outlives a restart.
 */
using System.Globalization;
using Sdk.Ads.Mediation;
using Sdk.Ads.Network;
using Sdk.Ads.Reports;

namespace Game.Tests.Ads;

public sealed class RevenueTests
{
    /// <summary>
    /// German writes a decimal comma and Saudi Arabia's culture has another calendar; the stored
    /// text must show neither.
    /// </summary>
    [TestCase("en-US")]
    [TestCase("de-DE")]
    [TestCase("ar-SA")]
    public void Revenue_is_exact_wherever_the_player_lives_and_over_restarts(string culture)
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(culture);
        using var folder = new TemporaryFolder();
        var options = new RuntimeOptions { DataFolder = new Engine.Storage.DataFolder(folder.Path) };
        using (var first = new TestGame(options: options))
        {
            for (var cents = 1; cents <= 6; cents++)
                QelRevenueTracker.RecordRevenue("rew", cents / 100.0);
            QelRevenueTracker.RecordRevenue("rew", double.NaN);
            for (var click = 0; click < 3; click++)
                QelRevenueTracker.RecordClick("rew");
            Assert.That(QelRevenueTracker.GetSessionImpressions("rew"), Is.EqualTo(7));
            first.Runtime.Settings.Save();
        }
        using var second = new TestGame(options: options);
        // 1 to 6 cents make 0.21, and 0.04 is the mean of the last five amounts, 2 to 6. The NaN
        // counts as the seventh impression but adds no money; 3 clicks on 7 impressions give 42.86
        // percent.
        Assert.That(QelRevenueTracker.GetAverageRecentRevenue("rew"), Is.EqualTo(0.04).Within(1e-12));
        Assert.That((QelRevenueTracker.GetSessionImpressions("rew"), QelRevenueTracker.GetImpressions("rew"), QelRevenueTracker.GetClickThroughRate("rew")),
            Is.EqualTo((0, 7, 42.86)));
        Assert.That(second.Runtime.Settings.GetText("QelRevTracker_days"), Is.EqualTo("2026-01-05|0.21|"));

        var impression = new QelAdImpressionData_Max(new AdDetails("unit", "REWARDED", "A \"B\" \\ C", "", 0.0012, "exact"), "DE");
        Assert.That(impression.ToJson(), Is.EqualTo(
            """{ "net": "A \"B\" \\ C", "adg": "", "rev": 0.0012000, "prec": "exact", "adt_nm": "", "adt_fmt": "REWARDED", "cntr": "DE" }"""));
    }

    [Test]
    public void Days_are_kept_for_thirty_days()
    {
        using var game = new TestGame();   // its calendar begins on the 5th of January 2026
        // The 6th of December is 30 days back and goes; the 7th is 29 days back and stays. Entries
        // without a date or an amount go too. Today's unreadable x counts as 0, so the new sum is
        // 0.25, and ban is dropped for want of a value.
        game.Runtime.Settings.SetText("QelRevTracker_days", "2025-12-06|1|;2025-12-07|2.5|rew=2.5;soon|3|;2026-01-04;2026-01-05|x|int=0.5,ban");
        QelRevenueTracker.RecordRevenue("int", 0.25);
        Assert.That(game.Runtime.Settings.GetText("QelRevTracker_days"), Is.EqualTo("2025-12-07|2.5|rew=2.5;2026-01-05|0.25|int=0.5"));
    }

    [TestCase(0, null)]
    [TestCase(4, "minnow")]
    [TestCase(5, "dolphin")]
    [TestCase(10, "dolphin")]
    [TestCase(11, "shark")]
    [TestCase(25, "shark")]
    [TestCase(26, "whale")]
    public void Whoever_prices_the_next_one_knows_how_many_were_seen(int impressions, string? size)
    {
        using var game = new TestGame();
        game.Runtime.Settings.SetInt("QelRevTracker_imp_int", impressions);
        IReadOnlyDictionary<string, object> signals = new Dictionary<string, object>();
        InMobiSignals.Initialize();
        InMobiSignals.Initialize();
        InMobiSignals.Receiver = told => signals = told;
        QelAdSignals.RaiseBeforeAdLoad("rew");
        InMobiSignals.Receiver = null;
        // With no impressions iaa_type reads as null and i_dep_int is missing, whereas s_dep_rew
        // is sent even at 0.
        Assert.That((signals.GetValueOrDefault("iaa_type"), signals["s_dep_rew"], signals.ContainsKey("i_dep_int")), Is.EqualTo(((object?)size, 0, impressions > 0)));
    }

    [TestCase("REWARDED_INTERSTITIAL", "rew")]
    [TestCase("MREC", "ban")]
    [TestCase("APP_OPEN", "int")]
    [TestCase("", "int")]
    public void Formats_have_short_names(string format, string expected) =>
        Assert.That(MaxMediationAdapter.GetFormatCode(new AdDetails("", format, null, "", 0, "")), Is.EqualTo(expected));
}
