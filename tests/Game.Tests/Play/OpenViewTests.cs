using System.Globalization;
using System.Text.RegularExpressions;
using Engine.UI;
using Game.Play;
using Game.Tests.Start;
using Game.UI.Common;
using Game.UI.Relics;
using Game.UI.Summons;
using Game.UI.Widgets;
using Sdk.Ads;
using Sdk.Ads.House;

namespace Game.Tests.Play;

/// <summary>
/// Each page of the lobby and each popup that buttons lead to is left open while the game goes on, and then closed and opened anew: the
/// player must have seen the same words and pictures before.
/// </summary>
[Category("Slow")]
public sealed class OpenViewTests
{
    private const double ClockSec = 60;   // times that run may differ by so much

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

    private static int LongestWay => TestRun.IsLong ? 3 : 1;   // in presses

    private readonly HashSet<string> pressed = [];
    private readonly SortedSet<string> outdated = [];
    private LaunchedGame game = null!;
    private int compared;

    private LobbyMode Lobby => (LobbyMode)game.Mode!;

    private UIObject Top => (UIObject?)game.Views.GetTopPopup() ?? game.Views.CurrentPage!;

    [Test]
    public void What_the_player_looks_at_follows_whatever_happens_meanwhile()
    {
        using var folder = new TemporaryFolder();
        using (game = new LaunchedGame(folder.Path, utcStart: new DateTime(2026, 1, 5, 2, 0, 0, DateTimeKind.Utc)))
        {
            Belongings.GrowRich(game, dungeon: 33);
            game.LearnEverything();
            game.RunUntil(game.IsIn<LobbyMode>);
            ((HouseNetwork)QelMaxHelper.Network!).Mood = HouseMood.Empty;
            var ways = new Queue<(string Page, string[] Presses)>(pages.Keys.Select(page => (page, Array.Empty<string>())));
            while (ways.TryDequeue(out var way))
            {
                foreach (var happen in (Action[])[LetHoursPass, BringGoods])
                    Compare(way.Page, way.Presses, happen);
                if (way.Presses.Length < LongestWay)
                    FindWays(way.Page, way.Presses).ForEach(next => ways.Enqueue((way.Page, next)));
            }
        }
        Assert.That(outdated, Is.Empty, string.Join('\n', outdated));
        Assert.That(compared, Is.GreaterThan(60), "most doors open");
    }

    // He has paid earlier, and the money arrives now.
    private void BringGoods()
    {
        foreach (var package in DataBase.Current.Tables.GetRows<RowStorePackageItem>().ToList())
            Lobby.OnPurchaseConfirmed(package.Pid);
    }

    private void LetHoursPass() => game.Runtime.RunFrame(TimeSpan.FromHours(5).TotalSeconds);

    private void Compare(string page, string[] way, Action happen)
    {
        Rest(page);
        if (!Go(page, way))
            return;
        var view = Top;
        happen();
        do
        {
            game.Step(2);   // one hero after the other
        }
        while (CloseNews());
        var before = Read(view);
        var isCovered = Top != view;
        pages[page == "camp" ? "tower" : "camp"](Lobby);
        if (isCovered || !Go(page, way) || Top != view)
            return;   // something else has come, or the way there has gone
        game.Step(1);
        compared++;
        var after = Read(view);
        foreach (var part in before.Keys.Union(after.Keys).Where(part => !IsSame(before.GetValueOrDefault(part), after.GetValueOrDefault(part))))
            outdated.Add($"{happen.Method.Name} {page} {string.Join(" > ", way)}: {part} \"{before.GetValueOrDefault(part)}\", opened anew \"{after.GetValueOrDefault(part)}\"");
    }

    // So that no midnight comes between two looks.
    private void Rest(string page)
    {
        if (DataBase.Current.Now.Hour < 12)
            return;
        Go(page, []);
        game.Runtime.RunFrame(TimeSpan.FromHours(14).TotalSeconds);
    }

    private List<string[]> FindWays(string page, string[] way)
    {
        var ways = new List<string[]>();
        if (!Go(page, way) || Top is UIPopupMessageBox)   // its answers lead to no view, but out of the game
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

    private bool Go(string page, string[] way)
    {
        GoHome();
        pages[page](Lobby);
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

    private bool CloseNews()
    {
        var news = game.Views.FindViews<IShowsNews>().OfType<UIObject>().Where(one => one is not UIPage && one.Entity.ActiveSelf).ToList();
        news.ForEach(one => one.Close());
        return news.Count > 0;
    }

    private static Control? Find(string name) => TestGame.FindControls().Find(one => Describe(one) == name);

    private static string Describe(Component part) => $"{part.Entity.GetInParents<UIObject>()?.GetType().Name}/{part.Entity.Parent?.Name}/{part.Entity.Name}";

    // Its texts and pictures by their places.
    private static Dictionary<string, string> Read(UIObject view)
    {
        var shown = new Dictionary<string, string>();
        foreach (var graphic in view.Entity.GetAllInChildren<Graphic>().Where(one => one.IsLive))
        {
            var content = (graphic as Text)?.Content ?? (graphic as Image)?.Sprite?.Name ?? "";
            if (content.Length == 0 || graphic.Entity.GetInParents<UIClock>() != null)
                continue;
            var path = graphic.Entity.Name;
            for (var above = graphic.Entity.Parent; above != null && above != view.Entity.Parent; above = above.Parent)
                path = $"{above.Name}/{path}";
            for (var number = 1; !shown.TryAdd($"{path} {number}", content);)
                number++;
        }
        return shown;
    }

    private static bool IsSame(string? one, string? other) =>
        one == other || (ReadSeconds(one) is { } seconds && ReadSeconds(other) is { } others && Math.Abs(seconds - others) <= ClockSec);

    private static double? ReadSeconds(string? time)
    {
        var parts = Regex.Matches(time ?? "", "([0-9]+)([dhms])");
        return parts.Count == 0 ? null : parts.Sum(part => int.Parse(part.Groups[1].Value, CultureInfo.InvariantCulture) * part.Groups[2].Value switch { "d" => 86400.0, "h" => 3600, "m" => 60, _ => 1 });
    }
}
