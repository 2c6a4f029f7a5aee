namespace Game.Tests.Data;

/// <summary>The base of tests that need a new player with all tables.</summary>
public abstract class NewPlayerTests
{
    private TemporaryFolder folder = null!;

    private protected SavedPlayer Player { get; private set; } = null!;

    private protected DataBase Save => Player.DataBase;

    private protected TestGame Game => Player.Game;

    private protected LobbyDataWrapper Lobby => Save.GetLobby();

    private protected InventoryDataWrapper Inventory => Lobby.GetInventory();

    [SetUp]
    public void Open()
    {
        folder = new TemporaryFolder();
        Player = new SavedPlayer(folder.Path);
        Player.Login();
    }

    [TearDown]
    public void Close()
    {
        Player.Dispose();
        folder.Dispose();
    }

    /// <summary>Lets the time pass in a single frame.</summary>
    private protected void LetPass(TimeSpan time) => Game.Runtime.RunFrame(time.TotalSeconds);
}
