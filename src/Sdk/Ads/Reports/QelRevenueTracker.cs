using Engine;
using Engine.Storage;

namespace Sdk.Ads.Reports;

/// <summary>
/// Counts impressions, clicks and revenue for each format, by its short name, and for each day. The counts are kept in the stored settings.
/// No method throws: a call that comes too early or names an unknown format returns 0.
/// </summary>
public static class QelRevenueTracker
{
    private static readonly Lock syncRoot = new();
    private static readonly string[] formats = ["rew", "int", "ban"];
    private static readonly Dictionary<string, FormatStats> formatStats = [];

    private static RevenueDays? dayStats;
    private static Settings? owner;

    public static void RecordRevenue(string format, double revenue) => Use(format, (stored, stats) =>
    {
        stats.sessionImpressions++;
        stats.impressions++;
        if (revenue > 0 && double.IsFinite(revenue))
        {
            stats.AddRevenue(revenue);
            dayStats ??= RevenueDays.Read(stored);
            dayStats.Add(Runtime.Current.Clock.UtcNow, revenue);
            dayStats.Store(stored);
        }
        stats.Store(stored);
        return 0;
    });

    public static void RecordClick(string format) => Use(format, (stored, stats) =>
    {
        stats.clicks++;
        stats.Store(stored);
        return 0;
    });

    /// <summary>The average revenue of the last five paid advertisements.</summary>
    public static double GetAverageRecentRevenue(string format) => Use(format, (_, stats) => stats.AverageRevenue);

    public static int GetSessionImpressions(string format) => (int)Use(format, (_, stats) => stats.sessionImpressions);

    public static int GetImpressions(string format) => (int)Use(format, (_, stats) => stats.impressions);

    /// <summary>The clicks in a hundred impressions.</summary>
    public static double GetClickThroughRate(string format) =>
        Use(format, (_, stats) => stats.impressions < 1 ? 0 : Math.Round(stats.clicks * 100.0 / stats.impressions, 2, MidpointRounding.ToEven));

    public static int GetTotalImpressions()
    {
        lock (syncRoot)
        {
            foreach (var format in formats)
                GetImpressions(format);
            return formatStats.Values.Sum(stats => stats.impressions);
        }
    }

    private static double Use(string? format, Func<Settings, FormatStats, double> use)
    {
        if (string.IsNullOrEmpty(format))
            return 0;
        lock (syncRoot)
        {
            try
            {
                var stored = FindSettings();
                if (!formatStats.TryGetValue(format, out var stats))
                    formatStats.Add(format, stats = new FormatStats(format, stored));
                return use(stored, stats);
            }
            catch (Exception error)
            {
                Log.Warning($"[QelRevenueTracker] {error.Message}");
                return 0;
            }
        }
    }

    // Returns the stored settings. If they were replaced since the last call, all counts start anew.
    private static Settings FindSettings()
    {
        var stored = Runtime.Current.Settings;
        if (owner == stored)
            return stored;
        (owner, dayStats) = (stored, null);
        formatStats.Clear();
        return stored;
    }
}
