using System.Text.Json.Nodes;
using AutoPlayer;
using Engine.Input;
using Engine.UI;
using Game.Platform.Accounts;
using Game.Play;
using Game.Tests.Data;
using Game.Tests.Start;
using Game.UI.Common;

namespace Game.Tests.Play;

/// <summary>
/// A random player presses what he can reach in the lobby with mouse, keyboard or game pad, soon again or later, and each press is
/// compared with what it has changed in his save. All that he comes to see has its words and pictures.
/// </summary>
[Category("Slow")]
public sealed class RandomPressTests
{
    private static readonly Key[] keys = [.. Enum.GetValues<Key>().Except([Key.F7, Key.F8, Key.F9])];   // these three open panels for testers
    private static readonly PadButton[] buttons = Enum.GetValues<PadButton>();

    private readonly Dictionary<string, int> pressed = [];   // how often each control was pressed; the others are preferred

    private static IEnumerable<int> Seeds => Enumerable.Range(1, TestRun.IsLong ? 10 : 1);

    [Test]
    public void Nothing_is_paid_for_nothing_and_nothing_is_given_that_the_save_forgets(
        [Values(InputDevice.Mouse, InputDevice.Keyboard, InputDevice.Pad)] InputDevice device, [ValueSource(nameof(Seeds))] int seed)
    {
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path, utcStart: new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc));
        var (random, story) = (new Random(seed), new Story());
        Belongings.GrowRich(game, 3 + (seed * 13 % 55));
        if (seed % 2 == 0 || device == InputDevice.Keyboard)
            game.LearnEverything();
        for (var press = 0; press < (TestRun.IsLong ? 1500 : 250); press++)
        {
            GoHome(game);
            if (random.Next(40) == 0)
                game.Runtime.RunFrame(TimeSpan.FromHours(random.Next(1, 50)).TotalSeconds);
            if (random.Next(60) == 0 && game.Mode is LobbyMode)   // only the lobby notices when the clock is changed
            {
                story.Add("clock");
                game.Runtime.Clock.TurnCalendar(TimeSpan.FromHours(random.Next(-40, 40)));
                game.Step(0.1);
            }
            var (owned, rest) = (Belongings.Count(), ReadRest());
            story.Add(Press(game, random, device));
            game.Step(random.Next(3) switch { 0 => 1 / 60.0, 1 => 0.15, _ => 0.8 });
            var wrong = game.Errors.Count > 0 ? game.Errors[0] : Belongings.FindNegative() ?? Blanks.Find(game);
            if (game.Mode is LobbyMode && ReadRest() == rest)
                wrong ??= FindOneSided(owned, Belongings.Count());
            if (wrong != null)
                Assert.Fail($"{device}, seed {seed}, press {press}: {wrong}\nbefore: {story}");
        }
    }

    private static string? FindOneSided(Dictionary<(int Item, long Uid, string What), int> before, Dictionary<(int Item, long Uid, string What), int> after)
    {
        var changes = before.Keys.Union(after.Keys).Select(one => (One: one, By: after.GetValueOrDefault(one) - before.GetValueOrDefault(one))).Where(change => change.By != 0).ToList();
        return changes.Count == 0 || (changes.Exists(change => change.By > 0) && changes.Exists(change => change.By < 0)) ? null
            : $"{(changes[0].By > 0 ? "given, and could be given again" : "paid for nothing")}: {string.Join(", ", changes)}";
    }

    // Reads the save without the player's things, and without values that only count something or tell the time.
    private static string ReadRest()
    {
        var save = JsonNode.Parse(SaveText.Write(CurrentSave.Data))!.AsObject();
        foreach (var stamp in new[] { "updateAt", "num", "uniqueId" })
            save.Remove(stamp);
        save["record"] = string.Join(' ', CurrentSave.Data.record.records.Where(one => !Counts(one.recordType)).Select(one => $"{one.recordType} {one.record}"));
        save["lobby"]!.AsObject().Remove("inventory");
        save["lobby"]!.AsObject().Remove("actionPointData");
        return save.ToJsonString();
    }

    // Whether a record only counts something. Others also remember that a reward was taken.
    private static bool Counts(RecordType record) => record is RecordType.CombatRate or (>= RecordType.SummonWeapon and <= RecordType.PayedCash) or (>= RecordType.KillMonster and <= RecordType.EnterSubDungeonTreasure);

    private static void GoHome(LaunchedGame game)
    {
        game.Runtime.Scenes.Find<IdentityPanel>()?.Entity.Destroy();   // the panel stands in for a page outside the game, where the player would come back
        if (!DataBase.Current.GetDungeon().IsInProgress())
            return;
        game.RunUntil(game.IsIn<DungeonMode>);
        DataBase.Current.Reward();
        game.Framework.GotoLobby();
        game.RunUntil(game.IsIn<LobbyMode>);
    }

    private string Press(LaunchedGame game, Random random, InputDevice device)
    {
        if (game.Views.FindIfThere<UIPopupMessageBox>() is { text_message.LabelKey: "ExitGame" } exit && exit.IsOpen())
        {
            exit.button_cancel.Click();
            return "stay";
        }
        var controls = TestGame.FindControls();
        if (controls.Count == 0 || random.Next(14) == 0)
        {
            game.Runtime.Input.Tap(Key.Escape);
            return "Escape";
        }
        var control = controls.MinBy(one => (pressed.GetValueOrDefault(Describe(one)) + 1) * random.NextDouble())!;
        var name = Describe(control);
        pressed[name] = pressed.GetValueOrDefault(name) + 1;
        if (device != InputDevice.Mouse)
        {
            game.Runtime.Interface.Focus.Set(control.Entity.Get<Element>());   // sets the focus directly, though arrows would lead there too
            return $"{name} {(device == InputDevice.Keyboard ? PressKeys(game, game.Runtime.Input.Keys, keys, Key.Enter, random) : PressKeys(game, game.Runtime.Input.Pad, buttons, PadButton.South, random))}";
        }
        for (var taps = random.Next(8) == 0 ? 2 : 1; taps > 0; taps--)
            game.Tap(control);
        return name;
    }

    // Presses the key that clicks the focused control, another key, or both at once.
    private static string PressKeys<T>(LaunchedGame game, Buttons<T> device, T[] all, T main, Random random)
        where T : struct, Enum
    {
        T[] held = random.Next(6) switch
        {
            0 => [all[random.Next(all.Length)]],
            1 => [main, all[random.Next(all.Length)]],
            _ => [main],
        };
        foreach (var key in held)
            device.Set(key, true);
        game.Step(random.Next(3) * 0.05);
        foreach (var key in held)
            device.Set(key, false);
        game.Step(0.1);
        return string.Join(" + ", held);
    }

    private static string Describe(Control control) => $"{control.Entity.GetInParents<UIObject>()?.GetType().Name}/{control.Entity.Name}";
}
