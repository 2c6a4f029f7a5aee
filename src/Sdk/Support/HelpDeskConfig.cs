namespace Sdk.Support;

/// <summary>Where players ask for help. Without an address it is the page of our own.</summary>
public sealed class HelpDeskConfig
{
    public string globalUrl = "";
    public string krUrl = "";

    public float bottomInsetRatio = 0.09f;   // of the screen's height, left free below the page
    public float loadTimeoutSeconds = 30;

    // The numbers that the help desk has given to the fields of its own.
    public Dictionary<DomType, long> globalFields = [];
    public Dictionary<DomType, long> krFields = [];

    public static HelpDeskConfig Instance
    {
        get => field ??= SupportSettings.Read<HelpDeskConfig>();
        set;
    }

    public string GetUrl(HelpDeskRegion region) => HousePages.Find(region == HelpDeskRegion.KR ? krUrl : globalUrl, "help");

    public Dictionary<DomType, long> GetFields(HelpDeskRegion region) => region == HelpDeskRegion.KR ? krFields : globalFields;
}

/// <summary>The form differs.</summary>
public enum HelpDeskRegion
{
    Global = 0,
    KR = 1,
}
