namespace Game.Tests.Data;

/// <summary>Each test has a new player of its own, with all tables.</summary>
public abstract class NewPlayerTests
{
    private TemporaryFolder folder = null!;
    private SavedPlayer player = null!;

    private protected DataBase Save => player.DataBase;

    private protected TestGame Game => player.Game;

    private protected LobbyDataWrapper Lobby => Save.GetLobby();

    private protected InventoryDataWrapper Inventory => Lobby.GetInventory();

    [SetUp]
    public void Open()
    {
        folder = new TemporaryFolder();
        player = new SavedPlayer(folder.Path);
        player.Login();
    }

    [TearDown]
    public void Close()
    {
        player.Dispose();
        folder.Dispose();
    }

    /// <summary>Lets the time pass at one go.</summary>
    private protected void Wait(TimeSpan time) => Game.Runtime.RunFrame(time.TotalSeconds);
}
