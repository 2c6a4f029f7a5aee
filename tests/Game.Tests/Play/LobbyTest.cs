using Game.Play;
using Game.Tests.Data;
using Game.Tests.Start;
using Game.UI.Pages;
using Game.UI.Start;

namespace Game.Tests.Play;

/// <summary>The base of tests that begin on the world map, with a new player who has neither tickets nor gems.</summary>
public abstract class LobbyTest
{
    private TemporaryFolder folder = null!;

    protected string Folder => folder.Path;

    internal LaunchedGame Game { get; private set; } = null!;

    protected static DataBase Data => DataBase.Current;

    protected static InventoryDataWrapper Items => Data.GetLobby().GetInventory();

    protected LobbyMode Lobby => (LobbyMode)Game.Mode!;

    [SetUp]
    public void EnterLobby()
    {
        folder = new TemporaryFolder();
        Start(Prepare);
        foreach (var money in new[] { ItemIds.GunTicket, ItemIds.Cash })
            Items.RemoveItem(money, Items.GetAmount(money));
    }

    [TearDown]
    public void Leave()
    {
        Game.Dispose();
        folder.Dispose();
    }

    /// <summary>Sets what the player has done and learned before he comes to the lobby. He is still in his first dungeon.</summary>
    protected virtual void Prepare() { }

    /// <summary>Ends the game like a power cut, and starts it again.</summary>
    protected void CutPower()
    {
        var left = folder;
        folder = PowerCut.Copy(left.Path);
        Game.Dispose();
        left.Dispose();
        Start();
    }

    /// <summary>Goes from a run to the world map, and waits until nothing covers it and the greetings have begun.</summary>
    protected void GoHome()
    {
        Game.Framework.GotoLobby();
        Game.RunUntil(() => Game.Mode is LobbyMode mode && mode.GetCurrentPage() is PageWorldMap && Game.Runtime.Scenes.Find<UILoading>() == null);
        Game.Step(0.1);
    }

    /// <summary>Waits until a page of the lobby is open and its view can be seen.</summary>
    protected void WaitFor<TPage>(UIObject view) => Game.RunUntil(() => Lobby.GetCurrentPage() is TPage && view.Entity.ActiveInHierarchy);

    // Starts the game and goes to the lobby. The game itself would continue the player's first run.
    private void Start(Action? prepare = null)
    {
        Game = new LaunchedGame(folder.Path);
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        prepare?.Invoke();
        GoHome();
    }
}
