namespace Game.Platform;

public sealed class SignedInAccount
{
    public string UserId { get; set; } = "";

    public bool IsAnonymous { get; set; }

    /// <summary>The id of an account that this device used before and that no longer exists, until its progress has gone over to the current one.</summary>
    public string ReplacedUserId { get; set; } = "";

    /// <summary>Whether the last sign-in succeeded. If not, the account is not used.</summary>
    public bool IsSignedIn { get; set; }

    public bool PlatformLinkDone { get; set; }

    /// <summary>The id under which the account's documents are stored; null while it cannot be used.</summary>
    public string? UsableId => IsSignedIn && UserId.Length > 0 ? UserId : null;
}
