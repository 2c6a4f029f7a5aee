using Game.Platform.Mail;

namespace Game.Services.Tracking;

public interface ITracker
{
    void LogEvent(EventParam param);

    /// <summary>Reports that a new player has come to this point, such as "launch:table".</summary>
    void LogStep(string step);

    void LogProgressionStart(ContentsParam param);

    void LogProgressionComplete(ContentsParam param);

    void LogProgressionFail(ContentsParam param);

    void LogCurrencyEarned(CurrencyParam param);

    void LogCurrencySpent(CurrencyParam param);

    /// <summary>Reports that the player has beaten a record.</summary>
    void LogScore(ScoreParam param);

    void LogPurchase(InAppPurchaseParam param);
}

/// <summary>
/// Something that has happened, such as "Signup", with details. A unique event is sent only once per installation for each value of its first detail.
/// </summary>
public readonly record struct EventParam(
    bool IsUnique, string Name, float Value = 0, string? Param1 = null, string? Param2 = null, string? Param3 = null, string? Param4 = null);

/// <summary>How far the player has come with something: its kind, such as "Dungeon", and its number.</summary>
public readonly record struct ContentsParam(string Contents, string Progress, string? Desc = null, int Score = 0);

/// <summary>A currency such as "Cash" that is gained or spent, and the reason.</summary>
public readonly record struct CurrencyParam(string Currency, int CurrencyAmount, string Contents, string ItemId);

/// <summary>A record such as "TopDungeon", and its new value.</summary>
public readonly record struct ScoreParam(string Contents, int Score);

public readonly record struct InAppPurchaseParam(
    string Currency, decimal Price, string PriceText, string Pid, string ProductName, string TransactionID, string Receipt, string? Store = null)
{
    public bool IsWebStore => Store == PaymentRecord.WebStore;
}
