using Engine;
using Sdk.Ads;
using Sdk.Ads.House;

namespace Testers.Ads;

internal static class AdTestConfig
{
    public const int DevelopmentAppId = 1;
    public const string AppOpenUnitId = "a99a99a99a99a901";

    private const string BannerUnitId = "ba77e7ba77e7ba01";

    /// <summary>Test devices, on which the form for consent can be forced to appear.</summary>
    public static List<string> TEST_DEVICE_IDS { get; set; } = [];

    /// <summary>The ad unit for advertisements at the player's return; empty, because the game has none.</summary>
    public static string MediatedAppOpenUnitId { get; set; } = "";

    public static HouseSettings ReadNetwork()
    {
        var settings = HouseSettings.Read();
        settings.units = [.. settings.units, new HouseUnit { type = EAdType.BANNER, tier = 1, id = BannerUnitId, revenue = 0.0004125 }];
        if (MediatedAppOpenUnitId.Length > 0)
            settings.units = [.. settings.units, MakeAppOpen(MediatedAppOpenUnitId)];
        return settings;
    }

    public static HouseUnit MakeAppOpen(string id) => new() { type = EAdType.APP_OPENING, tier = 1, id = id, revenue = 0.0081204 };

    /// <summary>Restores the settings before each scene. Only this machine is a test device.</summary>
    public static void Reset() => (TEST_DEVICE_IDS, MediatedAppOpenUnitId) = ([Runtime.Current.DeviceId], "");
}
