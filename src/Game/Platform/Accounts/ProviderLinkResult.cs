namespace Game.Platform.Accounts;

/// <summary>What became of a link that the player asked for.</summary>
public enum ProviderLinkResult
{
    Linked = 0,
    AlreadyLinked = 1,

    /// <summary>Another account has the identity, and this one is bound to the platform's player: both stay as they are.</summary>
    ConflictBlocked = 2,

    /// <summary>Another account has the identity, and the player may go over to it.</summary>
    ConflictAnonymous = 3,

    Canceled = 4,
    Failed = 5,
}
