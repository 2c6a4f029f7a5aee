/*
 * Keeps a sum of revenue for each day and stores all days as one text in the settings.
 * QelRevenueTracker reads it once, then calls Add and Store for each paid advertisement, under its
 * own lock, since nothing here is synchronised. Old days leave only when revenue is added, not on
 * reading.
 */
using System.Globalization;
using Engine;
using Engine.Storage;

namespace Sdk.Ads.Reports;

/// <summary>The revenue of each of the last thirty days, in universal time.</summary>
internal sealed class RevenueDays
{
    private const string Key = "QelRevTracker_days";
    private const string DateFormat = "yyyy-MM-dd";
    private const int Kept = 30;

    private readonly OrderedDictionary<string, DayStats> days = [];

    /// <summary>
    /// Nothing stored gives one empty record, which is skipped for having fewer than two parts. An
    /// exception discards the days read so far, so the result is either complete or empty.
    /// </summary>
    public static RevenueDays Read(Settings stored)
    {
        var read = new RevenueDays();
        try
        {
            foreach (var record in stored.GetText(Key).Split(';'))
                read.Add(record.Split('|'));
        }
        catch (Exception error)
        {
            Log.Warning($"[QelRevenueTracker] days load failed, starting empty: {error.Message}");
            read.days.Clear();
        }
        return read;
    }

    /// <summary>
    /// The revenue must be finite, because converting infinity or NaN to decimal throws;
    /// QelRevenueTracker checks this before the call.
    /// </summary>
    public void Add(DateTime today, double revenue)
    {
        Prune(today);
        if (!days.TryGetValue(Write(today), out var stats))
            days.Add(Write(today), stats = new DayStats());
        stats.totalRevenue = (double)((decimal)stats.totalRevenue + (decimal)revenue);   // added as decimals, so that thousands of small sums stay exact
    }

    /// <summary>
    /// Days are joined by ";", their parts by "|" and the formats by ",", for example
    /// "2024-01-30|0.05|rew=0.03". Read splits at the same signs, so both must change together.
    /// </summary>
    public void Store(Settings stored) => stored.SetText(Key, string.Join(';', days.Select(day =>
        $"{day.Key}|{FormatStats.Write(day.Value.totalRevenue)}|{string.Join(',', day.Value.revenueByFormat.Select(part => $"{part.Key}={FormatStats.Write(part.Value)}"))}")));

    private static string Write(DateTime day) => day.ToString(DateFormat, CultureInfo.InvariantCulture);

    private void Add(string[] parts)
    {
        if (parts.Length < 2)
            return;
        var stats = new DayStats();
        if (FormatStats.TryRead(parts[1], out var total))
            stats.totalRevenue = total;
        foreach (var pair in parts.ElementAtOrDefault(2)?.Split(',') ?? [])
        {
            // A pair that is not exactly a name and a finite number is skipped, and the rest of
            // the day is kept.
            if (pair.Split('=') is [var format, var text] && FormatStats.TryRead(text, out var revenue))
                stats.revenueByFormat[format] = revenue;
        }
        // If a date occurs twice, the later record replaces the earlier one.
        days[parts[0]] = stats;
    }

    private void Prune(DateTime today)
    {
        // Today counts as one of the thirty days: on 2024-01-30 the first day kept is 2024-01-01.
        var first = today.Date.AddDays(1 - Kept);
        // Loops over a copy of the keys, because entries are removed on the way. Keys that are not
        // dates go too.
        foreach (var key in days.Keys.ToArray())
        {
            if (!DateTime.TryParseExact(key, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) || day < first)
                days.Remove(key);
        }
    }

    private sealed class DayStats
    {
        public readonly OrderedDictionary<string, double> revenueByFormat = [];   // not counted here, but kept, so that saving does not lose the stored values
        public double totalRevenue;
    }
}
