using System.Numerics;
using Engine.Input;
using Engine.UI;

namespace Game.Tests.UI;

public sealed class JoystickTests
{
    private static readonly Vector2 thumb = new(400, 300);
    private readonly List<Vector2> dashes = [];
    private TestGame game = null!;
    private UIJoystick stick = null!;
    private Vector2 direction;

    private InputDevices Input => game.Runtime.Input;

    [SetUp]
    public void Start()
    {
        game = new TestGame();
        var canvas = game.Place(new Canvas());
        stick = game.Runtime.Layouts.Build<UIJoystick>();
        stick.Entity.SetParent(canvas.Entity, keepWorldPlace: false);
        stick.OnDirection += value => direction = value;
        stick.OnDoubleTap += dashes.Add;
        game.Step();
    }

    [TearDown]
    public void End() => game.Dispose();

    [TestCase(InputDevices.Mouse)]
    [TestCase(1)]
    public void A_pull_beyond_the_range_points_fully_and_the_stick_stays_under_the_finger(int pointer)
    {
        Input.Press(thumb, pointer);
        game.Step();
        Assert.That(TestGame.MiddleOf(stick.frame), Is.EqualTo(thumb));
        Input.MoveTo(thumb + new Vector2(0, 300), pointer);
        Input.Press(thumb, pointer + 5);   // a second finger must change nothing
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.UnitY));
        Assert.That(TestGame.MiddleOf(stick.lever) - thumb, Is.EqualTo(new Vector2(0, 64)));
        Input.MoveTo(thumb + new Vector2(32, 0), pointer);
        game.Step(1);
        Assert.That(direction, Is.EqualTo(new Vector2(0.5f, 0)), "told in every frame while it is held");
        Input.Release(thumb, pointer);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.Zero));
    }

    [TestCase("QBCDEFGHIJKL,NOPARSTUVZXYW", "ZQSD")]   // a French keyboard
    [TestCase("фисвуапршолдьтщзйкыегмцчня", "WASD")]
    public void The_keys_that_steer_are_called_as_on_the_players_keyboard(string layout, string expected)
    {
        Input.KeyNames.Follow(layout);
        game.Step();
        Assert.That(string.Concat(stick.keyNames.Select(name => name.Content)), Is.EqualTo(expected));
    }

    [Test]
    public void A_finger_steers_from_the_middle_of_an_upright_window_too()
    {
        var screen = game.Runtime.Screen;
        screen.SetWindow(1080, 1920);
        stick.Entity.Get<Element>()!.Place(new Rect(0, 0, screen.Width, screen.Height));   // the stick fills its page
        game.Step();
        var middle = new Vector2(400, screen.Height / 2);
        Input.Press(middle, 1);
        game.Step();
        Input.MoveTo(middle + new Vector2(0, 300), 1);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.UnitY));
    }

    [Test]
    public void Keys_and_pad_steer_and_let_go()
    {
        Input.Keys.Set(Key.W, true);
        Input.Keys.Set(Key.Right, true);
        game.Step();
        Assert.That(Vector2.Distance(direction, Vector2.Normalize(Vector2.One)), Is.LessThan(0.001f));
        Assert.That((stick.keys!.ActiveSelf, stick.padStick!.ActiveSelf), Is.EqualTo((true, false)), "the signs of the device in use");
        stick.Stop();
        game.Step();
        Assert.That(direction, Is.Not.EqualTo(Vector2.Zero), "the keys are still held");
        Input.Keys.Set(Key.W, false);
        Input.Keys.Set(Key.Right, false);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.Zero));
        Input.LeftStick = new Vector2(-0.5f, 0);
        game.Step();
        Assert.That(direction, Is.EqualTo(new Vector2(-0.5f, 0)));
        Input.LeftStick = new Vector2(0.05f, 0);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.Zero), "a worn stick is at rest");
        Input.RightStick = Vector2.UnitY;
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.UnitY), "for the other hand");
        Input.Pad.Set(PadButton.Left, true);
        game.Step();
        Assert.That(direction, Is.EqualTo(-Vector2.UnitX));
        Input.Pad.Set(PadButton.Left, false);
        Input.RightStick = Vector2.Zero;
        Input.LeftStick = Vector2.UnitX;
        game.Step();
        Assert.That((stick.keys.ActiveSelf, stick.padStick.ActiveSelf), Is.EqualTo((false, true)));
    }

    [TestCase(false)]
    [TestCase(true, Description = "as in games where this shoots")]
    public void Who_walks_by_keys_can_click_and_aim_meanwhile(bool holdsButtonFirst)
    {
        var home = TestGame.MiddleOf(stick.frame);
        foreach (var clicks in new[] { holdsButtonFirst, !holdsButtonFirst })
        {
            if (clicks)
                Input.Press(thumb);
            else
                Input.Keys.Set(Key.D, true);
            game.Step();
        }
        Input.MoveTo(thumb + new Vector2(0, 60));
        game.Step();
        Assert.That((direction, TestGame.MiddleOf(stick.frame)), Is.EqualTo((Vector2.UnitX, home)));
        game.Step(0.3);
        Input.Keys.Set(Key.D, false);
        Input.MoveTo(thumb + new Vector2(0, 70));
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.Zero), "he has only aimed");
        Input.Keys.Set(Key.D, true);
        game.Step();
        Input.Release(thumb);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.UnitX));
    }

    [Test]
    public void Who_changes_from_keys_to_the_mouse_may_let_the_key_go_a_moment_later()
    {
        Input.Keys.Set(Key.D, true);
        game.Step();
        Input.Press(thumb);
        game.Step(0.15);
        Input.Keys.Set(Key.D, false);
        Input.MoveTo(thumb + new Vector2(0, 64));
        game.Step(0.1);
        Input.MoveTo(thumb + new Vector2(0, 65));
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.UnitY));
    }

    [Test]
    public void Who_holds_the_stick_goes_on_after_a_key()
    {
        Input.Press(thumb);
        Input.MoveTo(thumb + new Vector2(0, 64));
        foreach (var (isDown, expected) in new[] { (false, Vector2.UnitY), (true, Vector2.UnitX), (false, Vector2.UnitY), (true, Vector2.UnitX) })
        {
            Input.Keys.Set(Key.D, isDown);
            game.Step();
            Assert.That(direction, Is.EqualTo(expected));
        }
        Input.Release(thumb);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.UnitX), "the key is still held");
    }

    [Test]
    public void What_still_holds_the_released_stick_takes_it_again_as_soon_as_it_moves()
    {
        var far = thumb + new Vector2(700, 0);   // in the other half of the screen
        Input.Press(thumb);
        Input.MoveTo(far);
        game.Step();
        stick.Stop();   // as a new room does
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.Zero));
        Input.MoveTo(far + Vector2.UnitX);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.UnitX));
        Input.Release(far);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.Zero));
    }

    [TestCase(true, 0, 0.1, 1)]
    [TestCase(true, 17, 0.1, 0, Description = "too far from the first tap")]
    [TestCase(true, 0, 0.2, 0, Description = "too late")]
    [TestCase(false, 0, 0.1, 0, Description = "the player has not switched it on")]
    public void A_double_tap_dashes_along_the_last_direction(bool isOn, float away, double seconds, int expected)
    {
        stick.SetDashSetting(isOn);
        Input.Tap(thumb);
        game.Step(seconds);
        Input.Press(thumb + new Vector2(away, 0));
        game.Step();
        Assert.That(dashes, Is.EqualTo(Enumerable.Repeat(Vector2.UnitX, expected)));
    }

    [Test]
    public void A_finger_that_leaves_while_the_view_is_closed_leaves_the_stick_too()
    {
        Input.Press(thumb, 1);
        Input.MoveTo(thumb + new Vector2(0, 300), 1);
        game.Step();
        stick.Entity.SetActive(false);
        Input.Release(thumb, 1);
        game.Step();
        stick.Entity.SetActive(true);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.Zero));
        Input.Press(thumb, 2);
        Input.MoveTo(thumb + new Vector2(0, 300), 2);
        game.Step();
        Assert.That(direction, Is.EqualTo(Vector2.UnitY));
    }

    [Test]
    public void A_hidden_stick_is_seen_while_it_is_held()
    {
        stick.SetShowJoystick(false);
        Assert.That(stick.canvasGroup.Opacity, Is.Zero);
        Input.Press(thumb);
        game.Step();
        Assert.That(stick.canvasGroup.Opacity, Is.EqualTo(1));
        stick.Stop();
        Assert.That((stick.canvasGroup.Opacity, direction), Is.EqualTo((0f, Vector2.Zero)));
    }

    [Test]
    public void Only_the_chosen_half_of_the_screen_takes_presses_and_shows_the_stick()
    {
        var left = stick.frame.ScreenBox;
        stick.UseRightArea = true;
        Assert.That(stick.frame.ScreenBox.Right, Is.EqualTo(game.Runtime.Screen.Width - left.X).Within(1));
        Assert.That(game.Runtime.Interface.FindAt(thumb), Is.Null);
        Assert.That(game.Runtime.Interface.FindAt(thumb + new Vector2(960, 0)), Is.SameAs(stick.Entity));
    }
}
