namespace Game.Play;

/// <summary>Changes between the modes. The root of the game implements it, since only the root knows all modes.</summary>
public interface IGameFramework
{
    /// <summary>Restarts the game with another account or with a save from the cloud.</summary>
    void GotoTitle();

    void GotoLobby();

    /// <summary>Continues the run in the save.</summary>
    void EnterDungeon();

    /// <summary>Ends a run that cannot be continued, since it would fail again at each start of the game.</summary>
    Task LeaveBrokenRun();

    /// <summary>Ends the game when another device takes over the account. Called when the lobby opens for the first time.</summary>
    Task WatchSession();

    /// <summary>Asks whether the player wants to quit the game.</summary>
    Task ExitGame();
}
