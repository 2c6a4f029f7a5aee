using System.Globalization;

namespace Sdk.Logs;

/// <summary>The player's country, as set in his operating system.</summary>
public static class Region
{
    /// <summary>Two letters such as "KR"; empty when the system does not say.</summary>
    public static string TwoLetterCode
    {
        get
        {
            try
            {
                // "IV" stands for the whole world, in cultures without a region.
                return RegionInfo.CurrentRegion.TwoLetterISORegionName is { Length: 2 } code && code != "IV" ? code : "";
            }
            catch (ArgumentException)
            {
                return "";
            }
        }
    }
}
