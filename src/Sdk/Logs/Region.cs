using System.Globalization;

namespace Sdk.Logs;

/// <summary>Where the player's system says that he lives.</summary>
public static class Region
{
    /// <summary>Such as "KR"; empty when the system does not say.</summary>
    public static string TwoLetterCode
    {
        get
        {
            try
            {
                // A culture without a region has the name of the world instead.
                return RegionInfo.CurrentRegion.TwoLetterISORegionName is { Length: 2 } code && code != "IV" ? code : "";
            }
            catch (ArgumentException)
            {
                return "";
            }
        }
    }
}
