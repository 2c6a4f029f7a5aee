using System.Numerics;
using Engine.Input;
using Engine.UI;
using Game.Cameras;
using Game.Places.WorldMap.Nodes;
using Game.Play;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Tabs;
using Game.UI.Pages;
using Game.UI.Relics;
using Game.UI.Settings;
using Game.UI.Start;
using Game.UI.Store;
using Game.UI.Summons;

namespace Game.Tests.Play;

/// <summary>Presses the wrong things, or too fast. The player must find a way on wherever that leads.</summary>
public sealed class WaysOutTests : LobbyTest
{
    [Test]
    public void Escape_leaves_a_question_alone_that_must_be_answered()
    {
        var question = Game.Views.FindPopup<UIPopupConflictData>()!;
        var summary = Data.GetLocalSummary();
        question.ShowConflict(summary, summary, whenLocal: question.Close, whenCloud: question.Close).Forget();
        Game.Runtime.Input.Tap(Key.Escape);
        Game.Step(0.5);
        Assert.That((question.IsOpen(), Game.Runtime.Clock.TimeScale), Is.EqualTo((true, 0f)));
        question.Choose(local: true);
        Assert.That((question.IsOpen(), Game.Runtime.Clock.TimeScale), Is.EqualTo((false, 1f)));
    }

    [Test]
    public void Nothing_covers_the_question_which_save_to_keep_while_time_stands_still()
    {
        var (question, summary) = (Game.Views.FindPopup<UIPopupConflictData>()!, Data.GetLocalSummary());
        question.ShowConflict(summary, summary, whenLocal: question.Close, whenCloud: null).Forget();
        Game.Views.SetBlocked(true);   // the game also blocks the view while a hero lands or a dungeon opens
        Game.Step(0.1);
        Assert.That(TestGame.CanTouch(question.uiLocalData.button));
        question.Choose(local: false);
        Assert.That(question.IsOpen(), Is.False, "nor does it cover the way to the title");
    }

    [Test]
    public void Escape_answers_whoever_speaks_and_nothing_below_him()
    {
        var speech = Game.Views.FindObject<UITutorial>()!;
        Game.RunUntil(speech.IsTutorialShowing);
        for (var i = 0; i < 2; i++)   // the first press shows all words at once, the second ends the speech
        {
            Game.Step(0.1);
            Game.Runtime.Input.Tap(Key.Escape);
        }
        Game.Step(0.1);
        Assert.That((speech.IsTutorialShowing(), Game.Views.HasOpenPopup()), Is.EqualTo((false, false)));
    }

    [Test]
    public void Escape_hurries_a_wheel_and_opens_nothing_over_it()
    {
        var wheel = Game.Views.FindObject<UIRouletteRelic>()!;
        wheel.Open();
        wheel.Summon(new SummonResult(1) { Drops = { new Drop(Data.Tables.GetRows<RowRelicNew>().First().Id, 1, 1, isNew: true) } });
        for (var i = 0; i < 2; i++)
        {
            Game.Step(0.5);
            Game.Runtime.Input.Tap(Key.Escape);
        }
        Game.Step(0.1);
        Assert.That((wheel.skipButton.Entity.ActiveSelf, Game.Views.HasOpenPopup()), Is.EqualTo((false, false)));
    }

    [Test]
    public void Who_presses_a_key_too_many_keeps_his_language()
    {
        Game.LearnEverything();
        Game.Step(1);
        var (languages, before) = (Game.Views.FindPopup<UIPopupLanguageSetting>()!, RowText.GetLanguage());
        languages.Open();
        for (var i = 0; i < 3; i++)
        {
            Game.Step(0.4);
            Game.Runtime.Input.Tap(Key.Enter);
        }
        Game.Step(0.4);
        Assert.That((RowText.GetLanguage(), languages.IsOpen()), Is.EqualTo((before, true)));
    }

    [Test]
    public void What_keys_would_press_first_can_be_seen()
    {
        Game.LearnEverything();
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        Game.Step(1);
        Game.Runtime.Input.Tap(Key.Enter);
        Game.Step(0.2);
        var first = Game.Runtime.Interface.Focus.Current!;
        Assert.That(Game.Runtime.Interface.FindAt(first.ScreenBox.Center), Is.EqualTo(first.Entity));
    }

