namespace Game.Play;

/// <summary>Leads from one mode to the next. The root of the game does, which knows all of them.</summary>
public interface IGameFramework
{
    /// <summary>Starts over: with another account, or with a save from the cloud.</summary>
    void GotoTitle();

    void GotoLobby();

    /// <summary>Goes on with the run of the save.</summary>
    void EnterDungeon();

    /// <summary>Ends a run that cannot be played on, so that the player does not end up in it again at each start.</summary>
    Task LeaveBrokenRun();

    /// <summary>From the first lobby on: ends the game when another device takes the account over.</summary>
    Task WatchSession();

    /// <summary>Asks whether the player wants to leave.</summary>
    Task ExitGame();
}
