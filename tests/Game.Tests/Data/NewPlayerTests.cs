namespace Game.Tests.Data;

/// <summary>Each test has a new player of its own, with all tables.</summary>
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

    /// <summary>Lets the time pass at one go.</summary>
    private protected void LetPass(TimeSpan time) => Game.Runtime.RunFrame(time.TotalSeconds);
}
