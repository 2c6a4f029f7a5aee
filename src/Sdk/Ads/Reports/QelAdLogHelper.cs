using System.Globalization;
using Engine;
using Sdk.Delivery;
using Sdk.Logs;

namespace Sdk.Ads.Reports;

/// <summary>
/// Sends a record of each step of an advertisement to the collector, a server of the game's maker. This happens immediately and only once. Incomplete records
/// are refused.
/// </summary>
public sealed class QelAdLogHelper
{
    private const int NoGame = -1;

    private static QelAdLogHelper? instance;

    private Func<string>? getUserId;
    private Func<string>? getUserTier;
    private string os = "";
    private int gameCode = NoGame;
    private bool isService;
    private bool initialized;

    public static QelAdLogHelper Instance => instance ??= new QelAdLogHelper();

    /// <summary>Must be called before anything can be sent. Builds that are not live send to the developers' collector.</summary>
    public void Initialize(Func<string> getUserId, Func<string> getUserTier, string os, int gameCode, bool isService) =>
        (this.getUserId, this.getUserTier, this.os, this.gameCode, this.isService, initialized) = (getUserId, getUserTier, os, gameCode, isService, true);

    public bool IsInitialized() => initialized;

    /// <param name="adType">the type that was shown</param>
    /// <param name="evt">one letter, see <see cref="AdEvent"/></param>
    /// <param name="place">the number of the placement</param>
    /// <param name="adUnitId">the ad unit that has shown it</param>
    /// <param name="placeType">the type that the placement has asked for; unknown when it is the same</param>
    /// <param name="impressionJson">the details of the advertisement</param>
    public async Task SendAdsLog(EAdType adType, string? evt, string place, string adUnitId, EAdType placeType, string? impressionJson)
    {
        if (getUserId == null || getUserTier == null || os.Length == 0 || gameCode == NoGame)
        {
            Log.Error("QelAdLogHelper is not initialized");
            return;
        }
        evt = (evt ?? "").ToLowerInvariant();
        if (evt is not ("p" or "s" or "c" or "r" or "k" or "l" or "f"))
        {
            Refuse("정의되지 않은 evt 차단");
            return;
        }
        if (evt is not ("l" or "f") && !(int.TryParse(place, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && number > 0))
        {
            Refuse("유효하지 않은 placement 차단");
            return;
        }
        var shownAs = placeType == EAdType.UNKNOWN ? adType : placeType;
        var record = new AdLogData(gameCode, getUserId() ?? "", os, CodeOf(adType), evt, getUserTier() ?? "", place, adUnitId, CodeOf(shownAs), impressionJson ?? "");
        var json = JsonText.Write(record);
        Log.Info($"[QelAdLog][SEND] type={record.type}(1=RV,2=IS,3=배너,8=앱오픈) | evt={evt} | place={place} | place_type={record.place_type} | "
            + $"tier={record.tier} | adunitid={adUnitId} | rawType={adType} | effectivePlaceType={shownAs} | rawPlaceType={placeType}");
        Log.Info($"[QelAdLog] 응답 → {await PostRequest(json)} | payload={json}");

        void Refuse(string why) => Log.Error(
            $"[QelAdLog][BLOCKED] {why}: type={adType}, evt={evt}, place={place}, placeType={placeType}, adUnitId={adUnitId}");
    }

    /// <summary>Sends a record and returns the collector's answer, even after an error. Without an address nothing is sent.</summary>
    public async Task<string> PostRequest(string json)
    {
        var settings = LogSettings.Instance;
        var address = isService ? LogSettings.At(settings.liveCollector, "/log/ad2") : LogSettings.At(settings.developmentCollector, "/dev/log/ad2");
        if (address.Length == 0)
            return "";
        var reply = await WebPost.Current.Send(address, "application/json", () => json);
        if (!reply.IsSuccess)
            Log.Error($"[QelAdLogHelper] 요청 실패: {reply.Error}");
        return reply.Text;
    }

    internal static void Reset() => instance = null;

    private static string CodeOf(EAdType type) => type == EAdType.BANNER ? "3" : ((int)type).ToString(CultureInfo.InvariantCulture);

    // Names and order are those of the record that the collector reads.
    private sealed record AdLogData(int game_code, string user_id, string os, string type, string evt, string tier, string place, string adunitid, string place_type, string vars);
}
