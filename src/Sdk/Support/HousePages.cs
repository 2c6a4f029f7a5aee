namespace Sdk.Support;

/// <summary>Pages on this machine that stand in for those of the makers, as long as the settings name none.</summary>
public abstract class HousePages
{
    public static HousePages? Current { get; set; }

    /// <summary>The address from the settings, or that of the page of our own; empty where there is neither.</summary>
    public static string Find(string configured, string page) =>
        configured.Length > 0 ? configured : Current is { } house && house.Has(page) ? house.Open(page) : "";

    /// <summary>The address as a log may have it: whoever knows all of that of our own page could speak for the player there.</summary>
    public static string Describe(string address) => Current?.HideSecret(address) ?? address;

    public abstract bool Has(string page);

    /// <summary>Tells under which address a browser of this machine finds it from now on.</summary>
    public abstract string Open(string page);

    protected abstract string HideSecret(string address);
}
