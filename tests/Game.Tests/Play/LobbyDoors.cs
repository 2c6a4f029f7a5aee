using Engine.UI;
using Game.Platform.Accounts;
using Game.Play;
using Game.Tests.Start;
using Game.UI.Common;
using Game.UI.Relics;
using Game.UI.Summons;
using Sdk.Ads;
using Sdk.Ads.House;

namespace Game.Tests.Play;

/// <summary>Opens each page of the lobby, and all views to which its buttons lead, with a player who owns a lot.</summary>
internal sealed class LobbyDoors
{
    private static readonly Dictionary<string, Action<LobbyMode>> pages = new()
    {
        ["map"] = static lobby => lobby.OpenWorldMapPage(),
        ["camp"] = static lobby => lobby.OpenBaseCampPage(),
        ["gear"] = static lobby => lobby.OpenGearPage(),
        ["store"] = static lobby => lobby.OpenStorePage(),
        ["tower"] = static lobby => lobby.OpenTowerPage(),
        ["relics"] = static lobby => lobby.OpenRelicPage(),
        ["summons"] = static lobby => lobby.OpenSummonPage(),
    };

    private readonly LaunchedGame game;
    private readonly HashSet<string> pressed = [];

    public LobbyDoors(LaunchedGame game)
    {
        this.game = game;
        Belongings.GrowRich(game, dungeon: 33);
        game.LearnEverything();
        game.RunUntil(game.IsIn<LobbyMode>);
        ((HouseNetwork)QelMaxHelper.Network!).Mood = HouseMood.Empty;
    }

    /// <summary>The view in front: a popup or the page.</summary>
    public UIObject Top => (UIObject?)game.Views.GetTopPopup() ?? game.Views.CurrentPage!;

    /// <summary>Visits each page, and all views that open from there with at most this number of presses.</summary>
    public void Visit(int longestWay, Action<string, string[]> look)
    {
        var ways = new Queue<(string Page, string[] Presses)>(pages.Keys.Select(page => (page, Array.Empty<string>())));
        while (ways.TryDequeue(out var way))
        {
            look(way.Page, way.Presses);
            if (way.Presses.Length < longestWay)
                FindWays(way.Page, way.Presses).ForEach(next => ways.Enqueue((way.Page, next)));
        }
    }

    /// <summary>Opens a view by the presses that led there before; false when a button is missing now.</summary>
    public bool Go(string page, string[] way)
    {
        GoHome();
        game.Runtime.Scenes.Find<IdentityPanel>()?.Entity.Destroy();   // it asks testers who they are, and no key reaches the views below it
        Turn(page);
        for (var quietSec = 0.0; quietSec < 1.5; quietSec += 0.5)
        {
            game.Step(0.5);
            if (CloseNews() || game.Views.GetTopPopup() is not { } greeting)
                continue;
            greeting.Close();
            quietSec = 0;
        }
        foreach (var name in way)
        {
            if (Find(name) is not { } control)
                return false;
            game.Tap(control);
            game.Step(1);
        }
        return true;
    }

    public void Turn(string page) => pages[page]((LobbyMode)game.Mode!);

    public bool CloseNews()
    {
        var news = game.Views.FindViews<IShowsNews>().OfType<UIObject>().Where(one => one is not UIPage && one.Entity.ActiveSelf).ToList();
        news.ForEach(one => one.Close());
        return news.Count > 0;
    }

    private List<string[]> FindWays(string page, string[] way)
    {
        var ways = new List<string[]>();
        if (!Go(page, way) || Top is UIPopupMessageBox)   // the answers of a message box lead to no view, but may end the game
            return ways;
        foreach (var name in TestGame.FindControls().Where(one => one.Entity.GetInParents<UIRelic>() == null).Select(Describe).Distinct().Where(pressed.Add).ToList())
        {
            if (Find(name) is not { } control && (!Go(page, way) || (control = Find(name)) == null))
                continue;
            var (place, top) = (game.Mode!.GetCurrentPage(), Top);
            game.Tap(control);
            game.Step(1);
            var isHere = game.Mode is LobbyMode && game.Mode.GetCurrentPage() == place;
            if (isHere && (Top != top || control.Entity.GetInParents<UITab>() != null))
                ways.Add([.. way, name]);
            if ((!isHere || Top != top) && !Go(page, way))
                break;
        }
        return ways;
    }

    private void GoHome()
    {
        if (game.Mode is not LobbyMode)
        {
            game.RunUntil(game.IsIn<DungeonMode>);
            DataBase.Current.Reward();
            game.Framework.GotoLobby();
            game.RunUntil(game.IsIn<LobbyMode>);
        }
        while (game.Views.FindViews<UIPageSummon>().Any(hall => hall.IsBusy))
        {
            game.Step(1);
            CloseNews();
        }
    }

    private static Control? Find(string name) => TestGame.FindControls().Find(one => Describe(one) == name);

    private static string Describe(Component part) => $"{part.Entity.GetInParents<UIObject>()?.GetType().Name}/{part.Entity.Parent?.Name}/{part.Entity.Name}";
}
