using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Sdk.Ads.House;

/// <summary>Which network shows advertisements, and how the local one behaves. Read from <c>settings/Advertising.json</c>.</summary>
public sealed class HouseSettings
{
    private static readonly JsonSerializerOptions format = new() { IncludeFields = true, RespectNullableAnnotations = true, Converters = { new JsonStringEnumConverter() } };

    /// <summary>False for a game without advertisements, in which every reward is given at once.</summary>
    public bool isOn = true;

    public HouseMood mood = HouseMood.Partial;

    /// <summary>Whether the player is asked at his first start if he agrees to personal advertisements.</summary>
    public bool asksForConsent;

    /// <summary>The seconds after which a loaded advertisement is too old to be shown.</summary>
    public float keepsSec = 3600;

    public HouseUnit[] units = [];

    public static HouseSettings Read()
    {
        var path = Runtime.Current.Assets.PathOf("settings/Advertising.json");
        try
        {
            return JsonSerializer.Deserialize<HouseSettings>(File.ReadAllText(path), format) ?? new HouseSettings();
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            Log.Warning($"[Advertising] Nobody shows advertisements, because the settings cannot be read: {error.Message}");
            return new HouseSettings { isOn = false };
        }
    }
}

/// <summary>An ad unit: its type, how likely it has an advertisement, and how much money that earns.</summary>
public sealed class HouseUnit
{
    public EAdType type;
    public int tier;
    public string id = "";
    public double fill = 1;       // the chance that loading succeeds
    public double revenue;        // what each advertisement that is seen earns, in US dollars
    public float loadSec = 1;
}

/// <summary>How often the local network has an advertisement when the game loads one.</summary>
public enum HouseMood
{
    /// <summary>Every load succeeds.</summary>
    Full,

    /// <summary>Loads succeed as often as the settings of the units say.</summary>
    Partial,

    /// <summary>No load succeeds.</summary>
    Empty,

    /// <summary>For tests: some loads fail, and each advertisement that is shown has a fault, chosen at random.</summary>
    Broken,
}

/// <summary>Something that goes wrong with a loaded advertisement, for tests.</summary>
public enum HouseFault
{
    None,

    /// <summary>The request to show the advertisement fails.</summary>
    Refuses,

    FailsToShow,

    /// <summary>The network never reports anything about the advertisement.</summary>
    StaysSilent,

    ClosesEarly,

    /// <summary>The reward is reported half a second after the end of the advertisement.</summary>
    RewardsLate,

    /// <summary>The advertisement is shown, but the network never reports its end.</summary>
    ForgetsItsEnd,
}
