namespace Game.Platform;

/// <summary>What this process knows of the account it plays with.</summary>
public sealed class SignedInAccount
{
    public string UserId { get; set; } = "";

    public bool IsAnonymous { get; set; }

    /// <summary>The account of this device that is gone, and in whose place this one is. Its progress goes on.</summary>
    public string ReplacedUserId { get; set; } = "";

    /// <summary>The last sign-in succeeded. Gates every operation on the account.</summary>
    public bool IsSignedIn { get; set; }

    public bool PlatformLinkDone { get; set; }

    /// <summary>The key of the account's documents, or null while there is none to use.</summary>
    public string? UsableId => IsSignedIn && UserId.Length > 0 ? UserId : null;
}
