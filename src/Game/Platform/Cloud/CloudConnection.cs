namespace Game.Platform.Cloud;

/// <summary>
/// The connection to the cloud. Testers can disturb it while the game runs, by files in the folder of the profile: "offline" cuts it,
/// "slow" delays every answer, "refused" makes the server refuse.
/// </summary>
public sealed class CloudConnection(string? profileFolder = null)
{
    private const double SlowSeconds = 3;

    // The path is kept, since the game looks for this file many times a second.
    private readonly string? offlineFile = profileFolder is null ? null : Path.Combine(profileFolder, "offline");

    public bool IsCut { get; set; }

    /// <summary>How many seconds of real time each answer takes.</summary>
    public double DelaySec { get; set; }

    public int RefusalsLeft { get; set; }

    public bool IsOnline => !IsCut && !File.Exists(offlineFile);

    /// <summary>Waits as long as the connection takes; false when the server cannot be reached.</summary>
    public async Task<bool> Reach()
    {
        var delay = Has("slow") ? SlowSeconds : DelaySec;
        if (delay > 0)
            await Wait.RealSeconds(delay);
        if (!IsOnline)
            return false;
        if (RefusalsLeft > 0 || Has("refused"))
        {
            RefusalsLeft = Math.Max(0, RefusalsLeft - 1);
            throw new CloudException(CloudException.PermissionDenied, "refused on request");
        }
        return true;
    }

    public async Task ReachOrFail()
    {
        if (!await Reach())
            throw new CloudException(CloudException.Unavailable, "there is no connection");
    }

    private bool Has(string file) => profileFolder is not null && File.Exists(Path.Combine(profileFolder, file));
}
