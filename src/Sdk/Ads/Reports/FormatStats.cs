using System.Globalization;
using Engine.Storage;

namespace Sdk.Ads.Reports;

/// <summary>What the revenue tracker knows of one format.</summary>
internal sealed class FormatStats(string format)
{
    private const int MostRevenues = 5;
    private const char Separator = ';';

    private readonly Queue<double> recentRevenues = new();   // the oldest first

    public int sessionImpressions;   // since the start of the game
    public int impressions;
    public int clicks;

    private static string Prefix => "QelRevTracker_";

    public double AverageRevenue => recentRevenues.Count == 0 ? 0 : recentRevenues.Average();

    /// <summary>Adds what was stored before to what was counted since.</summary>
    public void AddStored(Settings stored)
    {
        impressions += stored.GetInt($"{Prefix}imp_{format}");
        clicks += stored.GetInt($"{Prefix}clk_{format}");
        if (recentRevenues.Count > 0)
            return;
        foreach (var word in stored.GetText($"{Prefix}abp_{format}").Split(Separator))
        {
            if (TryRead(word, out var revenue) && revenue > 0)
                AddRevenue(revenue);
        }
    }

    public void AddRevenue(double revenue)
    {
        recentRevenues.Enqueue(revenue);
        while (recentRevenues.Count > MostRevenues)
            recentRevenues.Dequeue();
    }

    public void Store(Settings stored)
    {
        stored.SetInt($"{Prefix}imp_{format}", impressions);
        stored.SetInt($"{Prefix}clk_{format}", clicks);
        if (recentRevenues.Count > 0)
            stored.SetText($"{Prefix}abp_{format}", string.Join(Separator, recentRevenues.Select(Write)));
    }

    /// <summary>So that the same number is read again, wherever the player lives.</summary>
    public static string Write(double value) => value.ToString("R", CultureInfo.InvariantCulture);

    public static bool TryRead(string word, out double value) =>
        double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && double.IsFinite(value);
}
