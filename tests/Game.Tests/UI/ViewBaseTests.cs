using Engine.UI;

namespace Game.Tests.UI;

public sealed class ViewBaseTests
{
    private TestGame game = null!;
    private UIManager views = null!;

    [SetUp]
    public void Start()
    {
        game = new TestGame();
        views = game.Framework.GetUIManager();
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void Opening_a_page_closes_the_one_before_and_starts_its_parts_over()
    {
        var (first, second) = (game.PlaceView(new FirstPage()), game.PlaceView(new SecondPage()));
        Assert.That((first.Entity.ActiveSelf, second.Entity.ActiveSelf), Is.EqualTo((false, false)));
        first.Open();
        second.Open();
        Assert.That((first.Entity.ActiveSelf, second.Entity.ActiveSelf), Is.EqualTo((false, true)));
        Assert.That(views.CurrentPage, Is.SameAs(second));

        var part = second.Entity.Add(new Part());
        second.Open();
        Assert.That((part.Starts, second.Entity.Get<Canvas>()!.IsLive), Is.EqualTo((2, true)));
        Assert.That(views.FindPage<FirstPage>(), Is.SameAs(first));
    }

    [Test]
    public void Popups_lie_on_the_back_stack_while_they_are_open()
    {
        var (lower, upper) = (game.PlaceView(new Popup()), game.PlaceView(new OtherPopup()));
        Assert.That((lower.IsOpen(), views.HasOpenPopup()), Is.EqualTo((false, false)));
        lower.Open();
        upper.Open();
        lower.Open();
        Assert.That(views.GetTopPopup(), Is.SameAs(upper), "opened again, it is not stacked twice");
        lower.Close();
        Assert.That(views.GetTopPopup(), Is.SameAs(upper));
        upper.Close();
        Assert.That(views.GetTopPopup(), Is.Null);
    }

    [Test]
    public void What_a_part_of_a_popup_opens_lies_above_that_popup()
    {
        var (popup, news) = (game.PlaceView(new Popup()), game.PlaceView(new OtherPopup()));
        popup.Entity.Add(new Opener(news));
        popup.Open();
        Assert.That((popup.IsOpen(), views.GetTopPopup()), Is.EqualTo((true, (UIPopup)news)));
    }

    [Test]
    public void Closing_all_popups_closes_those_that_open_meanwhile_and_skips_what_is_gone()
    {
        var follower = game.PlaceView(new OtherPopup());
        game.PlaceView(new Popup()).Open();
        game.PlaceView(new Popup { Follower = follower }).Open();
        var twice = game.PlaceView(new Popup());
        twice.Follower = twice;
        twice.Open();
        var gone = game.PlaceView(new OtherPopup());
        gone.Open();
        gone.Entity.Destroy();
        views.CloseAllPopups();
        Assert.That((views.HasOpenPopup(), follower.IsOpen()), Is.EqualTo((false, false)));
        Assert.That(game.FindAll<UIPopup>(), Is.Empty);
    }

    [Test]
    public void A_popup_that_is_opened_before_its_first_frame_stays_open()
    {
        var entity = new Entity("popup");
        entity.Add(new Canvas());
        var popup = entity.Add(new Popup());
        game.Runtime.Scenes.Persistent.Add(entity);
        popup.Open();
        game.Step(0.1);
        Assert.That((popup.IsOpen(), views.HasOpenPopup()), Is.EqualTo((true, true)));
    }

    [Test]
    public void After_a_clear_no_view_is_found_but_toasts_still_show()
    {
        var toast = new Toast();
        views.SetToastView(toast);
        game.PlaceView(new FirstPage()).Open();
        game.PlaceView(new Popup()).Open();
        views.AddObject(game.Place(new UIObject()));
        views.Clear();
        Assert.That((views.FindIfThere<UIObject>(), views.CurrentPage), Is.EqualTo(((UIObject?)null, (UIPage?)null)));
        Assert.That(views.HasOpenPopup(), Is.False);
        views.ShowToast("hello");
        Assert.That(toast.Message, Is.EqualTo("hello"));
    }

    [Test]
    public void A_page_without_a_canvas_is_an_error()
    {
        game.Place(new FirstPage());
        game.ExpectError("FirstPage has no canvas");
        Assert.That(views.FindIfThere<FirstPage>(), Is.Null);
    }

    [Test]
    public void Who_asks_for_a_view_that_no_scene_has_is_told_once()
    {
        Assert.That((views.FindIfThere<FirstPage>(), game.Errors.Count), Is.EqualTo(((FirstPage?)null, 0)));
        Assert.That((views.FindPage<FirstPage>(), views.FindPage<FirstPage>(), game.Errors.Count), Is.EqualTo(((FirstPage?)null, (FirstPage?)null, 1)));
        game.ExpectError("No loaded scene has a FirstPage");
    }

    private sealed class FirstPage : UIPage;

    private sealed class SecondPage : UIPage;

    private sealed class OtherPopup : UIPopup;

    private sealed class Popup : UIPopup
    {
        public UIPopup? Follower { get; set; }

        protected override void OnClose()
        {
            base.OnClose();
            var next = Follower;
            Follower = null;
            next?.Open();
        }
    }

    private sealed class Part : Component
    {
        public int Starts { get; private set; }

        protected override void OnEnabled() => Starts++;
    }

    private sealed class Opener(UIPopup view) : Component
    {
        protected override void OnEnabled() => view.Open();
    }

    private sealed class Toast : IToastView
    {
        public string? Message { get; private set; }

        public void ShowToast(string message) => Message = message;
    }
}
