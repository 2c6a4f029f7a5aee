namespace Sdk.Support;

/// <summary>Where players buy outside the game.</summary>
public sealed class WebStoreConfig
{
    private const string Page = "marrowtower";

    /// <summary>The player's account id is written behind it, as in "https://store.example/marrowtower?gameOwnedId=". Empty: the page of our own, where there is one.</summary>
    public string webStoreUrl = "";

    public bool HasStore => webStoreUrl.Length > 0 || HousePages.Current?.Has(Page) == true;

    public static WebStoreConfig Instance
    {
        get => field ??= SupportSettings.Read<WebStoreConfig>();
        set;
    }

    /// <summary>The player's account id belongs behind it.</summary>
    public string GetUrl() => webStoreUrl.Length > 0 ? webStoreUrl : HousePages.Find("", Page) is { Length: > 0 } page ? $"{page}?gameOwnedId=" : "";
}
