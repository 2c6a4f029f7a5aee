namespace Game.Platform.Mail;

/// <summary>A letter in the player's mailbox. Its texts are plain or hold a translation for each language.</summary>
public sealed record MailEntry(
    string Id,
    string? Title,
    string? Body,
    string Source,
    string State,   // "unclaimed"; "claiming" while the letter's items are being given to the player; then "claimed"
    IReadOnlyList<MailItem> Items,
    DateTime? ExpireAt)   // when the letter disappears, in UTC; null if never
{
    public bool IsClaimed => State == "claimed";

    public bool IsClaiming => State == "claiming";

    public bool IsExpired => ExpireAt <= Runtime.Current.Clock.UtcNow;

    public bool HasItems => Items.Count > 0;
}

public readonly record struct MailItem(int Id, int Amount);

/// <summary>A purchase in the web store, which arrives as a letter. The price is in the smallest unit of its currency.</summary>
public sealed record PaymentRecord(
    string Store, string OrderId, string ClientItemId, string ProductName, string Price, string Currency, int Quantity, string PaidAt)
{
    /// <summary>The makers' web store, by the name that letters and reports give it.</summary>
    public const string WebStore = "orvell";
}
