using Game.Play;
using Game.Tests.Data;
using Game.Tests.Start;
using Game.UI.Pages;
using Game.UI.Start;

namespace Game.Tests.Play;

/// <summary>For tests that begin on the world map, with a new player who has neither tickets nor gems.</summary>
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

    /// <summary>What the player has done and learned by then. He stands in his first dungeon.</summary>
    protected virtual void Prepare() { }

    /// <summary>The power goes at this moment and comes back, and the player starts the game again.</summary>
    protected void CutPower()
    {
        var left = folder;
        folder = PowerCut.Copy(left.Path);
        Game.Dispose();
        left.Dispose();
        Start();
    }

    /// <summary>From a run to the world map, until nothing covers it any more and the greetings have begun.</summary>
    protected void GoHome()
    {
        Game.Framework.GotoLobby();
        Game.RunUntil(() => Game.Mode is LobbyMode mode && mode.GetCurrentPage() is PageWorldMap && Game.Runtime.Scenes.Find<UILoading>() == null);
        Game.Step(0.1);
    }

    /// <summary>Waits until the page of the lobby is there, with its view.</summary>
    protected void WaitFor<TPage>(UIObject view) => Game.RunUntil(() => Lobby.GetCurrentPage() is TPage && view.Entity.ActiveInHierarchy);

    // His first run still waits for him.
    private void Start(Action? prepare = null)
    {
        Game = new LaunchedGame(folder.Path);
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        prepare?.Invoke();
        GoHome();
    }
}
