using System.Globalization;
using System.Text.RegularExpressions;
using Engine.UI;
using Game.Play;
using Game.Tests.Start;
using Game.UI.Widgets;

namespace Game.Tests.Play;

/// <summary>
/// Each page of the lobby and each popup that buttons lead to is left open while the game goes on, and then closed and opened anew: the
/// player must have seen the same words and pictures before.
/// </summary>
[Category("Slow")]
public sealed class OpenViewTests
{
    private const double ClockSec = 60;   // the difference that is allowed between two times that count down

    private static int LongestWay => TestRun.IsLong ? 3 : 1;   // the most presses from a page to a view

    private readonly SortedSet<string> outdated = [];
    private LaunchedGame game = null!;
    private LobbyDoors doors = null!;
    private int compared;

    private LobbyMode Lobby => (LobbyMode)game.Mode!;

    [Test]
    public void What_the_player_looks_at_follows_whatever_happens_meanwhile()
    {
        using var folder = new TemporaryFolder();
        using (game = new LaunchedGame(folder.Path, utcStart: new DateTime(2026, 1, 5, 2, 0, 0, DateTimeKind.Utc)))
        {
            doors = new LobbyDoors(game);
            doors.Visit(LongestWay, (page, way) =>
            {
                foreach (var happen in (Action[])[LetHoursPass, BringGoods])
                    Compare(page, way, happen);
            });
        }
        Assert.That(outdated, Is.Empty, string.Join('\n', outdated));
        Assert.That(compared, Is.GreaterThan(60), "most doors open");
    }

    // Delivers all packages, as if the player had paid for them earlier.
    private void BringGoods()
    {
        foreach (var package in DataBase.Current.Tables.GetRows<RowStorePackageItem>().ToList())
            Lobby.OnPurchaseConfirmed(package.Pid);
    }

    private void LetHoursPass() => game.Runtime.RunFrame(TimeSpan.FromHours(5).TotalSeconds);

    private void Compare(string page, string[] way, Action happen)
    {
        Rest(page);
        if (!doors.Go(page, way))
            return;
        var view = doors.Top;
        happen();
        do
        {
            game.Step(2);   // until the next new hero has been shown
        }
        while (doors.CloseNews());
        var before = Read(view);
        var isCovered = doors.Top != view;
        doors.Turn(page == "camp" ? "tower" : "camp");
        if (isCovered || !doors.Go(page, way) || doors.Top != view)
            return;   // another view has opened, or this one can no longer be reached
        game.Step(1);
        compared++;
        var after = Read(view);
        foreach (var part in before.Keys.Union(after.Keys).Where(part => !IsSame(before.GetValueOrDefault(part), after.GetValueOrDefault(part))))
            outdated.Add($"{happen.Method.Name} {page} {string.Join(" > ", way)}: {part} \"{before.GetValueOrDefault(part)}\", opened anew \"{after.GetValueOrDefault(part)}\"");
    }

    // Waits for the next morning after noon, so that no new day begins while two views are compared.
    private void Rest(string page)
    {
        if (DataBase.Current.Now.Hour < 12)
            return;
        doors.Go(page, []);
        game.Runtime.RunFrame(TimeSpan.FromHours(14).TotalSeconds);
    }

    // Reads all texts and pictures of a view. The keys are their paths.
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
