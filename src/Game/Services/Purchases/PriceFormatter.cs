using System.Globalization;
using Game.Platform.Mail;

namespace Game.Services.Purchases;

/// <summary>Reports purchases in the web store, whose prices come in the smallest coins of a currency.</summary>
public static class PriceFormatter
{
    private const string StorePoints = "POINT";

    /// <summary>How many digits after the point an amount in this currency has.</summary>
    public static int GetMinorUnitDigits(string currency) => currency switch
    {
        "VUV" or "XAF" or "XPF" or "DJF" or "CLP" or "JPY" or "XOF" or "RWF" or "UGX" or "KMF" or "KRW" or "PYG" or "BIF" or "ISK" or "GNF" or "VND" => 0,
        "IQD" or "JOD" or "TND" or "LYD" or "KWD" or "BHD" or "OMR" => 3,
        _ => 2,
    };

    /// <param name="price">in the smallest coins of the currency</param>
    /// <param name="currency">the currency's code of three letters</param>
    /// <param name="amount">the price with its decimal point</param>
    public static bool TryParseMinorUnits(string? price, string? currency, out decimal amount)
    {
        amount = 0;
        if (string.IsNullOrEmpty(currency) || !long.TryParse(price, NumberStyles.Integer, CultureInfo.InvariantCulture, out var coins) || coins < 0)
            return false;
        amount = coins;
        for (var digit = GetMinorUnitDigits(currency.ToUpperInvariant()); digit > 0; digit--)
            amount /= 10;
        return true;
    }

    public static void TrackWebPurchase(IPoolable? caller, PaymentRecord? payment)
    {
        if (payment?.Store != PaymentRecord.WebStore || payment.Currency.Equals(StorePoints, StringComparison.OrdinalIgnoreCase)
            || !TryParseMinorUnits(payment.Price, payment.Currency, out var amount))
            return;
        var name = payment.ProductName.Length > 0 ? payment.ProductName : payment.ClientItemId;
        caller?.GetTracking()?.LogPurchase(
            new InAppPurchaseParam(payment.Currency, amount, "", payment.ClientItemId, name, payment.OrderId, "", PaymentRecord.WebStore));
    }
}
