namespace Sdk.Support;

/// <summary>Pages on this machine that take the place of the makers' web pages while the settings contain no addresses for them.</summary>
public abstract class HousePages
{
    public static HousePages? Current { get; set; }

    /// <summary>
    /// Returns the address from the settings. If there is none, returns that of the game's own page, or an empty text when the game has no such page.
    /// </summary>
    public static string Find(string configured, string page) =>
        configured.Length > 0 ? configured : Current is { } house && house.Has(page) ? house.Open(page) : "";

    /// <summary>
    /// The address in a form that may be logged. The full address of the game's own page contains a secret, with which others could act for the player.
    /// </summary>
    public static string Describe(string address) => Current?.HideSecret(address) ?? address;

    public abstract bool Has(string page);

    /// <summary>Makes the page available and returns its address for a browser on this machine.</summary>
    public abstract string Open(string page);

    protected abstract string HideSecret(string address);
}
