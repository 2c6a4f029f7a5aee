using System.Globalization;
using Game.Services.Purchases;

namespace Game.Tests.Services;

public sealed class PriceTests
{
    [TestCase("1500", "JPY", "1500")]
    [TestCase("1999", "usd", "19.99")]
    [TestCase("12345", "KWD", "12.345")]
    [TestCase("-1", "EUR", null)]
    [TestCase("1.5", "EUR", null)]
    public void Prices_count_the_smallest_coins(string price, string currency, string? expected) =>
        Assert.That(PriceFormatter.TryParseMinorUnits(price, currency, out var amount) ? amount.ToString(CultureInfo.InvariantCulture) : null, Is.EqualTo(expected));
}
