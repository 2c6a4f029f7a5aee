using System.Numerics;
using Engine.Input;
using Engine.UI;

namespace Engine.Tests.UI;

/// <summary>Controls can be used with keys and a game pad as well as with a finger.</summary>
public sealed class KeyTests : ViewFixture
{
    private readonly List<string> clicks = [];

    [SetUp]
    public void WriteViews()
    {
        Write("TestGrid", """
            view TestGrid
              fill - - 0 0 1920 1080 @fill
              fill upper-left - 400 200 200 80 role=button
              fill upper-right - 1200 240 200 80 role=button
              fill lower-left - 420 700 200 80 role=button
              fill off - 700 700 200 80 role=button
              fill lower-right - 1200 700 200 80 role=button keys=Space pad=North
              group - - 400 850 400 100 scroll=y
                list - - 0 0 400 300 direction=down
                  fill row - 0 0 400 100 role=button
                  fill hidden-row - 0 0 400 100 role=button
            """);
        Write("TestQuestion", """
            view TestQuestion
              fill - - 0 0 1920 1080 @fill
              fill yes - 900 700 200 80 role=button
            """);
    }

    [Test]
    public void Arrows_and_pad_move_from_control_to_control_and_press_them([Values] bool isOffDisabled)
    {
        var grid = OpenGrid("TestGrid");
        var off = grid.Find("off").Get<Button>()!;
        off.Entity.Add(new TestSound());
        (off.Enabled, off.IsInteractable) = (!isOffDisabled, isOffDisabled);
        Runtime.Interface.Focus.Set(grid.Find("upper-left").Get<Element>());

        Play(Key.Right, Key.Enter, Key.Down, Key.Enter, Key.Left, Key.Enter, Key.Down, Key.Down, Key.Enter);

        Assert.That(clicks, Is.EqualTo(new[] { "upper-right", "lower-right", "lower-left", "hidden-row" }));
        Assert.That(grid.Find("hidden-row").Get<Element>()!.ScreenBox.Y, Is.GreaterThan(120), "the list has moved to show it");

        clicks.Clear();
        Runtime.Input.Pad.Set(PadButton.Up, true);
        Runtime.Step(2);   // while the button is held, the focus goes on to the top
        Runtime.Input.Pad.Set(PadButton.Up, false);
        Runtime.Input.Pad.Set(PadButton.South, true);
        Frame();
        Assert.That(clicks, Is.Empty, "a click ends with the release, as everywhere");
        Runtime.Input.Pad.Set(PadButton.South, false);
        Frame();
        Assert.That(clicks, Is.EqualTo(new[] { "upper-left" }));
    }

