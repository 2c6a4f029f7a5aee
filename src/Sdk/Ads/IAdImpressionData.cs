namespace Sdk.Ads;

/// <summary>The details of a loaded advertisement.</summary>
public interface IAdImpressionData
{
    string ToJson();

    /// <summary>The revenue in US dollars.</summary>
    double GetRevenue();
}
