using System.Globalization;

namespace Zantor.Numbers;

/// <summary>Turns numbers into the short texts that views show, in the format of the game's language.</summary>
public static class NumberFormat
{
    private const int DaySec = 86400;
    private const int HourSec = 3600;
    private const int MinuteSec = 60;
    private const int LongestSec = 3650 * DaySec;   // a longer duration is not a real one, but means that the time is not known yet

    private static readonly string?[] small = new string?[10_000];   // texts of small numbers, kept for reuse because every hit in a fight shows one

    /// <summary>The units that are written after a number of days, hours, minutes and seconds.</summary>
    public static (string Day, string Hour, string Minute, string Second) Units { get; set; } = ("d", "h", "m", "s");

    /// <summary>How the game's language writes numbers, such as with a decimal comma. Until it is known, as the computer does.</summary>
    public static CultureInfo Culture { get => field ?? CultureInfo.CurrentCulture; set; }

    /// <summary>The text for a level, with {Value} in place of its number.</summary>
    public static string Level { get; set; } = "Lv {Value}";

    public static float PerMilleToFloat(int value) => value * 0.001f;

    public static string FormatPerMillePercent(int value) => Format("{0}%", value / 10);

    public static string FormatLevel(int level) => level < 1 ? "" : Level.Replace("{Value}", Format("{0}", level), StringComparison.Ordinal);

    public static string FormatPlus(int value) => value < 1 ? "" : Format("+{0}", value);

    /// <summary>The text for a number of items; empty for a single one, because a lone item is shown without a number.</summary>
    public static string FormatCount(int count) => count < 2 ? "" : Format("{0}", count);

    /// <summary>A number with at most four digits, or else in thousands or millions.</summary>
    public static string FormatShort(int value) => value switch
    {
        >= 0 and < 10_000 => small[value] ??= value.ToString(Culture),
        < 10_000 => Format("{0}", value),
        < 100_000 => Format("{0:0.0}K", Round(value, 1000, 1)),
        < 1_000_000 => Format("{0:0}K", value / 1000),
        < 10_000_000 => Format("{0:0.00}M", Round(value, 1_000_000, 2)),
        < 100_000_000 => Format("{0:0.0}M", Round(value, 1_000_000, 1)),
        _ => Format("{0:0}M", value / 1_000_000),
    };

    public static string FormatDurationInt(int seconds) => FormatDuration(seconds);

    /// <summary>
    /// Writes a duration with its two largest units, such as days and hours. The second one is left out when it is zero. A duration of more than ten years
    /// means that the time is not known yet, and gives a dash.
    /// </summary>
    public static string FormatDuration(double seconds)
    {
        if (Math.Abs(seconds) > LongestSec)
            return "-";
        var span = TimeSpan.FromMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
        return span.TotalSeconds switch
        {
            >= DaySec => Join(span.Days, Units.Day, span.Hours, Units.Hour),
            >= HourSec => Join(span.Hours, Units.Hour, span.Minutes, Units.Minute),
            >= MinuteSec => Join(span.Minutes, Units.Minute, span.Seconds, Units.Second),
            _ => Write(span.Seconds, Units.Second),
        };
    }

    /// <summary>Rounds down, but treats a number that is only just below a whole one as that one, because sums are not exact. Never negative.</summary>
    public static int FloorToInt(float value)
    {
        var floor = MathF.Floor(value + 0.0001f);
        return floor > 0 && float.IsFinite(floor) ? (int)floor : 0;
    }

    public static float PerMinuteToInterval(int count) => count < 1 ? 999 : 60f / count;

    public static string FormatPercent(float ratio) => Format("{0:0.###}%", ratio * 100);

    private static string Join(int first, string firstUnit, int second, string secondUnit) =>
        second >= 1 ? string.Create(Culture, $"{first}{firstUnit} {second}{secondUnit}") : Write(first, firstUnit);

    private static string Write(int value, string unit) => string.Create(Culture, $"{value}{unit}");

    // Calculates with decimals, because a half must be rounded up, and as a float it could be a little too small for that.
    private static decimal Round(int value, int unit, int decimals) =>
        Math.Round((decimal)value / unit, decimals, MidpointRounding.AwayFromZero);

    private static string Format(string format, params object[] values) =>
        string.Format(Culture, format, values);
}
