namespace Sdk.Support;

/// <summary>Where players buy outside the game.</summary>
public sealed class WebStoreConfig
{
    private static WebStoreConfig? instance;

    /// <summary>The player's account id is written behind it.</summary>
    public string webStoreUrl = "https://orvell.example/marrowtower?gameOwnedId=";

    public static WebStoreConfig Instance
    {
        get => instance ??= SupportSettings.Read<WebStoreConfig>();
        set => instance = value;
    }
}
