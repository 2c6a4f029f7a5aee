using Game.Platform.Mail;
using System.Text.Json;
using Zantor.Files;

namespace Game.UI.Mail;

/// <summary>Turns the texts and items of letters into texts in the player's language.</summary>
public static class MailText
{
    /// <summary>Returns the text in the player's language, or in English if that is missing. A letter can also have a single text for all languages.</summary>
    public static string LocalizeMailText(string? text)
    {
        var trimmed = (text ?? "").Trim();
        if (!trimmed.StartsWith('{') || !trimmed.EndsWith('}'))
            return text ?? "";
        try
        {
            var texts = FileUtil.FromJson<LocalizedMailText>(trimmed)!;
            return texts.Find(RowText.GetLanguage()) is { Length: > 0 } own ? own : texts.Find(Language.US) is { Length: > 0 } english ? english : text!;
        }
        catch (JsonException)
        {
            return text!;   // the text only looks like a list of translations, so it is shown as it is
        }
    }

    public static string FormatItems(MailEntry mail) => string.Join(", ", mail.Items.Select(item => $"{FindName(item.Id)} x{item.Amount}"));

    public static string FormatExpire(MailEntry mail)
    {
        if (mail.ExpireAt is not { } end)
            return "";
        var left = end - Runtime.Current.Clock.UtcNow;
        return left <= TimeSpan.Zero ? RowText.GetText("MailEntryExpire")
            : left.TotalDays >= 1 ? RowText.GetText("MailEntryExpireDay", $"{(int)left.TotalDays}")
            : left.TotalHours >= 1 ? RowText.GetText("MailEntryExpireHour", $"{(int)left.TotalHours}")
            : RowText.GetText("MailEntryExpireMinute", $"{(int)left.TotalMinutes}");
    }

    private static string FindName(int itemId)
    {
        var row = DataBase.Current.Tables.FindItem(itemId);
        return row.IsValid() && !string.IsNullOrEmpty(row.Name) ? RowText.GetText(row.Name) : $"#{itemId}";
    }
}

/// <summary>The texts of a letter, one for each <see cref="Language"/>. Some languages may be missing.</summary>
public sealed class LocalizedMailText() : Dictionary<string, JsonElement>(StringComparer.OrdinalIgnoreCase)
{
    public string Find(Language language)
    {
        var text = this.GetValueOrDefault(language.ToString());
        try
        {
            return text.ToString();
        }
        catch (InvalidOperationException)
        {
            return text.GetRawText().Trim('"');   // the sender cut the text off in the middle of an escaped character, so it cannot be decoded
        }
    }
}