    [Test]
    public void Arrows_leave_a_list_at_its_ends_only()
    {
        Write("TestShelf", """
            view TestShelf
              fill - - 0 0 1920 1080 @fill
              fill price - 400 260 400 40 role=button
              group - - 400 300 400 100 scroll=y
                list - - 0 0 400 300 direction=down
                  group - - 0 0 400 100
                    fill below-first - 100 20 200 70 role=button
                    fill first - 0 0 400 100 role=button
                  group - - 0 0 400 100
                    fill below-second - 100 20 200 70 role=button
                    fill second - 0 0 400 100 role=button
                  group - - 0 0 400 100
                    fill below-third - 100 20 200 70 role=button
                    fill third - 0 0 400 100 role=button
            """);
        var shelf = OpenGrid("TestShelf");
        Runtime.Interface.Focus.Set(shelf.Find("price").Get<Element>());
        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Down, Key.Up, Key.Up, Key.Up])
        {
            Play(key, Key.Enter);
            Runtime.Step(0.6);
        }
        Assert.That(clicks, Is.EqualTo(new[] { "first", "second", "third", "second", "first", "price" }));
    }

    [Test]
    public void The_focus_moves_along_with_a_list_that_scrolls_and_costs_nothing_on_the_way()
    {
        Write("TestLong", $"""
            view TestLong
              fill - - 0 0 1920 1080 @fill
              group list - 400 300 400 200 scroll=y overhang=18
                list - - 0 0 400 2000 direction=down
            {string.Join('\n', Enumerable.Range(0, 20).Select(row => $"      fill row-{row} - 0 0 400 100 role=button{(row % 5 == 4 ? "" : " costly")}"))}
            """);
        var list = OpenGrid("TestLong").Find("list").Get<ScrollView>()!;
        Play(Key.Down);
        Runtime.Input.RightStick = -Vector2.UnitY;
        Runtime.Step(5);
        Runtime.Input.RightStick = Vector2.Zero;
        Runtime.Step(1);
        Assert.That((list.Offset, Runtime.Interface.Focus.Current?.Entity.Name), Is.EqualTo((1800f, "row-19")), "the stick scrolls to the end");

        Runtime.Input.MoveTo(new Vector2(600, 680));
        Runtime.Input.TurnWheel(new Vector2(0, 8));
        Runtime.Step(1);
        Play(Key.Enter);
        Assert.That((clicks.Count, Runtime.Interface.Focus.Current?.Entity.Name), Is.EqualTo((0, "row-9")), "the first key only shows the frame, where it can be seen");
        Play(Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "row-9" }));

        list.Offset = 960;
        Play(Key.Down);
        Assert.That(Runtime.Interface.Focus.Current?.Entity.Name, Is.EqualTo("row-10"), "from a row that still sticks out at the edge of the list");
    }

    [Test]
    public void Arrows_scroll_a_list_that_is_only_read()
    {
        Write("TestChances", """
            view TestChances
              fill - - 0 0 1920 1080 @fill
              fill next - 400 200 400 80 role=button
              group list - 400 300 400 200 scroll=y
                list - - 0 0 400 500 direction=down
                  fill - - 0 0 400 250
                  fill - - 0 0 400 250
            """);
        var list = OpenGrid("TestChances").Find("list").Get<ScrollView>()!;
        Play(Key.Enter);
        foreach (var (key, expected) in new[] { (Key.Down, 0f), (Key.Down, 120f), (Key.Down, 240f), (Key.Down, 300f), (Key.Up, 180f) })
        {
            Play(key);
            Runtime.Step(1);
            Assert.That(list.Offset, Is.EqualTo(expected).Within(1));
        }
        Play(Key.Up, Key.Enter);
        Runtime.Step(1);
        Play(Key.Up);
        Runtime.Step(1);
        Play(Key.Up, Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "next" }), "and lead out of it at its ends");
    }

    [Test]
    public void The_focus_comes_back_to_a_button_that_could_not_be_pressed_for_a_while_and_out_of_a_view_that_has_chosen_its_own()
    {
        Write("TestLetters", """
            view TestLetters
              fill - - 0 0 1920 1080 @fill
              fill close - 900 200 200 80 role=button keys=Escape
              fill fetch - 300 600 200 80 role=button
            """);
        var (button, focus) = (OpenGrid("TestLetters").Find("fetch").Get<Button>()!, Runtime.Interface.Focus);
        Play(Key.Enter);
        button.IsInteractable = false;
        Runtime.Step(0.6);
        Assert.That(focus.Current, Is.Not.EqualTo(button.Entity.Get<Element>()));
        button.IsInteractable = true;
        Runtime.Step(0.6);
        Assert.That(focus.Current, Is.EqualTo(button.Entity.Get<Element>()));

        var question = OpenGrid("TestQuestion");
        focus.Set(question.Find("yes").Get<Element>());
        Runtime.Step(0.6);
        question.Destroy();
        Runtime.Step(0.6);
        Assert.That(focus.Current, Is.EqualTo(button.Entity.Get<Element>()));
    }

    [Test]
    public void The_focus_stays_where_the_player_has_gone_himself()
    {
        var (button, focus) = (OpenGrid("TestGrid").Find("upper-right").Get<Button>()!, Runtime.Interface.Focus);
        focus.Set(button.Entity.Get<Element>());
        Play(Key.Enter);
        button.IsInteractable = false;
        Runtime.Step(0.6);
        Play(Key.Left);
        button.IsInteractable = true;
        Play(Key.Right);
        Runtime.Step(0.6);
        Assert.That(focus.Current?.Entity.Name, Is.EqualTo("lower-right"));
    }

    [Test]
    public void Down_leads_out_of_a_row_of_tabs_of_which_one_is_higher()
    {
        Write("TestTabs", """
            view TestTabs
              fill - - 0 0 1920 1080 @fill
              fill other - 400 212 170 104 role=tab group=tabs
              fill chosen - 576 200 170 116 role=tab group=tabs
              fill below - 400 330 170 160 role=button
            """);
        Runtime.Interface.Focus.Set(OpenGrid("TestTabs").Find("chosen").Get<Element>());
        Play(Key.Down, Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "below" }));
    }

    [Test]
    public void Keys_reach_only_what_a_finger_could()
    {
        var grid = OpenGrid("TestGrid");
        Runtime.Interface.Focus.Set(grid.Find("upper-left").Get<Element>());
        Play(Key.Space);
        var question = OpenGrid("TestQuestion");
        Runtime.Step(0.6);
        Play(Key.Space, Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "lower-right", "yes", "yes" }), "the focus has gone into the new view, in which no control has a key of its own");

        question.Destroy();
        Runtime.Step(0.6);
        Play(Key.Enter);
        Assert.That(clicks[^1], Is.EqualTo("upper-left"), "and comes back to where it was");
    }

    [TestCase(Key.Space, "lower-right")]
    [TestCase(Key.Enter, "upper-left")]
    public void Each_press_counts_also_when_a_frame_takes_so_long_that_two_end_in_it(Key key, string pressed)
    {
        Runtime.Interface.Focus.Set(OpenGrid("TestGrid").Find("upper-left").Get<Element>());
        Play(Key.Left);
        Runtime.Input.Keys.Set(key, true);
        Frame();
        Runtime.Input.Keys.Set(key, false);
        Runtime.Input.Tap(key);
        Frame();
        Play(key);
        Assert.That(clicks, Is.EqualTo(new[] { pressed, pressed, pressed }));
    }

    [Test]
    public void After_the_mouse_the_first_key_shows_what_the_next_one_presses()
    {
        var grid = OpenGrid("TestGrid");
        Runtime.Interface.Focus.Set(grid.Find("upper-left").Get<Element>());
        Play(Key.Enter);
        Runtime.Input.MoveTo(new Vector2(900, 500));
        Runtime.Step(1);
        Play(Key.Enter);
        Assert.That(clicks, Has.Count.EqualTo(1), "nobody has seen for a while what it would press");
        Play(Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "upper-left", "upper-left" }));

        Runtime.Input.MoveTo(new Vector2(903, 500));
        Runtime.Step(1);
        Play(Key.Enter);
        Assert.That(clicks, Has.Count.EqualTo(3), "a mouse that trembles on its table is not used");
    }

    [Test]
    public void What_lies_on_a_control_as_a_part_of_it_is_not_in_the_way_of_its_key()
    {
        Write("TestPrize", """
            view TestPrize
              fill on - 0 0 1920 1080 @fill role=button keys=Escape
                fill prize - 900 480 120 120 role=button
            """);
        OpenGrid("TestPrize");
        Play(Key.Escape);
        Assert.That(clicks, Is.EqualTo(new[] { "on" }));
    }

    [Test]
    public void Enter_goes_on_where_a_touch_anywhere_does_and_arrows_reach_what_lies_there()
    {
        Write("TestFind", """
            view TestFind
              fill on - 0 0 1920 1080 @fill role=button keys=Escape
                fill find - 1200 480 120 120 role=button
            """);
        OpenGrid("TestFind");
        Play(Key.Enter, Key.Right, Key.Enter, Key.Enter, Key.Right, Key.Down, Key.Enter, Key.Right, Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "on", "find", "on", "on", "find" }));
        var told = OpenGrid("TestQuestion");
        Runtime.Step(0.6);
        told.Destroy();
        Runtime.Step(0.6);
        Play(Key.Enter);
        Assert.That(clicks[^1], Is.EqualTo("on"), "whoever has been told about the find goes on");
    }

    [Test]
    public void What_was_pressed_and_is_gone_leaves_the_focus_beside_it_but_not_in_another_view()
    {
        var grid = OpenGrid("TestGrid");
        Runtime.Interface.Focus.Set(grid.Find("lower-left").Get<Element>());
        Play(Key.Enter);
        grid.Find("lower-left").Destroy();
        Runtime.Step(0.6);
        Play(Key.Enter);
        Write("TestResult", """
            view TestResult
              fill - - 0 0 1920 1080 @fill
              fill loot - 420 700 120 120 role=button
              fill next - 300 200 200 120 role=button
            """);
        grid.Destroy();
        OpenGrid("TestResult");
        Runtime.Step(0.6);
        Play(Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "lower-left", "row", "next" }));
    }

    [TestCase("fill sell - 300 200 200 80 role=button costly", "fill first - 500 300 200 80 role=button", ExpectedResult = "first")]
    [TestCase("fill first - 300 200 200 80 role=button", "fill chosen - 900 600 200 80 role=tab group=tabs", ExpectedResult = "chosen")]
    [TestCase("fill close - 300 200 200 80 role=button keys=Escape", "fill first - 900 600 200 80 role=button", ExpectedResult = "first")]
    [TestCase("fill close - 900 600 200 80 role=button keys=Escape", "fill sell - 300 200 200 80 role=button costly", ExpectedResult = "close")]
    public string? The_focus_begins_where_one_press_too_many_does_least(string one, string other)
    {
        Write("TestView", $"""
            view TestView
              fill - - 0 0 1920 1080 @fill
              {one}
              {other}
            """);
        OpenGrid("TestView");
        Play(Key.Enter);
        return Runtime.Interface.Focus.Current?.Entity.Name;
    }

    [Test]
    public void A_price_to_which_the_focus_comes_back_takes_a_press_to_light_up()
    {
        Write("TestShop", """
            view TestShop
              fill - - 0 0 1920 1080 @fill
              fill look - 300 200 200 80 role=button
              fill buy - 300 600 200 80 role=button costly
            """);
        OpenGrid("TestShop");
        Play(Key.Enter, Key.Down, Key.Enter, Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "buy", "buy" }), "he has gone there himself");
        var thanks = OpenGrid("TestQuestion");
        Runtime.Step(0.6);
        thanks.Destroy();
        Runtime.Step(5);
        Play(Key.Enter);
        Assert.That(clicks, Has.Count.EqualTo(2));
        Runtime.Step(0.4);
        Play(Key.Enter);
        Assert.That(clicks, Has.Count.EqualTo(3));
    }

    [TestCase(0.7, 0)]
    [TestCase(1.5, 1)]
    public void A_press_too_many_after_a_talk_decides_nothing(double seconds, int expected)
    {
        Write("TestTalk", """
            view TestTalk
              fill - - 0 0 1920 1080 @fill role=button keys=Space pad=South
            """);
        OpenGrid("TestQuestion");
        Play(Key.Enter);
        var talk = Open("TestTalk");
        Runtime.Step(0.6);
        Play(Key.Space);
        talk.Destroy();
        Runtime.Step(seconds);
        Play(Key.Space);
        Assert.That(clicks, Has.Count.EqualTo(expected));
    }

    [Test]
    public void The_shoulders_change_the_lower_tabs_and_the_triggers_the_upper_ones()
    {
        Write("TestTabs", """
            view TestTabs
              fill - - 0 0 1920 1080 @fill
              fill guns - 300 100 200 80 role=tab group=kinds
              fill bows - 600 100 200 80 role=tab group=kinds value=0
              fill map - 300 900 200 80 role=tab group=pages
              fill camp - 600 900 200 80 role=tab group=pages value=0
            """);
        var tabs = OpenGrid("TestTabs");
        foreach (var (button, expected) in new[] { (PadButton.RightShoulder, "guns camp"), (PadButton.RightTrigger, "bows camp"), (PadButton.LeftShoulder, "bows map"), (PadButton.LeftShoulder, "bows map") })
        {
            Runtime.Input.Pad.Set(button, true);
            Frame();
            Runtime.Input.Pad.Set(button, false);
            Frame();
            Assert.That(string.Join(' ', tabs.GetAllInChildren<Toggle>().Where(tab => tab.IsOn).Select(tab => tab.Entity.Name)), Is.EqualTo(expected));
        }
    }

    [Test]
    public void A_press_ends_with_the_view_that_it_has_closed()
    {
        var closed = OpenGrid("TestGrid").Find("lower-right");
        Runtime.Input.Keys.Set(Key.Space, true);
        Frame();
        closed.SetActive(false);
        Runtime.Input.Keys.Set(Key.Space, false);
        Frame();
        closed.SetActive(true);
        var question = OpenGrid("TestQuestion");
        Runtime.Step(0.6);
        Runtime.Input.Keys.Set(Key.Space, true);
        Frame();
        question.Destroy();
        Frame();
        Runtime.Input.Keys.Set(Key.Space, false);
        Frame();
        Assert.That(clicks, Is.Empty, "the question was pressed, not what lay below it");
    }

    [Test]
    public void A_key_of_several_controls_presses_the_one_that_came_last()
    {
        Write("TestCards", """
            view TestCards
              fill older - 400 200 200 80 role=button keys=E
              fill newer - 800 200 200 80 role=button keys=E
            """);
        var cards = OpenGrid("TestCards");
        Play(Key.E);
        cards.Find("newer").SetActive(false);
        Play(Key.E);
        Assert.That(clicks, Is.EqualTo(new[] { "newer", "older" }));
    }

    [Test]
    public void The_arrows_steer_until_a_view_covers_the_stick()
    {
        AddStick();
        Runtime.Input.Keys.Set(Key.Left, true);
        Frame();
        Assert.That((Runtime.Interface.Steering, Runtime.Interface.Focus.Current), Is.EqualTo((-Vector2.UnitX, (Element?)null)));
        Runtime.Input.Keys.Set(Key.Left, false);
        Runtime.Step(0.3);
        OpenGrid("TestQuestion");
        Runtime.Input.Keys.Set(Key.Left, true);
        Frame();
        Assert.That(Runtime.Interface.Steering, Is.EqualTo(Vector2.Zero));
        Runtime.Input.Keys.Set(Key.Left, false);
        Runtime.Step(0.2);
        for (var i = 0; i < 5; i++)
        {
            Play(Key.Space);
            Runtime.Step(0.15);
        }
        Assert.That(clicks, Is.Empty, "whoever was still fighting presses nothing by mistake");
        Runtime.Step(0.5);
        Play(Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "yes" }));
    }

    [Test]
    public void One_press_goes_on_also_when_something_was_to_be_watched_before()
    {
        var stick = AddStick();
        Play(Key.Left);
        Runtime.Step(0.3);
        stick.SetActive(false);   // the stick disappears, as when a helicopter fetches the hero
        Runtime.Step(2);
        OpenGrid("TestQuestion");
        Runtime.Step(1.5);
        Play(Key.Enter);
        Assert.That(clicks, Is.EqualTo(new[] { "yes" }));
    }

    [Test]
    public void A_second_key_presses_a_control_again_while_the_first_is_still_down()
    {
        var presses = 0;
        OpenGrid("TestGrid").Find("lower-right").Get<Button>()!.WentDown += () => presses++;
        Runtime.Input.Keys.Set(Key.Space, true);
        Frame();
        Runtime.Input.Pad.Set(PadButton.North, true);
        Frame();
        Assert.That(presses, Is.EqualTo(2));
    }

    [TestCase(0.1, 0)]
    [TestCase(0.7, 1, Description = "half a second is enough")]
    public void What_costs_something_is_pressed_by_a_key_that_is_held_however_long_a_frame_takes(double heldSec, int expected)
    {
        Write("TestSale", """
            view TestSale
              fill sell - 400 200 200 80 role=button costly keys=X
            """);
        OpenGrid("TestSale");
        Runtime.Input.Keys.Set(Key.X, true);
        Frame();
        Runtime.Step(heldSec);
        Runtime.Input.Keys.Set(Key.X, false);
        Runtime.RunFrame(0.6);
        Assert.That(clicks, Has.Count.EqualTo(expected));
    }

    private Entity AddStick()
    {
        var stick = new Entity("Stick");
        stick.Add(new Element { Size = new Vector2(200) });
        stick.Add(new Canvas());
        stick.Add(new TestStick());
        Runtime.Scenes.Persistent.Add(stick);
        return stick;
    }

    private Entity OpenGrid(string name)
    {
        var view = Open(name);
        foreach (var button in view.GetAllInChildren<Button>())
            button.Clicked += () => clicks.Add(button.Entity.Name);
        return view;
    }

    private void Play(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Runtime.Input.Tap(key);
            Frame();
            Frame();
        }
    }

    private sealed class TestStick : Component, ISteered;

    private sealed class TestSound : Component, IPointerClick
    {
        public void OnPointerClick(in PointerEvent pointer) { }
    }
}

internal static class Finding
{
    public static Entity Find(this Entity view, string name) =>
        view.Name == name ? view : view.Children.Select(child => child.Find(name)).FirstOrDefault(found => found != null)!;
}
