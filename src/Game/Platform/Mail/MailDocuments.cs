using Game.Platform.Cloud;

namespace Game.Platform.Mail;

/// <summary>Reads letters in the form in which the server stores them. Fields that are missing or of the wrong type are left empty.</summary>
public static class MailDocuments
{
    public static MailEntry ParseMail(CloudSnapshot document) => new(
        document.Id,
        ReadText(document, "title", ""),
        ReadText(document, "body", ""),
        ReadText(document, "source", "unknown") ?? "unknown",
        ReadText(document, "state", "unclaimed") ?? "unclaimed",
        ParseItems(document.Fields?.GetValueOrDefault("items")),
        document.FindTime("expireAt"));

    public static List<MailItem> ParseItems(object? value)
    {
        var items = new List<MailItem>();
        foreach (var entry in value as IEnumerable<object?> ?? [])
        {
            if (entry is IReadOnlyDictionary<string, object?> fields
                && new MailItem(ToInt(fields.GetValueOrDefault("id")), ToInt(fields.GetValueOrDefault("amount"))) is { Id: > 0, Amount: > 0 } item)
                items.Add(item);
        }
        return items;
    }

    public static PaymentRecord? ParsePayment(object? value)
    {
        if (value is not IReadOnlyDictionary<string, object?> fields || Text("orderId").Length == 0)
            return null;
        return new PaymentRecord(
            Text("store"), Text("orderId"), Text("clientItemId"), Text("productName"), Text("price"), Text("currency"),
            ToInt(fields.GetValueOrDefault("quantity")), Text("paidAt"));

        string Text(string name) => fields.GetValueOrDefault(name) as string ?? "";
    }

    public static int ToInt(object? value) => value switch
    {
        long number => unchecked((int)number),
        int number => number,
        double number => (int)number,
        _ => 0,
    };

    private static string? ReadText(CloudSnapshot document, string field, string missing) =>
        document.Fields?.ContainsKey(field) == true ? document.Find<string>(field) : missing;
}
