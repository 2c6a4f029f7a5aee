namespace Game.Platform.Accounts;

/// <summary>The result of a link that the player has asked for.</summary>
public enum ProviderLinkResult
{
    Linked = 0,
    AlreadyLinked = 1,

    /// <summary>
    /// The identity belongs to another account. The player cannot switch to that one, because his present account is linked to the platform's own sign-in.
    /// Nothing was changed.
    /// </summary>
    ConflictBlocked = 2,

    /// <summary>The identity belongs to another account. The player may switch to that one, because his present account is anonymous. Nothing was changed.</summary>
    ConflictAnonymous = 3,

    Canceled = 4,
    Failed = 5,
}
