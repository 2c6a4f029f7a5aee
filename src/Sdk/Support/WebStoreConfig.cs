namespace Sdk.Support;

public sealed class WebStoreConfig
{
    private const string Page = "marrowtower";

    /// <summary>
    /// The address, to which the player's account id is appended, such as "https://store.example/marrowtower?gameOwnedId=". When empty, the
    /// game's own page is used if there is one.
    /// </summary>
    public string webStoreUrl = "";

    public bool HasStore => webStoreUrl.Length > 0 || HousePages.Current?.Has(Page) == true;

    public static WebStoreConfig Instance
    {
        get => field ??= SupportSettings.Read<WebStoreConfig>();
        set;
    }

    /// <summary>The address, to which the caller appends the player's account id.</summary>
    public string GetUrl() => webStoreUrl.Length > 0 ? webStoreUrl : HousePages.Find("", Page) is { Length: > 0 } page ? $"{page}?gameOwnedId=" : "";
}
