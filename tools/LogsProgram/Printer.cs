/*
 * Formats an arrival as one line of time, name and fields, with an indented line for each fault.
 * Names, keys and faults go through Paint, which cleans them before it adds colours; values go
 * through Shorten and Clean. The order matters, because cleaning afterwards would remove the
 * escape signs of the colours too.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace LogsProgram;

/// <summary>Prints each log on one line, with its faults below.</summary>
public sealed class Printer(TextWriter output, bool hasColours, bool showsAll)
{
    private const int NameWidth = 34;

    private static readonly string[] everyLogHas = ["lid", "seq", "created", "os", "market", "country", "ver", "sdk"];

    public void Write(Arrival arrival)
    {
        var name = arrival.From.Length > 0 ? $"{arrival.From}: {arrival.Name}" : arrival.Name;
        var fields = arrival.Fields
            .Where(field => showsAll || !everyLogHas.Contains(field.Key))
            .Select(field => $"{Paint(field.Key, 90)} {Clean(Shorten(field.Value))}");
        // The name is padded before it is painted, since colour codes would count as width. Longer
        // names are not cut but keep one space behind them.
        output.WriteLine($"{TimeOf(arrival):HH:mm:ss}  {Paint(name.PadRight(NameWidth - 1) + " ", arrival.From.Length > 0 ? 35 : 36)}{string.Join("  ", fields)}");
        foreach (var fault in arrival.Faults)
            output.WriteLine(Paint($"          ! {fault}", 31));
    }

    private string Paint(string text, int colour) => hasColours ? $"\e[{colour}m{Clean(text)}\e[0m" : Clean(text);

    // Removes control characters. Any web page in a browser can send texts here, and a terminal would obey them.
    private static string Clean(string text) => string.Concat(text.Select(static sign => char.IsControl(sign) ? ' ' : sign));

    /// <summary>
    /// AssumeUniversal reads the text as UTC and returns local time, which matches the fallback.
    /// </summary>
    private static DateTime TimeOf(Arrival arrival) =>
        DateTime.TryParseExact(arrival.Created, "yyyy-MM-dd HH:mm:ss+00", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? time : DateTime.Now;

    private static string Shorten(JsonNode? value) => value switch
    {
        JsonArray { Count: 0 } => "-",
        JsonValue text => text.ToString(),
        _ => value?.ToJsonString() ?? "-",
    };
}
