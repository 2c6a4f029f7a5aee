namespace Game.Platform.Accounts;

/// <summary>The result of linking the account to the platform's own sign-in.</summary>
public enum LinkResult
{
    NotLinked = 0,
    Linked = 1,

    /// <summary>The player already had another account that is linked to the platform, and the game has switched to it.</summary>
    SwitchedToExisting = 2,

    AlreadyLinked = 3,
    Failed = 4,
}
