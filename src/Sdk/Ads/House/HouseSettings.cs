using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Sdk.Ads.House;

/// <summary>Who shows advertisements in this game, and how the network of this machine behaves. <c>settings/Advertising.json</c> says it.</summary>
public sealed class HouseSettings
{
    private static readonly JsonSerializerOptions format = new() { IncludeFields = true, RespectNullableAnnotations = true, Converters = { new JsonStringEnumConverter() } };

    /// <summary>False for a game without advertisements: every reward is given at once.</summary>
    public bool isOn = true;

    public HouseMood mood = HouseMood.Partial;

    /// <summary>Asks the player at his first start whether advertisements may be chosen for him.</summary>
    public bool asksForConsent;

    /// <summary>After so long an advertisement that nobody has seen is too old.</summary>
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

/// <summary>One unit: what it offers, how likely it is to have something, and what that pays.</summary>
public sealed class HouseUnit
{
    public EAdType type;
    public int tier;
    public string id = "";
    public double fill = 1;       // the chance that a load brings something
    public double revenue;        // US dollars for each that is seen
    public float loadSec = 1;
}

/// <summary>How the network is today.</summary>
public enum HouseMood
{
    /// <summary>Always has something.</summary>
    Full,

    /// <summary>Has something as often as its units say.</summary>
    Partial,

    /// <summary>Never has anything.</summary>
    Empty,

    /// <summary>Does whatever can go wrong, one thing after the other.</summary>
    Broken,
}

/// <summary>What can go wrong with an advertisement that was loaded.</summary>
public enum HouseFault
{
    None,

    /// <summary>The request itself fails.</summary>
    Refuses,

    FailsToShow,

    /// <summary>Nothing is ever heard of it.</summary>
    StaysSilent,

    /// <summary>It is gone before its end.</summary>
    ClosesEarly,

    /// <summary>The reward comes half a second after the end.</summary>
    RewardsLate,

    /// <summary>It is seen, but the network forgets to say that it is over.</summary>
    ForgetsItsEnd,
}
