using System.Text.RegularExpressions;
using Engine.Input;
using Engine.Storage;
using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.Sound;
using Game.Start.Title;
using Game.Tables;
using Game.Tests.Data;
using Game.Tests.Logs;
using Game.UI.Common;
using Game.UI.Start;

namespace Game.Tests.Start;

public sealed class StartTests
{
    private TemporaryFolder folder = null!;

    [SetUp]
    public void Open() => folder = new TemporaryFolder();

    [TearDown]
    public void Close() => folder.Dispose();

    [Test]
    public void A_new_player_agrees_sees_the_title_and_is_in_the_first_dungeon()
    {
        using (var game = new LaunchedGame(folder.Path, hasAgreed: false))
        {
            game.RunUntil(game.Views.HasOpenPopup);
            Assert.That(game.Views.FindPage<UIPageTitle>()!.Entity.ActiveInHierarchy, "the title is behind it");
            game.Step(5);
            Assert.That((game.Mode, game.Framework.GetTracking()), Is.EqualTo(((ModeActivity?)null, (ITracker?)null)), "nothing begins before the player's yes");
            var pages = string.Concat(new[] { "terms", "privacy" }.Select(page => File.ReadAllText(game.Runtime.Assets.PathOf($"pages/{page}.html"))));
            var keys = Regex.Matches(pages, @"\[\[(\w+)").Select(slot => slot.Groups[1].Value).Append("Page_PrivacyReports").Append("Page_PrivacySent");
            Assert.That(keys.Select(RowText.GetText), Has.None.Contains("???"), "he can read what he agrees to");
            var yes = UIPopupPrivacyConfirm.Instance!.btnConfirm;
            Assert.That(yes.Entity.Get<AButtonClickSound>(), Is.Not.Null, "every button can be heard");
            new UserState().CountInterstitial();
            foreach (var key in (Key[])[Key.Up, Key.Up, Key.Enter])   // skips the links above the button, which are for mouse and fingers
            {
                game.Runtime.Input.Tap(key);
                game.Step(0.5);
            }
            game.RunUntil(() => game.Mode is DungeonMode);
            Assert.That(UserState.GetShowInterstitialAdCount(), Is.Zero, "each day begins anew");
            Assert.That(game.Runtime.Settings.GetInt("FirstOpen"), Is.EqualTo(1));
            Assert.That(game.Runtime.Settings.GetInt("launch:table"), Is.EqualTo(1));
            DataBase.Current.Reward();
        }
        using (var game = new LaunchedGame(folder.Path, hasAgreed: false))
        {
            game.RunUntil(() => game.Mode is LobbyMode);
            Assert.That(UIPopupPrivacyConfirm.Instance!.IsOpen(), Is.False, "asked only once");
        }
    }

    [Test]
    public void The_makers_hear_of_a_player_once_he_has_agreed()
    {
        using (new LaunchedGame(folder.Path))
        {
            // The player has already agreed, but only to reports that stay on his computer.
        }
        var wire = CollectorWire.Lay();
        try
        {
            using (var game = new LaunchedGame(folder.Path, hasAgreed: false))
            {
                game.Step(30);
                Assert.That(wire.Requests, Is.Empty);
                UIPopupPrivacyConfirm.Instance!.btnConfirm.Click();
                game.RunUntil(() => game.Mode is DungeonMode);
                game.Step(60);
            }
            using (var game = new LaunchedGame(folder.Path))
            {
                game.RunUntil(() => game.Mode is DungeonMode);
                game.Step(60);
            }
            using (var game = new LaunchedGame(folder.Path, device: new DataFolder(folder.Path, "second")))
            {
                game.RunUntil(() => game.Mode is DungeonMode);
                game.Step(60);
            }
            var told = wire.Collector.Arrivals.Select(arrival => $"{arrival.From} {arrival.Name}".Trim()).ToList();
            Assert.That(told.Where(what => what is "access" or "register" or "playtime" or "Firebase sign_up" or "Firebase login"),
                Is.EquivalentTo(new[] { "Firebase login", "Firebase login", "Firebase login", "Firebase sign_up", "access", "access", "access", "playtime", "playtime", "playtime", "register" }));
            Assert.That(wire.Collector.Arrivals.SelectMany(arrival => arrival.Faults), Is.Empty);
        }
        finally
        {
            CollectorWire.Cut();
        }
    }

    [Test]
    public void The_title_counts_to_the_end_and_can_be_entered_again()
    {
        using var game = new LaunchedGame(folder.Path);
        var counts = new List<string>();
        game.RunUntil(() =>
        {
            if (game.Mode is TitleMode && game.Views.FindPage<UIPageTitle>() is { } page)
                counts.Add(page.progressText.Content);
            return game.Mode is DungeonMode;
        });
        Assert.That(counts[^1], Is.EqualTo($"{TableLoading.StepCount}/{TableLoading.StepCount}"));
        var items = game.Framework.GetTableStore().GetRows<RowItem>().Count();
        game.Step(1);
        game.Framework.GotoTitle();
        game.RunUntil(() => game.Mode is TitleMode);
        game.RunUntil(() => game.Mode is DungeonMode);
        Assert.That(game.Framework.GetTableStore().GetRows<RowItem>().Count(), Is.EqualTo(items).And.Positive);
    }

