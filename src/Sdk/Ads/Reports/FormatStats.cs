using System.Globalization;
using Engine.Storage;

namespace Sdk.Ads.Reports;

/// <summary>The numbers that the revenue tracker keeps for one format.</summary>
internal sealed class FormatStats
{
    private const int MostRevenues = 5;
    private const char Separator = ';';
    private const string Prefix = "QelRevTracker_";

    private readonly string format;
    private readonly Queue<double> recentRevenues = new();   // the revenue of the last few advertisements, the oldest first

    public int sessionImpressions;   // advertisements shown since the start of the game
    public int impressions;
    public int clicks;

    /// <summary>Goes on from the numbers that earlier runs of the game have stored.</summary>
    public FormatStats(string format, Settings stored)
    {
        this.format = format;
        impressions = stored.GetInt($"{Prefix}imp_{format}");
        clicks = stored.GetInt($"{Prefix}clk_{format}");
        foreach (var word in stored.GetText($"{Prefix}abp_{format}").Split(Separator))
        {
            if (TryRead(word, out var revenue) && revenue > 0)
                AddRevenue(revenue);
        }
    }

    public double AverageRevenue => recentRevenues.Count == 0 ? 0 : recentRevenues.Average();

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

    /// <summary>Writes a number so that it can be read again exactly, whatever the player's language.</summary>
    public static string Write(double value) => value.ToString("R", CultureInfo.InvariantCulture);

    public static bool TryRead(string word, out double value) =>
        double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && double.IsFinite(value);
}
