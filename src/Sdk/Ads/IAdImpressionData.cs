namespace Sdk.Ads;

/// <summary>What is known of a loaded advertisement.</summary>
public interface IAdImpressionData
{
    string ToJson();

    /// <summary>In US dollars.</summary>
    double GetRevenue();
}
