using System.Globalization;
using System.Text.Json;

namespace Zantor.Timers;

/// <summary>
/// Asks a web server for the time, because the player can change the computer's clock. Returns it in the time zone that the computer had
/// when the game first ran.
/// </summary>
public static class ServerClock
{
    public const string AddressSetting = "timeServer";

    private const string TimeZoneKey = "TimeZone";
    private const double TimeoutSec = 5;

    /// <summary>Waits until a server has answered, and a second longer after each failed try. Returns null at once when the game has no server to ask.</summary>
    /// <param name="address">the server; by default that in the settings of the build</param>
    /// <param name="network">replaces the real network in tests</param>
    public static async Task<DateTime?> GetSyncLocalTimeAsync(Uri? address = null, HttpMessageHandler? network = null)
    {
        if ((address ?? FindAddress()) is not { } server)
            return null;
        using var http = network == null ? new HttpClient() : new HttpClient(network, disposeHandler: false);
        http.Timeout = TimeSpan.FromSeconds(TimeoutSec);
        return ToStoredTimeZone(await GetServerTimeAsync(http, server));
    }

    public static DateTime ToStoredTimeZone(DateTime utc) => ToZone(utc, GetStoredTimeZone());

    public static DateTime ToZone(DateTime utc, TimeZoneInfo zone) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), zone), DateTimeKind.Unspecified);

    /// <summary>The time zone that this computer had when the game first ran.</summary>
    public static TimeZoneInfo GetStoredTimeZone()
    {
        var settings = Runtime.Current.Settings;
        if (!settings.Has(TimeZoneKey))
        {
            settings.SetText(TimeZoneKey, TimeZoneInfo.Local.Id);
            Log.Info($"[SyncTime] 최초 타임존 저장: {TimeZoneInfo.Local.Id}");
        }
        return TimeZoneInfo.TryFindSystemTimeZoneById(settings.GetText(TimeZoneKey), out var zone) ? zone : TimeZoneInfo.Local;
    }

    private static Uri? FindAddress()
    {
        var file = Runtime.Current.Assets.PathOf("settings/build.json");
        if (!File.Exists(file))
            return null;
        using var settings = JsonDocument.Parse(File.ReadAllText(file));
        if (!settings.RootElement.TryGetProperty(AddressSetting, out var value))
            return null;
        if (!Uri.TryCreate(value.ToString(), UriKind.Absolute, out var address))
            Log.Error($"{AddressSetting} must be a whole address, such as https://example.com, and not '{value}': the computer's clock counts");
        return address;
    }

    private static async Task<DateTime> GetServerTimeAsync(HttpClient http, Uri address)
    {
        for (var waitSec = 1; ; waitSec++)
        {
            if (await TryGetServerTime(http, address) is { } time)
                return time;
            await Wait.Seconds(waitSec);
        }
    }

    private static async Task<DateTime?> TryGetServerTime(HttpClient http, Uri address)
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Head, address);
            using var answer = await http.SendAsync(request);
            if (!answer.IsSuccessStatusCode || !answer.Headers.TryGetValues("Date", out var dates))
                return null;
            return DateTime.TryParseExact(
                dates.First(), "ddd, dd MMM yyyy HH:mm:ss 'GMT'", CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
                && time.Year is > 1 and < 9999 ? time : null;   // no first or last possible year, because the time zone could move the time out of the calendar
        }
        catch (Exception)
        {
            return null;   // no answer, a late one, or an invalid address: the caller tries again
        }
    }
}
