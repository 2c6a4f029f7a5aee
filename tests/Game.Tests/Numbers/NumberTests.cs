/*
 * Checks how amounts, durations, levels and percentages become text, and how the helpers for
 * clamping and random numbers behave at their limits. The formats depend on a static culture,
 * units and level text, which Start sets before each test so that the expected strings hold. Many
 * cases sit right beside a point where the format changes.
 */
using System.Globalization;

namespace Game.Tests.Numbers;

public sealed class NumberTests
{
    [SetUp]
    public void Start()
    {
        // A test before this one may have chosen another language.
        (NumberFormat.Culture, NumberFormat.Units, NumberFormat.Level) = (CultureInfo.InvariantCulture, ("d", "h", "m", "s"), "Lv {Value}");
    }

    /// <summary>
    /// The decimals follow from the amount before rounding: 99950 is below 100000, so it keeps one
    /// and becomes 100.0K, while 999999 has none and is cut to 999K rather than rounded to 1000K.
    /// </summary>
    [TestCase(-12345, "-12345")]
    [TestCase(9999, "9999")]
    [TestCase(10000, "10.0K")]
    [TestCase(15550, "15.6K")]
    [TestCase(99949, "99.9K")]
    [TestCase(99950, "100.0K")]
    [TestCase(999999, "999K")]
    [TestCase(1234567, "1.23M")]
    [TestCase(9999999, "10.00M")]
    [TestCase(99999999, "100.0M")]
    [TestCase(123456789, "123M")]
    public void Large_amounts_are_shortened(int amount, string expected) =>
        Assert.That(NumberFormat.FormatShort(amount), Is.EqualTo(expected));

    /// <summary>
    /// 90061 seconds are a day, an hour, a minute and a second, of which the first two are shown. A
    /// second unit of zero is dropped. 59.9996 is rounded before it is split, which gives 1m
    /// instead of 60s.
    /// </summary>
    [TestCase(90061, "1d 1h")]
    [TestCase(86400, "1d")]
    [TestCase(3661, "1h 1m")]
    [TestCase(3600, "1h")]
    [TestCase(61, "1m 1s")]
    [TestCase(59, "59s")]
    [TestCase(59.9996, "1m")]
    [TestCase(-5, "-5s")]
    [TestCase(int.MaxValue, "-")]
    [TestCase(-6.4e10, "-")]
    public void Durations_show_their_two_largest_units(double seconds, string expected) =>
        Assert.That(NumberFormat.FormatDuration(seconds), Is.EqualTo(expected));

    [Test]
    public void Durations_speak_the_language_of_the_player()
    {
        var english = NumberFormat.Units;
        NumberFormat.Units = ("일", "시간", "분", "초");
        Assert.That((NumberFormat.FormatDuration(90061), NumberFormat.FormatDuration(59)), Is.EqualTo(("1일 1시간", "59초")));
        // Units is static, so the Korean words would otherwise reach other tests.
        NumberFormat.Units = english;
    }

    [Test]
    public void Small_formats()
    {
        Assert.That(NumberFormat.FormatLevel(0) + NumberFormat.FormatPlus(0) + NumberFormat.FormatCount(1), Is.Empty);
        Assert.That((NumberFormat.FormatLevel(3), NumberFormat.FormatPlus(2), NumberFormat.FormatCount(2)), Is.EqualTo(("Lv 3", "+2", "2")));
        // The fraction is cut toward zero: 15.5 gives 15, and -1.5 gives -1.
        Assert.That((NumberFormat.FormatPerMillePercent(155), NumberFormat.FormatPerMillePercent(-15)), Is.EqualTo(("15%", "-1%")));
        Assert.That((NumberFormat.FormatPercent(0.5f), NumberFormat.FormatPercent(0.0125f)), Is.EqualTo(("50%", "1.25%")));
        // A value a hair below a whole number counts as that number, which absorbs float errors.
        // NaN gives 0.
        Assert.That((NumberFormat.FloorToInt(2.99995f), NumberFormat.FloorToInt(-0.5f), NumberFormat.FloorToInt(float.NaN)), Is.EqualTo((3, 0, 0)));
        // 120 a minute is 60 / 120 = 0.5 seconds. A rate of zero gives 999 instead of a division
        // by zero.
        Assert.That((NumberFormat.PerMinuteToInterval(0), NumberFormat.PerMinuteToInterval(120)), Is.EqualTo((999f, 0.5f)));
        // The max wins when both limits are crossed: 5 is above 3 and gives 3, while 2 is only
        // below 9 and gives 9.
        Assert.That((MathUtil.Clamp(5, 9, 3), MathUtil.Clamp(2, 9, 3)), Is.EqualTo((3, 9)), "a min above the max");
    }

    [Test]
    public void Random_numbers_reach_both_ends_and_picks_are_drawn_anew()
    {
        using var game = new TestGame();
        var random = game.Framework.GetRandom();
        Assert.That(random.Range(5, 5), Is.EqualTo(5));
        // With 200 draws from three numbers, missing one of them is all but impossible.
        Assert.That(Enumerable.Range(0, 200).Select(_ => random.Range(1, 3)).Distinct().Order(), Is.EqualTo(new[] { 1, 2, 3 }));
        Assert.That((random.Chance(-1), random.Chance(2)), Is.EqualTo((false, true)));

        // The pick is lazy, so each ToArray draws a new order. Fifty out of fifty must hold each
        // number once.
        var pick = random.Pick(Enumerable.Range(0, 50), 50);
        Assert.That(pick.ToArray(), Is.Not.EqualTo(pick.ToArray()));
        Assert.That(pick.Order(), Is.EqualTo(Enumerable.Range(0, 50)));
        Assert.That(random.Pick([1, 2], 0), Is.Empty);
        Assert.That(Enumerable.Range(0, 100).Select(_ => random.RandomKey()), Is.All.Matches<float>(float.IsFinite));
    }
}
