namespace Game.Platform.Accounts;

/// <summary>What became of linking the account to the platform's own sign-in.</summary>
public enum LinkResult
{
    NotLinked = 0,
    Linked = 1,

    /// <summary>The platform's player has another account, and the game has gone over to it.</summary>
    SwitchedToExisting = 2,

    AlreadyLinked = 3,
    Failed = 4,
}
