namespace Game.Services.Tracking;

/// <summary>Takes reports about what the player does.</summary>
public interface ITracker
{
    /// <summary>Something has happened.</summary>
    void LogEvent(EventParam param);

    /// <summary>The player has come to this point of his first hours, such as "launch:table".</summary>
    void LogStep(string step);

    void LogProgressionStart(ContentsParam param);

    void LogProgressionComplete(ContentsParam param);

    void LogProgressionFail(ContentsParam param);

    void LogCurrencyEarned(CurrencyParam param);

    void LogCurrencySpent(CurrencyParam param);

    /// <summary>A record was broken.</summary>
    void LogScore(ScoreParam param);

    void LogPurchase(InAppPurchaseParam param);
}

/// <summary>
/// Something that has happened, such as "Signup", with details. A unique one is sent once in the life of this
/// installation, for each first detail.
/// </summary>
public readonly record struct EventParam(
    bool IsUnique, string Name, float Value = 0, string? Param1 = null, string? Param2 = null, string? Param3 = null, string? Param4 = null);

/// <summary>How far the player has come with something: a kind such as "Dungeon", and which one.</summary>
public readonly record struct ContentsParam(string Contents, string Progress, string? Desc = null, int Score = 0);

/// <summary>A currency such as "Cash" that comes or goes, and what for.</summary>
public readonly record struct CurrencyParam(string Currency, int CurrencyAmount, string Contents, string ItemId);

/// <summary>A record such as "TopDungeon" and its new value.</summary>
public readonly record struct ScoreParam(string Contents, int Score);

/// <summary>An order that was paid.</summary>
public readonly record struct InAppPurchaseParam(
    string Currency, decimal Price, string PriceText, string Pid, string ProductName, string TransactionID, string Receipt, string? Store = null)
{
    public bool IsWebStore => Store == "orvell";
}
