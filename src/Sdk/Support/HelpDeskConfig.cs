namespace Sdk.Support;

/// <summary>The addresses where players ask for help. Without one the game's own page is used.</summary>
public sealed class HelpDeskConfig
{
    public string globalUrl = "";
    public string krUrl = "";

    public float bottomInsetRatio = 0.09f;   // the part of the screen's height below the page that the page does not cover
    public float loadTimeoutSeconds = 30;

    // The numbers of the fields that the help desk has added to its form.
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

/// <summary>The regions of players; each has its own form for asking for help.</summary>
public enum HelpDeskRegion
{
    Global = 0,
    KR = 1,
}
