using Engine.Input;
using Engine.UI;
using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>
/// Opens every view of the lobby with a game pad. One press too many must cost nothing there, one button must lead back, and at most one may be golden.
/// </summary>
[Category("Slow")]
public sealed class FirstPressTests
{
    private static int LongestWay => TestRun.IsLong ? 2 : 1;   // the most presses from a page to a view

    private readonly HashSet<Type> seen = [];
    private readonly List<string> faults = [];
    private LaunchedGame game = null!;
    private LobbyDoors doors = null!;

    [Test]
    public void One_press_too_many_costs_nothing_one_leads_back_and_one_is_golden()
    {
        using var folder = new TemporaryFolder();
        using (game = new LaunchedGame(folder.Path, utcStart: new DateTime(2026, 1, 5, 2, 0, 0, DateTimeKind.Utc)))
        {
            doors = new LobbyDoors(game);
            doors.Visit(LongestWay, Check);
        }
        Assert.That(faults, Is.Empty, string.Join('\n', faults));
        Assert.That(seen, Has.Count.GreaterThan(30), "most doors open");
    }

    private void Check(string page, string[] way)
    {
        if (!doors.Go(page, way) || !seen.Add(doors.Top.GetType()))
            return;
        var view = doors.Top;
        if (view.Entity.GetAllInChildren<Button>().Count(button => button.Entity.Get<Image>()?.Sprite?.Name == "ui/button-gold") > 1)
            faults.Add($"{view.GetType().Name} shows more than one golden button");
        TakePad();
        var before = Belongings.Count();
        game.Press(PadButton.South);
        game.Step(0.5);
        var after = Belongings.Count();
        faults.AddRange(before.Where(one => after.GetValueOrDefault(one.Key) < one.Value).Select(one => $"{view.GetType().Name} takes {one.Key}"));
        if (view is UIPage || !doors.Go(page, way) || doors.Top != view)
            return;
        TakePad();
        game.Press(PadButton.East);
        game.Step(0.5);
        if (doors.Top == view)
            faults.Add($"{view.GetType().Name} stays open");
    }

    // Uses the game pad, so that the focus is shown.
    private void TakePad()
    {
        game.Press(PadButton.LeftStick);
        game.Step(0.5);
        if (!game.Runtime.Interface.Focus.Current.Exists())
            game.Press(PadButton.South);
        game.Step(1);
    }
}
