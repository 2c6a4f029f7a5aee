using Engine.UI;
using Game.Services.Consent;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Start;

namespace Game.Tests.UI;

public sealed class StartViewTests
{
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = new TestGame();

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void An_answer_may_ask_the_next_question()
    {
        var answers = "";
        var box = game.PlaceView<UIPopupMessageBox>();
        box.ShowConfirmCancel("ExitGame", () => box.ShowConfirm("Loading", () => answers += "second"), () => answers += "cancelled");
        Assert.That((box.button_only_ok.Entity.ActiveSelf, box.button_cancel.Entity.ActiveSelf), Is.EqualTo((false, true)));
        game.Step(0.5);
        game.Tap(box.button_ok);
        game.Step(0.5);
        Assert.That((box.IsOpen(), box.button_cancel.Entity.ActiveSelf), Is.EqualTo((true, false)));
        game.Tap(box.button_only_ok);
        Assert.That((answers, box.IsOpen()), Is.EqualTo(("second", false)));
        box.ShowConfirmCancel("", null, null).ShowMessage("To Cave 3?");
        Assert.That(box.text_message.Content, Is.EqualTo("To Cave 3?"));
    }

    [Test]
    public void The_film_before_the_game_is_over_as_soon_as_it_begins()
    {
        var endings = 0;
        UIPrologue.OnEnd += () => endings++;
        for (var i = 0; i < 2; i++)
        {
            game.PlaceView<UIPrologue>();
            game.Step();
            Assert.That((UIPrologue.IsPlaying(), UIPrologue.Instance, endings, game.Runtime.Scenes.Find<UIPrologue>(includeInactive: true)), Is.EqualTo((false, (UIPrologue?)null, 1, (UIPrologue?)null)));
        }
    }

