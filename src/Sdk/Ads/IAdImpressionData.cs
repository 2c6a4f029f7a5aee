namespace Sdk.Ads;

public interface IAdImpressionData
{
    string ToJson();

    /// <summary>The revenue in US dollars.</summary>
    double GetRevenue();
}
