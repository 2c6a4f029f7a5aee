using System.Numerics;
using Engine.UI;
using Game.Cameras;
using Game.Fights;
using Game.Places.WorldMap;
using Game.Places.WorldMap.Nodes;
using Game.Play;
using Game.Tests.Start;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.World;
using Game.UI.Pages;
using Sdk.Rating;

namespace Game.Tests.Places;

/// <summary>Uses the world map like a player: looks, taps, flies and enters dungeons.</summary>
public sealed class WorldMapTests
{
    private TemporaryFolder folder = null!;
    private LaunchedGame game = null!;

    [SetUp]
    public void Open()
    {
        folder = new TemporaryFolder();
        game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode is DungeonMode && game.Mode.GetCurrentPage() != null);
        game.Step(1);
    }

    [TearDown]
    public void Close()
    {
        game.Dispose();
        folder.Dispose();
    }

    [TestCase(0, "open-1 locked-2 locked-30", Description = "a new player")]
    [TestCase(1, "cleared-1 open-2 locked-3")]
    [TestCase(12, "cleared-12 open-13 locked-14")]
    [TestCase(30, "cleared-30 cleared-1", Description = "nothing is left to clear")]
    public void Entrances_show_how_far_the_player_has_come(int topDungeon, string looks)
    {
        GoToLobby(topDungeon, currentDungeon: 1);
        foreach (var look in looks.Split(' '))
        {
            var words = look.Split('-');
            var node = (AWorldMapDungeon)Map.FindNode(int.Parse(words[1]))!;
            var shown = node.progressDungeonIcon.Entity.ActiveSelf ? "open" : node.activeDungeonIcon.Entity.ActiveSelf ? "cleared" : "locked";
            // Before the first dungeon is cleared, it is simply open, and not "the next one".
            Assert.That(shown, Is.EqualTo(topDungeon == 0 && words[0] == "open" ? "cleared" : words[0]), look);
        }
    }

    [Test]
    public void A_dungeon_that_is_not_in_the_game_yet_does_not_look_open()
    {
        GoToLobby(topDungeon: 1, currentDungeon: 1);
        var node = (AWorldMapDungeon)Map.FindNode(2)!;
        node.dungeonId = 0;
        node.SetUp();
        Assert.That((node.progressDungeonIcon.Entity.ActiveSelf, node.deactiveDungeonIcon.Entity.ActiveSelf, node.goLock.ActiveSelf), Is.EqualTo((false, true, true)));
    }

    [TestCase(17, "17/90", false)]
    [TestCase(99, "90/90", true, Description = "more than there are")]
    public void The_portal_tells_how_many_stars_it_still_wants(int stars, string shown, bool isOpen)
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.StarCount, stars);
        GoToLobby(topDungeon: 5, currentDungeon: 5);
        Assert.That((Map.starCount?.Text, game.Runtime.Scenes.Find<AWorldMapPortal>()!.goActive.ActiveSelf), Is.EqualTo((shown, isOpen)));
    }

    [Test]
    public void The_last_star_opens_the_way_to_the_second_world_before_the_players_eyes()
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.StarCount, 90);
        GoToLobby(topDungeon: 30, currentDungeon: 30, waitsForView: false);
        DataBase.Current.GetTutorial().Uncomplete(Lesson.SecondWorld);
        Assert.That(Portal!.goActive.ActiveSelf, Is.False, "it is still to open");
        game.Dispose();   // the game ends while the portal opens
        game = new LaunchedGame(folder.Path);
        game.RunUntil(() => Portal is { goHand.ActiveSelf: true } && Page.View is { Entity.ActiveInHierarchy: true });
        Assert.That(Portal!.goActive.ActiveSelf);
        game.Dispose();   // the game ends before the player has flown there
        game = new LaunchedGame(folder.Path);
        game.RunUntil(() =>
        {
            game.Views.CloseAllPopups();   // closes the greetings, as on any later evening
            return Portal is { goHand.ActiveSelf: true };
        });
        game.Step(0.2);
        Tap(Portal!);
        var question = game.Views.FindPopup<UIPopupMessageBox>()!;
        question.Close();
        Assert.That(Page.View!.dungeonText.LabelKey, Is.EqualTo($"DungeonName_{WorldTravel.FindStart(WorldType.World2)}"), "what is next lies behind it");
        game.Tap(Page.View.dungeon.button);
        question.button_ok.Click();
        game.RunUntil(() => Record(RecordType.CurrentWorld) == (int)WorldType.World2 && game.Mode?.GetCurrentPage() is PageWorldMap { IsMoving: false });
        Assert.That(Map.FindNode(Record(RecordType.CurrentDungeon)), Is.TypeOf<AWorldMapAreaDungeon>());
        var welcome = game.Views.FindObject<UITutorial>()!;
        game.RunUntil(welcome.IsTutorialShowing);
        while (welcome.IsTutorialShowing())
        {
            welcome.dialogue.OnTap();
            game.Step(0.1);
        }
    }

    [Test]
    public void Whoever_lacks_stars_after_the_last_dungeon_is_led_from_the_portal_to_the_easiest()
    {
        var map = DataBase.Current.GetWorldMap();
        foreach (var row in DataBase.Current.Tables.GetRows<RowStar>())
            map.BookRun(row.Id, row.Id is 4 or 9 ? 9999 : 1, isFirstTry: true);
        game.Runtime.Settings.Delete(StoredNotes.NewStar);   // as if the stars came from a version that did not announce them
        GoToLobby(topDungeon: 30, currentDungeon: 30);
        DataBase.Current.GetTutorial().Uncomplete(Lesson.StarsForPortal);
        var door = game.Views.FindPopup<UIPopupEnterDungeonNew>()!;
        door.OpenFor(30);
        game.Step(5);
        Assert.That((door.IsOpen(), game.Views.FindObject<UITutorial>()!.IsTutorialShowing()), Is.EqualTo((true, false)), "nobody speaks over the door that he has opened at once");
        door.Close();
        game.RunUntil(() => game.Views.FindObject<UITutorial>()!.IsTutorialShowing());
        Assert.That(Vector2.Distance(game.Framework.GetGameCamera()!.Transform.Position.Flat(), Portal!.Transform.Position.Flat()), Is.LessThan(8), "he sees what it is about");
        Listen("2").btnShortCut.Click();
        game.RunUntil(() => Page is { IsMoving: false } && Record(RecordType.CurrentDungeon) == 4);

        map.BookRun(4, 1, isFirstTry: true);
        ComeBack();
        Listen("1").Close();
        ComeBack();
        game.Step(5);
        Assert.That((game.Views.FindPopup<UIGrowthGuide>()!.IsOpen(), Record(RecordType.CurrentDungeon)), Is.EqualTo((false, 4)), "he knows");

        void ComeBack()
        {
            game.Step(1);
            game.Framework.GotoLobby();
            game.Step(1);
            game.RunUntil(() => game.Mode?.GetCurrentPage() is PageWorldMap);
        }

        UIGrowthGuide Listen(string missing)
        {
            game.RunUntil(() =>
            {
                game.Views.FindIfThere<UITutorial>()?.dialogue.OnTap();
                return game.Views.FindIfThere<UIGrowthGuide>()?.IsOpen() == true;
            });
            var guide = game.Views.FindPopup<UIGrowthGuide>()!;
            Assert.That(guide.dialogue.text.Content, Does.Contain(missing));
            game.RunUntil(() =>
            {
                guide.dialogue.OnTap();
                return guide.shortCut.ActiveSelf;
            });
            return guide;
        }
    }

    [TestCase(1, "70 140")]
    [TestCase(2, "140 210")]
    public void The_scale_of_a_dungeon_begins_with_no_power_at_all(int dungeon, string limits)
    {
        GoToLobby(topDungeon: 1, currentDungeon: 1);
        var scale = game.Views.FindPopup<UIPopupCombatRateDungeon>()!;
        scale.OpenFor(dungeon);
        Assert.That(string.Join(' ', new[] { scale.txtVeryHard, scale.txtHard, scale.txtEasy, scale.txtVeryEasy }.Where(text => text.Entity.ActiveInHierarchy).Select(text => text.Content)), Is.EqualTo(limits));
    }

    [Test]
    public void Whoever_has_cleared_the_last_dungeon_is_told_so_once()
    {
        var last = DataBase.Current.Tables.GetRows<RowDungeon>().Where(row => row.IsMainDungeon()).Max(row => row.Id);
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentWorld, (int)WorldType.World2);
        GoToLobby(topDungeon: last, currentDungeon: last);
        Assert.That(DataBase.Current.GetTutorial().IsCompleted(Lesson.LastDungeon), "he knows all lessons");
        DataBase.Current.GetTutorial().Uncomplete(Lesson.LastDungeon);
        game.Dispose();
        game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Views.FindIfThere<UITutorial>()?.IsTutorialShowing() == true);
        var speech = game.Views.FindObject<UITutorial>()!;
        while (speech.IsTutorialShowing())
        {
            speech.dialogue.OnTap();
            game.Step(0.1);
        }
        Assert.That(DataBase.Current.GetTutorial().IsCompleted(Lesson.LastDungeon));
    }

    [Test]
    public void A_clear_opens_the_next_dungeon_and_the_hero_flies_there()
    {
        game.Runtime.Settings.SetInt("NextDungeon", 3);
        GoToLobby(topDungeon: 2, currentDungeon: 2, waitsForView: false);
        Assert.That(Page.View!.Entity.ActiveInHierarchy, Is.False, "nothing covers the map meanwhile");
        game.RunUntil(() => Page.View!.Entity.ActiveInHierarchy);
        Assert.That(Record(RecordType.CurrentDungeon), Is.EqualTo(3));
        Assert.That(Vector3.Distance(game.Framework.GetPlayer()!.Transform.Position, Map.FindNode(3)!.Transform.Position), Is.LessThan(0.01f));
        Assert.That(game.Runtime.Settings.Has("NextDungeon"), Is.False, "shown only once");
    }

    [Test]
    public void Stars_for_the_game_are_asked_for_on_a_visit_that_shows_nothing_else()
    {
        game.Runtime.Settings.SetInt("NextDungeon", 3);
        game.Runtime.Settings.Delete("Review");
        game.Step(5);
        var review = game.Framework.GetReview()!;
        review.ShowForm = () => RatingForm.Ask("https://store.example/rate");
        review.RequestReview(null);
        GoToLobby(topDungeon: 2, currentDungeon: 2, waitsForView: false);
        Assert.That(game.Runtime.Scenes.Find<RatingForm>(), Is.Null, "a dungeon opens");
        game.RunUntil(() => game.Runtime.Scenes.Find<RatingForm>() != null);
        Assert.That((Record(RecordType.CurrentDungeon), Page.View!.Entity.ActiveInHierarchy, game.Views.IsCovered), Is.EqualTo((3, true, false)));
    }

    [Test]
    public void Whoever_closes_the_game_while_a_dungeon_opens_sees_it_the_next_time()
    {
        game.Runtime.Settings.SetInt("NextDungeon", 3);
        GoToLobby(topDungeon: 2, currentDungeon: 2, waitsForView: false);
        game.Step(0.5);
        game.Dispose();
        game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode?.GetCurrentPage() is PageWorldMap { View.Entity.ActiveInHierarchy: true });
        Assert.That((Record(RecordType.CurrentDungeon), game.Runtime.Settings.Has("NextDungeon")), Is.EqualTo((3, false)));
    }

    [Test]
    public void A_place_lights_up_below_the_mouse_as_long_as_a_click_would_reach_it()
    {
        GoToLobby(topDungeon: 2, currentDungeon: 3);
        var node = Map.FindNode(2)!;
        Assert.That(IsLit(), Is.False);
        game.Runtime.Input.MoveTo(PlaceOf(node));
        game.Step(0.1);
        Assert.That(IsLit());
        TapNode(2);
        Assert.That(IsLit(), Is.False, "a popup lies over it");

        bool IsLit()
        {
            var isLit = node.Entity.GetAllInChildren<Engine.Drawing.Renderer>().Exists(part => part.Flash.A > 0);
            Assert.That(game.Runtime.Interface.IsMouseOverPlace, Is.EqualTo(isLit), "the hand tells the same");
            return isLit;
        }
    }

    [Test]
    public void Whoever_leaves_the_map_while_it_still_moves_can_go_on()
    {
        GoToLobby(topDungeon: 2, currentDungeon: 3);
        var lobby = (LobbyMode)game.Framework.GetCurrentMode()!;
        ((PageWorldMap)lobby.GetCurrentPage()!).CameraMove(Map.FindNode(3)!.Transform.Position + new Vector3(20, 0, 0)).Forget();
        lobby.OpenBaseCampPage();
        game.Step(5);
        Assert.That((lobby.GetCurrentPage() is PageWorldMap, game.Framework.GetUIManager().FindObject<UIBlocking>()!.Entity.ActiveSelf), Is.EqualTo((false, false)));
    }

    [Test]
    public void A_tap_offers_the_dungeon_and_the_run_begins()
    {
        GoToLobby(topDungeon: 2, currentDungeon: 3);
        TapNode(2);
        var popup = game.Views.FindPopup<UIPopupEnterDungeonNew>()!;
        Assert.That(popup.worldMapMove.Entity.ActiveInHierarchy, "the hero is not there yet");
        popup.worldMapMove.btnMove.Click();
        game.RunUntil(() => Page.IsMoving);
        game.RunUntil(() => !Page.IsMoving);
        game.Step(0.5);
        TapNode(2);
        popup.btnEnter.Click();
        game.RunUntil(() => game.Mode is DungeonMode);
        Assert.That(DataBase.Current.GetDungeon().GetStage().GetDungeon(), Is.EqualTo(2));
        Assert.That(Record(RecordType.EnterDungeon), Is.EqualTo(2), "the first run counted too");
    }

    [Test]
    public void A_dungeon_that_has_given_all_its_stars_asks_before_it_is_entered_again()
    {
        GoToLobby(topDungeon: 2, currentDungeon: 2);
        var stars = DataBase.Current.GetWorldMap().GetDungeonStar(2);
        stars.SetStar1();
        stars.SetStar2();
        stars.SetStar3();
        var (popup, guide) = (game.Views.FindPopup<UIPopupEnterDungeonNew>()!, game.Views.FindPopup<UIGrowthGuide>()!);
        popup.OpenFor(2);
        popup.btnEnter.Click();
        Assert.That((guide.IsOpen(), Record(RecordType.EnterDungeon)), Is.EqualTo((true, 1)));
        guide.Close();
        game.Step(1);
        Assert.That(game.Mode, Is.InstanceOf<LobbyMode>());
    }

    [Test]
    public void A_drag_moves_the_map_and_opens_nothing([Values] bool beginsOnReward)
    {
        GoToLobby(topDungeon: 2, currentDungeon: 3);
        var camera = game.Framework.GetGameCamera()!;
        var before = camera.Transform.Position;
        var place = beginsOnReward
            ? game.Runtime.Scenes.FindAll<UIStarReward>().First(reward => reward.Entity.ActiveInHierarchy).button.Entity.Get<Element>()!.ScreenBox.Center
            : camera.GetViewCamera()!.WorldToScreen(Map.FindNode(3)!.Transform.Position + new Vector3(0.6f, 0.3f, 0));
        game.Runtime.Input.Press(place);
        game.Step(0.05);
        for (var i = 1; i <= 10; i++)
        {
            game.Runtime.Input.MoveTo(place - new Vector2(30 * i, 0));
            game.Step(1 / 60.0);
        }
        Assert.That(camera.Transform.Position.X - before.X, Is.EqualTo(300 / 1080f * 2 * camera.GetOrthographicSize()).Within(0.05f), "the map follows the hand");
        Assert.That(Page.View!.IsOut(), "the panels make way");
        game.Runtime.Input.Release(place - new Vector2(300, 0));
        game.Step(1);
        Assert.That(camera.Transform.Position.X - before.X, Is.GreaterThan(2.5f), "it glides on");
        Assert.That((game.Views.HasOpenPopup(), Page.View!.IsOut()), Is.EqualTo((false, false)));
    }

    [TestCase(1)]
    [TestCase(2, Description = "a double click")]
    public void A_click_opens_a_dungeon_and_another_beside_it_only_closes_that(int times)
    {
        GoToLobby(topDungeon: 2, currentDungeon: 3);
        Click(3);
        Assert.That(game.Views.HasOpenPopup());
        Click(2);
        Assert.That(game.Views.HasOpenPopup(), Is.False);

        void Click(int dungeonId)
        {
            for (var i = 0; i < times; i++)
            {
                game.Runtime.Input.Tap(PlaceOf(Map.FindNode(dungeonId)!));   // pressed and released within one frame, as a touchpad can do
                game.Step(0.1);
            }
            game.Step(0.5);
        }
    }

    [Test]
    public void Whoever_has_just_missed_a_button_on_the_map_can_click_again_at_once()
    {
        GoToLobby(topDungeon: 12, currentDungeon: 12);
        game.Views.CloseAllPopups();
        game.Step(1);
        var (button, clicks) = (Page.View!.sideMenuButtons.more, 0);
        var box = button.Entity.Get<Element>()!.ScreenBox;
        button.Clicking += () => clicks++;
        foreach (var x in (float[])[-4, 4])
        {
            game.Runtime.Input.Tap(new Vector2(box.X + x, box.Center.Y));
            game.Step(0.1);
        }
        Assert.That(clicks, Is.EqualTo(1));
    }

    [Test]
    public void A_flick_of_the_map_glides_as_far_on_a_display_that_is_faster_than_the_mouse()
    {
        GoToLobby(topDungeon: 2, currentDungeon: 3);
        var camera = game.Framework.GetGameCamera()!;
        var before = camera.Transform.Position;
        var place = camera.GetViewCamera()!.WorldToScreen(Map.FindNode(3)!.Transform.Position + new Vector3(0.6f, 0.3f, 0));
        game.Runtime.Input.Press(place);
        game.Step(0.05);
        for (var frame = 0; frame <= 40; frame++)
        {
            game.Runtime.Input.MoveTo(place - new Vector2(10 * (frame / 2), 0));   // the mouse reports its place only in every second frame
            game.Runtime.RunFrame(1 / 240.0);
        }
        var dragged = camera.Transform.Position.X - before.X;
        game.Runtime.Input.Release(place - new Vector2(200, 0));
        game.Step(1);
        Assert.That(camera.Transform.Position.X - before.X - dragged, Is.GreaterThan(0.5f), $"{dragged}");
    }

    [Test]
    public void A_tap_claims_the_reward_of_a_star_once()
    {
        var stars = DataBase.Current.GetWorldMap().GetDungeonStar(1);
        stars.SetStar1();
        GoToLobby(topDungeon: 1, currentDungeon: 1);
        var gems = DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Cash);
        var reward = game.Runtime.Scenes.FindAll<UIStarReward>().First(view => view.redDot.ActiveInHierarchy);
        var place = reward.button.Entity.Get<Element>()!.ScreenBox.Center;
        game.Runtime.Input.Tap(place);
        game.Step(0.1);
        Assert.That(DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Cash), Is.EqualTo(gems + 10));
        Assert.That(reward.Entity.ActiveSelf, Is.False, "there was one star");
    }

    [Test]
    public void Each_star_of_a_dungeon_brings_a_reward_of_its_own()
    {
        var stars = DataBase.Current.GetWorldMap().GetDungeonStar(1);
        stars.SetStar1();
        stars.SetStar2();
        stars.SetStar3();
        GoToLobby(topDungeon: 1, currentDungeon: 1);
        var lobby = (LobbyMode)game.Mode!;
        int[] rewards = [.. Enumerable.Range(1, 4).SelectMany(_ => lobby.ClaimStar(1)).Select(drop => drop.Id)];
        Assert.That(rewards, Is.EqualTo([ItemIds.Cash, ItemIds.GunTicket, ItemIds.SilverMedal]));
    }

    [TestCase(2, false)]
    [TestCase(6, true, Description = "a boss has more to give")]
    public void Before_the_first_star_its_reward_is_only_a_hint_that_says_what_to_clear(int dungeon, bool hasFocus)
    {
        GoToLobby(topDungeon: 0, currentDungeon: 1);
        var place = game.Framework.GetGameCamera()!.GetViewCamera()!.WorldToScreen(((AWorldMapDungeon)Map.FindNode(dungeon)!).markerPlace.Transform.Position);
        var hint = game.Runtime.Scenes.FindAll<UIStarReward>().MinBy(view => Vector2.Distance(view.Transform.Position.Flat(), place))!;
        Assert.That((hint.bg.ActiveSelf, hint.redDot.ActiveSelf, hint.focus.ActiveSelf), Is.EqualTo((false, false, hasFocus)));
        game.Runtime.Input.Tap(hint.button.Entity.Get<Element>()!.ScreenBox.Center);
        game.Step(0.1);
        Assert.That(game.Runtime.Scenes.Find<UIToastMessage>()?.messageText.Content, Does.Contain($"1-{dungeon}"));
    }

    [Test]
    public void Whoever_has_no_place_in_the_second_world_stands_at_its_first_dungeon()
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentWorld, (int)WorldType.World2);
        GoToLobby(topDungeon: 30, currentDungeon: 1);   // the current dungeon is 1, and the portal to the first world has the same number
        var first = WorldTravel.FindStart(WorldType.World2);
        Assert.That((Record(RecordType.CurrentDungeon), Map.FindNode(first) is AWorldMapAreaDungeon), Is.EqualTo((first, true)));
    }

    [TestCase(true, 32)]
    [TestCase(false, 31, Description = "he has flown back to it")]
    public void Behind_the_portal_the_large_button_leads_on_from_a_dungeon_that_was_just_cleared(bool isJustCleared, int expected)
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentWorld, (int)WorldType.World2);
        DataBase.Current.GetWorldMap().GetArea().OpenFirstArea();
        DataBase.Current.GetWorldMap().GetArea().ClearPendingOpenArea();
        DataBase.Current.GetWorldMap().GetArea().OnDungeonCleared(31);
        if (isJustCleared)
            game.Runtime.Settings.SetInt("ClearedDungeon", 31);
        GoToLobby(topDungeon: 31, currentDungeon: 31);
        Page.View!.dungeon.button.Click();
        game.RunUntil(() => game.Views.FindPopup<UIPopupEnterAreaDungeon>()!.IsOpen());
        Assert.That(Record(RecordType.CurrentDungeon), Is.EqualTo(expected));
    }

    [Test]
    public void What_is_out_of_reach_says_what_comes_before_it()
    {
        GoToLobby(topDungeon: 0, currentDungeon: 1);
        foreach (var (node, dungeon) in new (AWorldMapNode, int)[] { (Map.FindNode(711)!, 6), (Map.FindProbe(1)!, 4) })
        {
            Press(node);
            Assert.That(Toast, Does.Contain(RowText.GetDungeonName(dungeon)).And.Contain(RowText.GetWorldMapName(dungeon)));
        }
        Press(Portal!);
        Assert.That(Toast, Is.EqualTo(RowText.GetText("NotEnoughStar")));
        Assert.That(game.Views.HasOpenPopup(), Is.False);
    }

    [TestCase(31, false, 37)]
    [TestCase(32, true, 36, Description = "one is left out, so the camera stays with the hero")]
    public void A_new_area_lies_below_its_cloud_until_the_player_sees_it_lift(int firstCleared, bool staysCloudy, int arrival)
    {
        var (data, area) = (DataBase.Current, DataBase.Current.GetWorldMap().GetArea());
        data.GetRecord().SetRecord(RecordType.CurrentWorld, (int)WorldType.World2);
        game.Runtime.Settings.SetInt("NextDungeon", 37);
        area.OpenFirstArea();
        for (var dungeon = firstCleared; dungeon <= 36; dungeon++)
            area.OnDungeonCleared(dungeon);
        GoToLobby(topDungeon: 36, currentDungeon: 36, waitsForView: false);
        Assert.That(Map.FindFog(7)!.Entity.ActiveSelf);
        game.RunUntil(() => Page.View!.Entity.ActiveInHierarchy);
        Assert.That((Map.FindFog(7)!.Entity.ActiveSelf, Record(RecordType.CurrentDungeon)), Is.EqualTo((staysCloudy, arrival)));
        Assert.That(Vector2.Distance(game.Framework.GetGameCamera()!.Transform.Position.Flat(), Map.FindNode(arrival)!.Transform.Position.Flat()), Is.LessThan(8));
    }

    [Test]
    public void A_cloud_over_an_area_says_which_area_comes_before_it()
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentWorld, (int)WorldType.World2);
        GoToLobby(topDungeon: 0, currentDungeon: 31);
        var cloud = Map.FindFog(7)!;
        game.Framework.GetGameCamera()!.worldCamera.FocusOn(cloud.Transform.Position);
        game.Step(0.1);
        Press(cloud);
        Assert.That(Toast, Does.Contain(RowText.GetText("Probe_6")));
    }

    [Test]
    public void What_is_not_built_yet_says_so_when_pressed()
    {
        GoToLobby(topDungeon: 0, currentDungeon: 1);
        var toast = game.Runtime.Scenes.Find<UIToastMessage>(includeInactive: true)!;
        Assert.That(toast.Entity.ActiveSelf, Is.False);
        new Entity("Later", Page.View!.Entity).Add(new Button()).Click();   // a click on a control to which nobody listens
        Assert.That(toast.Entity.ActiveSelf);
    }

    [Test]
    public void Rounds_between_lobby_and_dungeon_leave_nothing_behind()
    {
        var counts = new List<int>();
        for (var round = 0; round < 4; round++)
        {
            GoToLobby(topDungeon: 2, currentDungeon: 3);
            counts.Add(game.Runtime.Scenes.FindAll<Component>(includeInactive: true).Count);
            DataBase.Current.StartDungeonRun(3, DataBase.Current.Tables.FindDungeon(3).StartStage);
            game.Framework.EnterDungeon();
            game.RunUntil(() => game.Mode is DungeonMode && game.Mode.GetCurrentPage() != null);
            game.Step(2);
        }
        Assert.That(counts, Is.All.EqualTo(counts[0]));
    }

    private AWorldMap Map => game.Runtime.Scenes.Find<AWorldMap>()!;

    private PageWorldMap Page => (PageWorldMap)game.Mode!.GetCurrentPage()!;

    private static int Record(RecordType type) => DataBase.Current.GetRecord().GetRecord(type, 0);

    private void GoToLobby(int topDungeon, int currentDungeon, bool waitsForView = true)
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.TopDungeon, topDungeon);
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentDungeon, currentDungeon);
        game.LearnEverything();
        DataBase.Current.Reward();
        game.Framework.GotoLobby();
        game.RunUntil(() => game.Mode?.GetCurrentPage() is PageWorldMap);
        game.Step(0.5);
        if (!waitsForView)
            return;
        game.RunUntil(() => game.Views.FindPage<UIPageLobbyWorld>() is { Entity.ActiveInHierarchy: true });
        game.Step(0.1);
    }

    private AWorldMapPortal? Portal => game.Runtime.Scenes.Find<AWorldMapPortal>();

    private void TapNode(int dungeonId) => Tap(Map.FindNode(dungeonId)!);

    private string Toast => game.Runtime.Scenes.Find<UIToastMessage>()!.messageText.Content;

    private void Tap(AWorldMapNode node)
    {
        Press(node);
        Assert.That(game.Views.HasOpenPopup(), $"a tap on {node.Entity.Name}");
    }

    private Vector2 PlaceOf(AWorldMapNode node) =>
        game.Framework.GetGameCamera()!.GetViewCamera()!.WorldToScreen(node.Transform.Position + new Vector3(0.55f, 0.35f, 0));

    private void Press(AWorldMapNode node)
    {
        var place = PlaceOf(node);
        game.Runtime.Input.Press(place);
        game.Step(0.1);
        game.Runtime.Input.Release(place);
        game.Step(0.1);
    }
}
