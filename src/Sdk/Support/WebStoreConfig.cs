namespace Sdk.Support;

/// <summary>Where players buy outside the game.</summary>
public sealed class WebStoreConfig
{
    private static WebStoreConfig? instance;

    /// <summary>The player's account id is written behind it, as in "https://store.example/marrowtower?gameOwnedId=". Empty while there is no web store.</summary>
    public string webStoreUrl = "";

    public static WebStoreConfig Instance
    {
        get => instance ??= SupportSettings.Read<WebStoreConfig>();
        set => instance = value;
    }
}
