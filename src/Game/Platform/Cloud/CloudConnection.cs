namespace Game.Platform.Cloud;

/// <summary>
/// How well the cloud can be reached from this device. A file named "offline" in the folder of the profile cuts the
/// connection of a running game, so that a lost connection can be played.
/// </summary>
public sealed class CloudConnection(string? profileFolder = null)
{
    private readonly string? offlineFile = profileFolder is null ? null : Path.Combine(profileFolder, "offline");

    public bool IsCut { get; set; }

    /// <summary>Seconds of real time until an answer arrives.</summary>
    public double DelaySec { get; set; }

    /// <summary>So many of the next calls are refused by the server.</summary>
    public int RefusalsLeft { get; set; }

    public bool IsOnline => !IsCut && !File.Exists(offlineFile);

    /// <summary>Answers false when the server cannot be reached.</summary>
    public async Task<bool> Reach()
    {
        if (DelaySec > 0)
            await Wait.RealSeconds(DelaySec);
        if (!IsOnline)
            return false;
        if (RefusalsLeft > 0)
        {
            RefusalsLeft--;
            throw new CloudException(CloudException.PermissionDenied, "refused on request");
        }
        return true;
    }

    public async Task ReachOrFail()
    {
        if (!await Reach())
            throw new CloudException(CloudException.Unavailable, "there is no connection");
    }
}