    [Test]
    public void Without_a_connection_the_player_is_asked_to_try_again()
    {
        using var game = new LaunchedGame(folder.Path);
        game.Cloud.Connection.IsCut = true;
        game.Answer("FirebaseLoginFailed");
        game.Cloud.Connection.IsCut = false;
        game.RunUntil(() => game.Mode is DungeonMode);
    }

    [Test]
    public void Who_comes_back_to_the_title_can_answer_what_it_asks()
    {
        using var game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode is DungeonMode);
        game.Cloud.Connection.IsCut = true;
        game.Framework.GotoTitle();
        game.RunUntil(() => game.Mode is TitleMode && game.Views.HasOpenPopup());
        game.Step(2);
        Assert.That(game.Runtime.Scenes.Find<UILoading>(), Is.Null, "the title can be seen");
        game.Tap(game.Views.FindPopup<UIPopupMessageBox>()!.button_only_ok);
        Assert.That(game.Views.HasOpenPopup(), Is.False);
    }

    [Test]
    public void A_service_that_fails_does_not_keep_the_player_from_the_game()
    {
        var usual = Sdk.Consent.QelAdMediationNativeManager.CreatePlugin;
        Sdk.Consent.QelAdMediationNativeManager.CreatePlugin = () => throw new InvalidOperationException("no plug-in");
        try
        {
            using var game = new LaunchedGame(folder.Path);
            game.RunUntil(() => game.Mode is DungeonMode, atMostSeconds: 200);
            game.ExpectError("no plug-in");
        }
        finally
        {
            Sdk.Consent.QelAdMediationNativeManager.CreatePlugin = usual;
        }
    }

    [Test]
    public void Too_old_a_version_sends_to_a_newer_one_or_ends()
    {
        folder.Write("remote.json", """{ "MIN_VERSION": "9.0", "UPDATE_URL": "https://kova.example/new" }""");
        using (var game = new LaunchedGame(folder.Path))
        {
            var opened = new List<string>();
            game.Runtime.Application.AddressOpened += opened.Add;
            game.Answer("MinAppVersion");
            game.Step(1);
            game.Answer("MinAppVersion");
            Assert.That(opened, Is.EqualTo(new[] { "https://kova.example/new", "https://kova.example/new" }));
            Assert.That(game.Mode, Is.TypeOf<TitleMode>());
        }
        folder.Write("remote.json", """{ "MIN_VERSION": "9.0" }""");
        using var without = new LaunchedGame(folder.Path);
        without.Answer("MinAppVersion");
        Assert.That(without.Runtime.Application.WantsToQuit, "nobody knows where there is a newer one");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void A_game_that_runs_elsewhere_is_taken_over_only_when_the_player_wants_it(bool wants)
    {
        var save = LaunchedGame.ReadSave();
        save["dungeon"] = null;
        using var game = new LaunchedGame(folder.Path, playedElsewhere: save);
        var (lost, uploads) = (false, 0);
        game.OtherDevice!.Session.SessionLost += () => lost = true;
        game.OtherDevice.Session.FlushBeforeAnswer = () => Task.FromResult(++uploads);
        game.RunUntil(() => game.Runtime.Clock.TimeScale == 0);   // the game stands still as soon as it asks
        uploads = 0;
        var question = game.Views.FindPopup<UIPopupSession>()!;
        (wants ? question.buttonYes : question.buttonNo)!.Click();
        game.RunUntil(() => game.Mode is LobbyMode || game.Runtime.Application.WantsToQuit);
        game.Step(1);
        Assert.That((game.Runtime.Application.WantsToQuit, lost, game.Runtime.Clock.TimeScale), Is.EqualTo((!wants, wants, 1f)));
        Assert.That(uploads, Is.EqualTo(wants ? 1 : 0), "the other one has gone on while he thought about it");
    }

    [TestCase(true)]
    [TestCase(false, Description = "in the run with which the game began")]
    public void Who_plays_is_told_when_another_device_takes_over(bool isInLobby)
    {
        using var game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode is DungeonMode);
        if (isInLobby)
        {
            game.Framework.GotoLobby();
            game.RunUntil(() => game.Mode is LobbyMode);
        }
        game.PlayElsewhere();
        game.RunUntil(() => game.Runtime.Clock.TimeScale == 0);
        var message = game.Views.FindPopup<UIPopupSession>()!;
        Assert.That((message.textBody!.Content, game.Runtime.Application.WantsToQuit), Is.EqualTo((RowText.GetText("SessionExit"), false)));
        message.buttonYes!.Click();
        game.Step(0.1);
        Assert.That(game.Runtime.Application.WantsToQuit);
    }

    [Test]
    public void Who_is_told_of_it_on_his_way_home_can_still_read_and_answer()
    {
        using var game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode is DungeonMode);
        game.Framework.GotoLobby();
        game.PlayElsewhere();
        game.RunUntil(() => game.Runtime.Clock.TimeScale == 0);
        var message = game.Runtime.Scenes.Find<UIPopupSession>()!;
        game.Step(3);
        Assert.That((message.IsOpen(), game.Runtime.Application.WantsToQuit), Is.EqualTo((true, false)));
        game.Tap(message.buttonYes!);
        Assert.That(game.Runtime.Application.WantsToQuit);
    }

    [Test]
    public void Who_chooses_another_save_while_his_hero_lands_starts_again_with_it()
    {
        using var game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode is DungeonMode && !game.Views.IsLoading);
        var (question, summary) = (game.Views.FindPopup<UIPopupConflictData>()!, DataBase.Current.GetLocalSummary());
        question.ShowConflict(summary, summary, whenLocal: null, whenCloud: game.Framework.GotoTitle).Forget();
        question.Choose(local: false);
        game.RunUntil(() => game.Mode is TitleMode);
    }

    [Test]
    public void A_run_that_cannot_be_entered_ends_in_the_lobby_with_its_loot()
    {
        var save = LaunchedGame.ReadSave();
        save["dungeon"]!["inventory"]!["items"]![0]!["id"] = ItemIds.CrystalKey;
        using var game = new LaunchedGame(folder.Path, playedElsewhere: save);
        game.RunUntil(() => game.Runtime.Clock.TimeScale == 0);
        game.Views.FindPopup<UIPopupSession>()!.buttonYes!.Click();
        game.Answer("Run_Failed");
        game.RunUntil(() => game.Mode is LobbyMode);
        Assert.That((DataBase.Current.GetDungeon().IsInProgress(), DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.CrystalKey) > 0), Is.EqualTo((false, true)));
        game.ExpectError("PageDungeon had to end");
    }

    [Test]
    public void A_damaged_installation_is_told_of_and_ends()
    {
        var (whole, damaged) = (new RuntimeOptions().ContentFolder, Path.Combine(folder.Path, "program", "content"));
        folder.Write("program/content/Table/Item.txt", "damaged");
        folder.Write("program/content/texts/start.json", "damaged");
        Directory.CreateSymbolicLink(Path.Combine(damaged, "..", "artifacts"), Path.Combine(whole, "..", "artifacts"));
        foreach (var part in Directory.EnumerateDirectories(whole).Where(part => Path.GetFileName(part) != "texts"))
            Directory.CreateSymbolicLink(Path.Combine(damaged, Path.GetFileName(part)), part);
        using var game = new LaunchedGame(folder.Path, content: damaged);
        game.RunUntil(() => game.Box?.text_message.LabelKey == "Load_Failed");
        Assert.That(game.Runtime.Scenes.FindAll<Text>().Select(text => text.Content), Has.None.Contains("???"), "some words are left");
        game.Answer("Load_Failed");
        Assert.That(game.Runtime.Application.WantsToQuit);
        game.ExpectError("The title cannot load");
        game.ExpectError("start.json cannot be read");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void A_save_that_nobody_can_read_is_replaced_only_when_the_player_agrees(bool agrees)
    {
        using (var player = new SavedPlayer(folder.Path))
        {
            player.Login();
            new LocalSave().Write("no save");
        }
        using var game = new LaunchedGame(folder.Path);
        game.Answer("Save_Damaged", agrees);
        game.RunUntil(() => game.Mode is DungeonMode || game.Runtime.Application.WantsToQuit);
        Assert.That((game.Runtime.Application.WantsToQuit, DataBase.Current.IsLoaded), Is.EqualTo((!agrees, agrees)));
        game.ExpectError("The login failed");
    }

    [Test]
    public void Leaving_the_game_is_asked_for_and_saves()
    {
        using var game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.IsIn<DungeonMode>());
        game.Step(1);   // until the new run has been saved
        game.Framework.ExitGame().Forget();
        game.Answer("ExitGame", yes: false);
        Assert.That(game.Runtime.Application.WantsToQuit, Is.False);
        DataBase.Current.GetRecord().SetRecord(RecordType.Walk, 7);
        game.Framework.ExitGame().Forget();
        game.Answer("ExitGame");
        Assert.That((game.Runtime.Application.WantsToQuit, new LocalSave().Read().record.Find(RecordType.Walk)?.record), Is.EqualTo((true, (int?)7)));
    }
}
