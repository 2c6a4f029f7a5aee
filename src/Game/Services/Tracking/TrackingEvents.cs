using System.Globalization;

namespace Game.Services.Tracking;

/// <summary>Reports the currencies that the player earns and spends, by name. Other items are not reported.</summary>
public static class TrackingEvents
{
    private const int FirstCurrency = 9901;

    private static readonly string[] currencyNames =
    [
        "Cash", "WeaponTicket", "Nut", "Bolt", "RelicTicket", "EquipTicketB",
        "EquipTicketA", "HeroTicket", "MedalSilver", "MedalGold", "PartsSilver", "PartsGold",
    ];

    /// <summary>
    /// Reports a step of a new player, together with the number of the latest dungeon that he has entered. Only the first dungeons have such numbers.
    /// </summary>
    public static void LogNumberedStep(ITracker? tracker, string step) =>
        tracker?.LogStep(string.Create(CultureInfo.InvariantCulture, $"{Runtime.Current.Settings.GetInt(StoredNotes.StepNumber, 1)}:{step}"));

    public static void LogCurrencyEarned(ITracker? tracker, string currency, int amount, string contents, string itemId) =>
        tracker?.LogCurrencyEarned(new CurrencyParam(currency, amount, contents, itemId));

    public static void LogCurrencySpent(ITracker? tracker, string currency, int amount, string contents, string itemId) =>
        tracker?.LogCurrencySpent(new CurrencyParam(currency, amount, contents, itemId));

    public static void LogRewardCurrency(ITracker? tracker, int itemId, int amount, string detail)
    {
        if (CurrencyName(itemId) is { } currency)
            LogCurrencyEarned(tracker, currency, amount, "Reward", detail);
    }

    /// <summary>Reports a currency that was bought with real money.</summary>
    public static void LogPurchasedCurrency(ITracker? tracker, int itemId, int amount, string detail)
    {
        if (CurrencyName(itemId) is { } currency)
            LogCurrencyEarned(tracker, currency, amount, "InApp", detail);
    }

    /// <summary>Reports a currency that was spent in the game; the detail says on what.</summary>
    public static void LogInAppCurrency(ITracker? tracker, int itemId, int amount, string detail)
    {
        if (CurrencyName(itemId) is { } currency)
            LogCurrencySpent(tracker, currency, amount, "InApp", detail);
    }

    public static string? CurrencyName(int itemId) => currencyNames.ElementAtOrDefault(itemId - FirstCurrency);
}