    [Test]
    public void Two_ways_taken_at_once_lead_to_the_second([Values(0, 1, 10)] int framesBetween)
    {
        Lobby.OpenSummonPage();
        Game.Runtime.Step(framesBetween / 60.0);
        Lobby.OpenStorePage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyStore);
        Game.Step(3);
        Assert.That(Game.Runtime.Scenes.Find<UILoading>(), Is.Null, "nothing covers the shop");
        Assert.That(Game.Views.FindObject<UILobbyTabGroup>()!.Entity.ActiveInHierarchy, "there is a way out");
    }

    [Test]
    public void The_bar_lights_the_page_that_is_there_whatever_has_led_to_it()
    {
        var bar = Game.Views.FindObject<UILobbyTabGroup>()!;
        GoTo<PageLobbyBaseCamp>();
        Lobby.OpenSummonPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageSummonWeapon && Game.Views.FindPage<UIPageSummonWeapon>()!.Entity.ActiveInHierarchy);
        Game.Views.FindPage<UIPageSummonWeapon>()!.closeButton.Click();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap && bar.Entity.ActiveInHierarchy);
        Game.Step(0.1);
        Assert.That((bar.mapTab.select[0].ActiveSelf, bar.baseCampTab.select[0].ActiveSelf), Is.EqualTo((true, false)));
        var (camera, home) = (Game.Framework.GetGameCamera()!, Game.Framework.GetGameCamera()!.GetViewCamera()!.View.Center);
        Game.Runtime.Run(camera.ScrollTo(new(home + new Vector2(3, 0), 0), 3));
        bar.mapTab.Entity.Get<Toggle>()!.Click();
        Game.Step(2);
        Assert.That(Vector2.Distance(camera.GetViewCamera()!.View.Center, home), Is.LessThan(0.1f), "back to the hero");
        GoTo<PageLobbyBaseCamp>();
        Data.GetTutorial().Complete(Lesson.Relic);
        Lobby.OpenRelicPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyRelic && !bar.mapTab.select[0].ActiveSelf);
        Game.Step(0.1);
        GoTo<PageLobbyBaseCamp>();

        void GoTo<TPage>()
        {
            bar.baseCampTab.Entity.Get<Toggle>()!.Click();
            Game.RunUntil(() => Lobby.GetCurrentPage() is TPage, atMostSeconds: 10);
        }
    }

    [Test]
    public void Nobody_has_to_hear_a_lesson_out_before_the_game_can_go_on()
    {
        Lobby.OpenRelicPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyRelic && Game.Views.FindObject<UITutorial>()!.IsTutorialShowing());
        Game.Framework.GotoTitle();   // the game does this after a change of accounts
        Game.RunUntil(() => Game.Mode is not LobbyMode, atMostSeconds: 20);
        Assert.That(Data.GetTutorial().IsCompleted(Lesson.Relic), Is.False);
    }

    [TestCase(1, typeof(UIPopupEnterDungeonNew))]
    [TestCase(31, typeof(UIPopupEnterAreaDungeon))]
    public void Each_world_has_doors_of_its_own_which_tell_what_is_new_behind_them(int dungeon, Type door)
    {
        Data.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeon);
        Lobby.OpenCurrentDungeonEntry();
        Assert.That(Game.Views.GetTopPopup(), Is.InstanceOf(door));
        Assert.That(((UIPopupEnter)Game.Views.GetTopPopup()!).descText.LabelKey, Is.EqualTo($"DungeonDesc_{dungeon}"));
    }

    [Test]
    public void The_other_world_can_be_travelled()
    {
        Data.GetWorldMap().GetArea().OpenFirstArea();
        var portal = Game.Runtime.Scenes.FindAll<AWorldMapPortal>(includeInactive: true).First();
        ((PageWorldMap)Lobby.GetCurrentPage()!).TravelToWorld(portal);
        var before = Lobby;
        Game.RunUntil(() => Game.Mode != before && Game.Mode?.GetCurrentPage() is PageWorldMap);
        Game.Step(5);
        Assert.That(((PageWorldMap)Lobby.GetCurrentPage()!).IsMoving, Is.False);
    }
}