    [Test]
    public void A_toast_ends_with_the_movements_of_its_mode_and_lets_touches_through()
    {
        var toast = game.PlaceView<UIToastMessage>();
        game.Framework.GetUIManager().ShowToast("one");
        game.Step(0.5);
        Assert.That(game.Runtime.Interface.FindAt(TestGame.MiddleOf(toast.panel)), Is.Null);
        game.Runtime.Tweens.KillAll();
        Assert.That(toast.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void A_toast_goes_by_itself_and_a_new_one_takes_its_place()
    {
        var toast = game.PlaceView<UIToastMessage>();
        Assert.That(toast.Entity.ActiveSelf, Is.False);
        game.Framework.GetUIManager().ShowToast("one");
        game.Step(2);
        game.Framework.GetUIManager().ShowToast(string.Join(' ', Enumerable.Repeat("a long second one", 9)));
        game.Step(1);
        Assert.That((toast.Entity.ActiveSelf, toast.canvasGroup.Opacity), Is.EqualTo((true, 1f)));
        Assert.That(toast.panel.Height, Is.GreaterThan(150), "as high as its lines");
        game.Step(2);
        Assert.That(toast.Entity.ActiveSelf, "so much takes longer to read");
        game.Step(6);
        Assert.That(toast.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void Blocking_lets_only_one_control_through_and_puts_it_back()
    {
        var blocking = game.PlaceView<UIBlocking>();
        var below = game.PlaceView<UIPopupMessageBox>();
        below.ShowConfirmCancel("ExitGame", null, null);
        game.Step(0.5);
        var (first, second) = (below.button_ok.Entity, below.button_cancel.Entity);
        var before = (first.Parent, first.SiblingIndex, second.SiblingIndex);
        blocking.Open();
        Assert.That(game.Runtime.Interface.FindAt(TestGame.MiddleOf(below.button_ok)), Is.SameAs(blocking.button.Entity));
        blocking.Focus(first, 0, 0);
        Assert.That(game.Runtime.Interface.FindAt(TestGame.MiddleOf(below.button_ok)), Is.SameAs(first));
        blocking.Focus(second, 0, 0);
        blocking.Close();
        Assert.That((first.Parent, first.SiblingIndex, second.SiblingIndex), Is.EqualTo(before));
        blocking.Focus(second, 0, 0);
        second.Destroy();
        blocking.Close();
        Assert.That(blocking.hand.Parent, Is.SameAs(blocking.Entity));

        Entity? place = null;
        below.button_ok.Clicked += () => place = first.Parent;
        blocking.PointAt(first);
        game.Tap(below.button_ok);
        Assert.That((place, blocking.Entity.ActiveSelf), Is.EqualTo((before.Parent, false)), "pressed, it is back before it does anything");
    }

    [Test]
    public void A_control_is_pointed_at_in_its_place_even_while_its_popup_springs_up()
    {
        var blocking = game.PlaceView<UIBlocking>();
        var popup = game.PlaceView<UIPopupMessageBox>();
        popup.ShowConfirmCancel("ExitGame", null, null);
        game.Step(0.5);
        var place = Place();
        popup.Close();
        popup.ShowConfirmCancel("ExitGame", null, null);
        blocking.PointAt(popup.button_ok.Entity);
        game.Step(0.5);
        Assert.That(Place(), Is.EqualTo(place));
        blocking.Close();
        Assert.That(Place(), Is.EqualTo(place));

        var ok = popup.button_ok.Transform;
        ok.Position = ok.Position with { X = game.Runtime.Screen.Width - 60 };
        blocking.PointAt(popup.button_ok.Entity);
        Assert.That(blocking.hand.Transform.Position.X, Is.LessThan(ok.Position.X), "the hand stays on the screen");

        (int, int, int) Place() => PlaceOf(popup.button_ok);
    }

    [Test]
    public void A_control_that_is_pointed_at_goes_with_its_view_when_the_window_changes_its_shape()
    {
        var (blocking, popup) = (game.PlaceView<UIBlocking>(), game.PlaceView<UIPopupMessageBox>());
        popup.ShowConfirmCancel("ExitGame", null, null);
        var (upright, wide) = (PlaceIn(1080, 1920), PlaceIn(1920, 1080));
        blocking.PointAt(popup.button_ok.Entity);
        Assert.That(PlaceIn(1080, 1920), Is.EqualTo(upright));
        blocking.Close();
        Assert.That((PlaceIn(1080, 1920), PlaceIn(1920, 1080)), Is.EqualTo((upright, wide)), "back in its view");

        (int, int, int) PlaceIn(int width, int height)
        {
            game.Runtime.Screen.SetWindow(width, height);
            game.Step(0.5);
            return PlaceOf(popup.button_ok);
        }
    }

    [Test]
    public void The_loading_view_covers_the_change_and_gives_the_sounds_back()
    {
        var (loading, sounds) = (game.PlaceView<UILoading>(), game.Framework.SetService(SoundKit.BuildManager()));
        game.Runtime.Scenes.Persistent.Add(sounds.Entity);
        game.Step();
        var views = game.Framework.GetUIManager();
        views.ShowLoading("");
        game.Step(0.5);
        Assert.That(loading.hole.Entity.Get<Element>()!.Width, Is.GreaterThan(1920));
        Assert.That((game.Runtime.Interface.IsOver(new(960, 540)), sounds.IsAfxOn()), Is.EqualTo((true, false)), "nothing below can be touched or heard");
        views.HideLoading();
        game.Step(1);
        Assert.That((loading.Entity.ActiveSelf, sounds.IsAfxOn()), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_question_that_is_asked_again_or_closed_leaves_nobody_waiting()
    {
        var popup = game.PlaceView<UIPopupSession>();
        var first = popup.ShowSessionConflict();
        var second = popup.ShowQuestion("a", "b", "c", "d");
        Assert.That((first.IsCompleted, second.IsCompleted, game.Runtime.Clock.TimeScale), Is.EqualTo((true, false, 0f)));
        popup.Close();
        Assert.That((game.Run(second), game.Runtime.Clock.TimeScale), Is.EqualTo((false, 1f)));
        var notice = popup.ShowNotice("a", "b");
        Assert.That((popup.buttonNo!.Entity.ActiveSelf, game.Runtime.Clock.TimeScale), Is.EqualTo((false, 1f)));
        popup.buttonYes!.Click();
        Assert.That(game.Run(notice), Is.True);
    }

    [Test]
    public void A_save_is_chosen_by_a_long_hold([Values(9.8, 10.2)] double seconds, [Values] bool isLocal)
    {
        bool? chosen = null;
        var popup = game.PlaceView<UIPopupConflictData>();
        var answer = popup.ShowConflict(new(1, 10, "a", "b"), new(2, 20, "c", "d"), () => chosen = true, () => chosen = false);
        Assert.That((popup.uiLocalData.combatRate.Content, popup.uiCloudData.combatRate.Content), Is.EqualTo(("10", "20")), "he sees which is which");
        game.Step(0.5);
        var button = TestGame.MiddleOf((isLocal ? popup.uiLocalData : popup.uiCloudData).button);
        game.Runtime.Input.Press(button);
        game.Step(seconds);
        game.Runtime.Input.Release(button);
        game.Step(0.1);
        Assert.That((chosen, answer.IsCompleted), Is.EqualTo(seconds > 10 ? (isLocal, true) : ((bool?)null, false)));
    }

    [Test]
    public void A_hold_ends_with_its_question()
    {
        bool? chosen = null;
        var popup = game.PlaceView<UIPopupConflictData>();
        Ask();
        game.Step(0.5);
        game.Runtime.Input.Press(TestGame.MiddleOf(popup.uiCloudData.button));
        game.Step(1);
        popup.Close();
        game.Runtime.Input.Release(TestGame.MiddleOf(popup.uiCloudData.button));
        game.Step(0.1);
        Ask();
        game.Step(11);
        Assert.That(chosen, Is.Null);

        void Ask() => popup.ShowConflict(new(1, 10, "a", "b"), new(2, 20, "c", "d"), () => chosen = true, () => chosen = false);
    }

    [Test]
    public void Korean_players_agree_to_each_point()
    {
        var popup = game.PlaceView<UIPopupPrivacyConfirmKR>();
        popup.Open();
        popup.toggle_OptionalPrivacyPolicy.IsOn = true;
        popup.toggle_PrivacyPolicy.IsOn = true;
        Assert.That(popup.btnConfirm.Entity.ActiveSelf, Is.False, "nobody has ticked the terms for him");
        popup.toggle_Terms.IsOn = true;
        popup.btnConfirm.Click();
        Assert.That((AgreementPrefs.HasAgreed(), game.Runtime.Settings.GetInt("AgreementOptionalPrivacyPolicyKey"), popup.IsOpen()), Is.EqualTo((true, 1, false)));
    }

    private static (int X, int Y, int Width) PlaceOf(Control control) =>
        control.Entity.Get<Element>()!.ScreenBox is var box ? ((int)(box.X + 0.5f), (int)(box.Y + 0.5f), (int)(box.Width + 0.5f)) : default;
}
