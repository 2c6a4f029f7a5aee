using Sdk.Support;

namespace Sdk.Rating;

/// <summary>Where players can rate the game. Without an address nobody is asked to.</summary>
public sealed class RatingConfig
{
    public string ratingUrl = "";

    public static RatingConfig Instance
    {
        get => field ??= SupportSettings.Read<RatingConfig>();
        set;
    }
}
