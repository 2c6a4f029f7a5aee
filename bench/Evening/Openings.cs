using System.Globalization;
using AutoPlayer;
using Game.Play;
using Game.Start;
using Game.Stats;
using Game.UI.Pages;

namespace Evening;

/// <summary>
/// Opens every page and popup of the lobby for the first time, one after the other, and tells which frames took longest and what scrolling costs.
/// </summary>
internal sealed class Openings
{
    private const int GrownUpTo = 40;   // the dungeon that the player has reached, far enough for him to own some of everything
    private const int Gear = 200;   // the number of pieces in the player's inventory
    private const double LookSeconds = 0.5;

    private readonly Runtime runtime;
    private readonly Player player;
    private readonly List<(double Time, string View, string Details)> longest = [];
    private readonly IEnumerator<string> course;
    private readonly Scrolling scrolling;
    private (double Time, string Details) current;
    private double nextAt;
    private bool isScrolling;

    public Openings(Runtime runtime, Player player)
    {
        (this.runtime, this.player) = (runtime, player);
        scrolling = new Scrolling(runtime);
        course = Open().GetEnumerator();
    }

    /// <summary>Called after each frame; false when all has been opened.</summary>
    public bool GoOn(double time, string details)
    {
        if (time > current.Time)
            current = (time, details);
        if (runtime.Clock.RealTime < nextAt)
            return true;
        if (course.Current is { Length: > 0 } view)
        {
            if (!isScrolling)
            {
                longest.Add((current.Time, view, current.Details));
                scrolling.Begin();
            }
            isScrolling = scrolling.GoOn(view, time);
            if (isScrolling)
                return true;
        }
        if (!course.MoveNext())
            return false;
        current = default;
        nextAt = runtime.Clock.RealTime + (course.Current.Length > 0 ? LookSeconds : 0);
        return true;
    }

    public void Print()
    {
        Console.WriteLine($"{longest.Count} views opened for the first time; the longest frame of each:");
        foreach (var (time, view, details) in longest.OrderByDescending(one => one.Time).Take(30))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {time,6:0.0} ms  {view}  {details}"));
        scrolling.Print();
    }

    // Returns the name of each view that it has just opened. An empty name means that it only waits for the next frame.
    private IEnumerable<string> Open()
    {
        while (Mode is not DungeonMode || Mode.GetCurrentPage() is not PageDungeon)
        {
            player.Think();
            yield return "";
        }
        KnownLessons.Complete();
        DataBase.Current.Reward();
        var kinds = DataBase.Current.Tables.GetRows<RowEquipment>().ToList();
        for (var i = 0; i < Gear; i++)
            DataBase.Current.GetLobby().GetInventory().AddNewItem(kinds[i % kinds.Count].Id, 0);
        GrownPlayer.GrowUpTo(GrownUpTo, ((GameFramework)Framework.GetInstance()).GetCombatRate()!);
        ((GameFramework)Framework.GetInstance()).GotoLobby();
        while (Mode is not LobbyMode || Mode.GetCurrentPage() is not PageWorldMap || Mode.GetUIManager().IsLoading)
            yield return "";
        for (var end = runtime.Clock.RealTime + 3; runtime.Clock.RealTime < end;)
            yield return "";
        var lobby = (LobbyMode)Mode;
        HashSet<string> again = [];
        Action[] pages =
        [
            lobby.OpenGearPage, lobby.OpenRelicPage, lobby.OpenBaseCampPage, lobby.OpenStorePage, lobby.OpenTowerPage,
            lobby.OpenSummonPage, lobby.OpenWorldMapPage,
        ];
        foreach (var open in pages.Concat(pages))
        {
            lobby.GetUIManager().CloseAllPopups();
            open();
            yield return open.Method.Name + (again.Add(open.Method.Name) ? "" : " again");
            while (lobby.GetUIManager().IsLoading)
                yield return "";
        }
        foreach (var popup in lobby.GetUIManager().FindViews<UIPopup>().ToList())
        {
            TryOpen(popup);
            yield return popup.GetType().Name;
            popup.Close();
            lobby.GetUIManager().CloseAllPopups();
            yield return "";
        }
    }

    // Some popups cannot open by themselves, because they have to be told first what they are about.
    private static void TryOpen(UIPopup popup)
    {
        try
        {
            popup.Open();
        }
        catch (Exception error) when (error is NullReferenceException or InvalidOperationException or ArgumentException or KeyNotFoundException)
        {
            Console.WriteLine($"{popup.GetType().Name} does not open by itself");
        }
    }

    private static ModeActivity? Mode => Framework.GetInstance()?.GetCurrentMode();
}
