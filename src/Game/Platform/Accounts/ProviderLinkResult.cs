namespace Game.Platform.Accounts;

/// <summary>The result of a link that the player has asked for.</summary>
public enum ProviderLinkResult
{
    Linked = 0,
    AlreadyLinked = 1,

    /// <summary>The identity belongs to another account, and this one is linked to the platform's player. Nothing was changed.</summary>
    ConflictBlocked = 2,

    /// <summary>The identity belongs to another account. Nothing was changed, but the player may switch to that account.</summary>
    ConflictAnonymous = 3,

    Canceled = 4,
    Failed = 5,
}
