using System.Globalization;

namespace Game.Services.Tracking;

/// <summary>Reports what the player earns and spends, by the currency's name. Items that are no currency are not reported.</summary>
public static class TrackingEvents
{
    private const int FirstCurrency = 9901;

    private static readonly string[] currencyNames =
    [
        "Cash", "WeaponTicket", "Nut", "Bolt", "RelicTicket", "EquipTicketB",
        "EquipTicketA", "HeroTicket", "MedalSilver", "MedalGold", "PartsSilver", "PartsGold",
    ];

    /// <summary>A step of the player's first hours, told apart by the number that this installation was given.</summary>
    public static void LogNumberedStep(ITracker? tracker, string step) =>
        tracker?.LogStep(string.Create(CultureInfo.InvariantCulture, $"{Runtime.Current.Settings.GetInt("TrackingNo", 1)}:{step}"));

    public static void LogCurrencyEarned(ITracker? tracker, string currency, int amount, string contents, string itemId) =>
        tracker?.LogCurrencyEarned(new CurrencyParam(currency, amount, contents, itemId));

    public static void LogCurrencySpent(ITracker? tracker, string currency, int amount, string contents, string itemId) =>
        tracker?.LogCurrencySpent(new CurrencyParam(currency, amount, contents, itemId));

    /// <summary>Given by the game.</summary>
    public static void LogRewardCurrency(ITracker? tracker, int itemId, int amount, string detail)
    {
        if (CurrencyName(itemId) is { } currency)
            LogCurrencyEarned(tracker, currency, amount, "Reward", detail);
    }

    /// <summary>Bought with real money.</summary>
    public static void LogPurchasedCurrency(ITracker? tracker, int itemId, int amount, string detail)
    {
        if (CurrencyName(itemId) is { } currency)
            LogCurrencyEarned(tracker, currency, amount, "InApp", detail);
    }

    /// <summary>Spent in the game, on what the detail says.</summary>
    public static void LogInAppCurrency(ITracker? tracker, int itemId, int amount, string detail)
    {
        if (CurrencyName(itemId) is { } currency)
            LogCurrencySpent(tracker, currency, amount, "InApp", detail);
    }

    public static string? CurrencyName(int itemId) => currencyNames.ElementAtOrDefault(itemId - FirstCurrency);
}
