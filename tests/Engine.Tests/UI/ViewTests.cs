/*
 * Runs whole views through the engine: a test writes layout texts, opens them as entities, plays
 * the user with taps, drags and keys, and looks at the state after some frames. Most tests share
 * the TestShop layout, which WriteViews stores before each test together with the widgets it uses;
 * a test that needs a variant writes the file again before it opens the view. Input takes effect
 * when a frame runs, so the order of input, frame and check matters throughout. Layouts count y
 * downwards from the top, while positions on the screen count it upwards from the bottom.
 */
using System.Numerics;
using Engine.UI;

namespace Engine.Tests.UI;

/// <summary>Builds and uses views from layouts that the tests write.</summary>
public sealed class ViewTests : ViewFixture
{
    /// <summary>
    /// Numbers are x, y, width and height within the parent. The shade with press=Close fills the
    /// window behind the panel, and tabs[1] stands before tabs[0] so that filling by order instead
    /// of index would be noticed. Some tests replace pieces of this text, so a change of its
    /// wording can turn their Replace into nothing.
    /// </summary>
    private const string Shop = """
        view TestShop
          fill - - 0 0 1920 1080 @fill press=Close
          fill - - 400 200 1000 700 @centre
            fill buy - 20 20 40 40 role=button
            text price - 100 20 200 40 "12 gems"
            text - - 100 80 200 40 "Today's best offer, only for you now"
            fill - - 410 200 10 300 role=scrollbar
              fill thumb - 0 0 10 100
            group scroll - 0 200 400 300 scroll=y
              list list - 0 0 400 300 direction=down cell=400x100 gap=10
                cell offerPrefab TestOffer 0 0 400 100 .id=7 .mood=Merry
            use tabs[1] TestTab 600 20 100 80
            use tabs[0] TestTab 500 20 100 80
          fill group - 1820 20 80 80 @top-right
        """;

    /// <summary>
    /// NUnit runs the SetUp of the base class first, so the folder that Write needs exists by now.
    /// </summary>
    [SetUp]
    public void WriteViews()
    {
        Write("TestShop", Shop);
        Write("TestOffer", """
            widget TestOffer 200 100
              text label - 0 0 100 40 "Example"
              fill button - 120 10 70 80 @right role=button
            """);
        // The inner fill has state=on, so it is active only while its tab is on.
        Write("TestTab", """
            widget TestTab 100 80 role=toggle group=tabs
              fill - - 0 0 100 80 state=on
            """);
    }

    [Test]
    public void A_view_finds_its_elements_and_fills_its_list_with_copies()
    {
        var shop = Open();
        var offer = shop.offerPrefab.Entity.Copy().Get<TestOffer>()!;
        // The copy of a hidden pattern is hidden too, and OnCreated must wait until it is shown
        // for the first time.
        var createdBeforeShown = offer.Created;
        offer.Entity.SetActive(true);
        Runtime.RunFrame(1 / 60.0);

        Assert.Multiple(() =>
        {
            Assert.That(Faults, Is.Empty);
            Assert.That(shop.tabs, Has.Length.EqualTo(2).And.None.Null);
            // The layout puts tabs[0] at 500 and tabs[1] at 600, though it names them in the other
            // order.
            Assert.That(shop.tabs[0].Entity.Get<Element>()!.Transform.Position.X, Is.LessThan(shop.tabs[1].Entity.Get<Element>()!.Transform.Position.X));
            Assert.That(shop.offerPrefab.Entity.ActiveSelf, Is.False, "the pattern is only there to be copied");
            Assert.That((offer.id, offer.mood, createdBeforeShown, offer.Created), Is.EqualTo((7, Mood.Merry, 0, 1)));
            Assert.That(offer.label, Is.Not.SameAs(shop.offerPrefab.label));
            // In the cell of 400 the button keeps its margin of 10 on the right, so it spans 320
            // to 390 with its centre at 355. The centre of the offer is at 200, and 355 - 200 =
            // 155.
            Assert.That(offer.button.Entity.Get<Element>()!.Transform.Position.X - offer.Transform.Position.X, Is.EqualTo(155), "it follows the right edge");
        });
    }

    [TestCase(1920, 1080, 1860, 1020, 920)]
    [TestCase(2560, 1080, 2500, 1020, 1240)]
    [TestCase(1024, 768, 1860, 1380, 920)]
    public void Elements_keep_to_their_edges_in_every_window(int width, int height, float cornerX, float cornerY, float panelX)
    {
        // The view scales to at least 1920×1080 units: 2560×1080 becomes wider, and 1024×768
        // becomes 1920×1440. The corner's centre stays 60 from the top and right edges, so there
        // it lies at 1440 - 60 = 1380.
        Runtime.Screen.SetWindow(width, height);
        var shop = Open();
        var corner = shop.group!.Transform.Position;
        var panel = shop.buy.Entity.Parent!.Transform.Position;
        // The panel spans 400 to 1400 in the layout, so its centre is 60 left of the middle: 960 -
        // 60 = 900, which is panelX - 20.
        Assert.That((corner.X, corner.Y, panel.X), Is.EqualTo((cornerX, cornerY, panelX - 20)).Within(0.1));
    }

    [Test]
    public void Presses_reach_what_lies_on_top()
    {
        var shop = Open();
        var bought = 0;
        shop.buy.Clicked += () => bought++;
        var button = At(shop.buy);

        Tap(button);
        Tap(button + new Vector2(30, 0));   // beside the button, but near enough, because it is small
        Assert.That((bought, shop.Closed), Is.EqualTo((2, 0)));
        Tap(button + new Vector2(60, -60));   // too far from the button; the panel takes the tap, and the shade behind it does not close the view
        Assert.That((bought, shop.Closed), Is.EqualTo((2, 0)));
        Tap(new Vector2(100, 100));
        Assert.That((bought, shop.Closed), Is.EqualTo((2, 1)));

        // A button that is switched off still takes the tap, so neither a purchase nor a Close
        // follows. With its canvas off the view takes no input at all, and even the shade stays
        // silent.
        shop.buy.IsInteractable = false;
        Tap(button);
        shop.Entity.Get<Canvas>()!.Enabled = false;
        Tap(new Vector2(100, 100));
        Assert.That((bought, shop.Closed, Runtime.Interface.IsOver(button)), Is.EqualTo((2, 1, false)));
    }

    [Test]
    public void A_double_click_presses_nothing_in_the_view_that_it_opens()
    {
        // Two copies of the same view lie exactly on each other, so the popup's buy button appears
        // right where the shop's was tapped.
        var (shop, popup) = (Open(), Open());
        var bought = 0;
        popup.Entity.SetActive(false);
        shop.buy.Clicked += () => popup.Entity.SetActive(true);
        popup.buy.Clicked += () => bought++;
        var button = At(shop.buy);

        Tap(button);
        // It comes one frame after the first tap, when the popup is already open, and must not
        // count as a purchase there.
        Tap(button);
        Assert.That((popup.Entity.ActiveSelf, bought), Is.EqualTo((true, 0)));
        // Only the second half of the double click is swallowed; the next tap counts again.
        Tap(button);
        Assert.That(bought, Is.EqualTo(1));
    }

    [Test]
    public void One_tab_of_a_group_is_on()
    {
        var shop = Open();
        var changes = new List<string>();
        for (var i = 0; i < 2; i++)
        {
            // The handler needs a copy for each round, because all handlers would share i and
            // report 2 after the loop.
            var name = i;
            shop.tabs[i].Changed += isOn => changes.Add($"{name}:{isOn}");
        }
        // Nobody has chosen a tab yet, but the group never opens without one.
        Assert.That(shop.tabs.Count(tab => tab.IsOn), Is.EqualTo(1));
        // This gives the taps a known start; the changes it may cause are dropped in the next
        // line.
        shop.tabs[0].IsOn = true;
        changes.Clear();

        Tap(At(shop.tabs[1]));
        Tap(At(shop.tabs[1]));

        // The old tab goes off before the new one comes on. The second tap adds nothing, since a
        // tap cannot turn off the tab that is on.
        Assert.That(changes, Is.EqualTo(new[] { "0:False", "1:True" }));
        Assert.That(shop.tabs[0].Entity.Children[0].ActiveSelf, Is.False);

        shop.Entity.SetActive(false);
        shop.tabs[0].IsOn = true;   // the class chooses the first tab before the view opens again
        shop.Entity.SetActive(true);
        Assert.That(shop.tabs.Select(tab => tab.IsOn), Is.EqualTo(new[] { true, false }));
    }

    [Test]
    public void A_drag_scrolls_and_presses_nothing()
    {
        var shop = Open();
        var clicks = 0;
        for (var i = 0; i < 8; i++)
        {
            var offer = shop.offerPrefab.Entity.Copy().Get<TestOffer>()!;
            offer.Entity.SetActive(true);
            offer.button.Clicked += () => clicks++;
        }
        Runtime.RunFrame(1 / 60.0);
        var scroll = shop.scroll!;
        // Eight cells of 100 with gaps of 10 are 870 high, of which the view shows 300, so 570
        // remain to scroll.
        Assert.That(scroll.Range, Is.EqualTo((8 * 110) - 10 - 300).Within(0.1));

        // The drag begins on a button, so a press wrongly taken for a click would show in the
        // count at the end.
        var start = At(shop.list.Entity.Children[^6].Get<TestOffer>()!.button);
        Runtime.Input.Press(start);
        Runtime.RunFrame(1 / 60.0);
        // Up is the positive direction on the screen, so a move of +50 pushes the list on and
        // raises Offset by 50.
        Runtime.Input.MoveTo(start + new Vector2(0, 50));
        Runtime.RunFrame(1 / 60.0);
        Assert.That(scroll.Offset, Is.EqualTo(50).Within(0.1));
        Runtime.Input.Release(start + new Vector2(0, 50));
        Runtime.Step(3);
        Assert.That(scroll.Offset, Is.GreaterThan(50), "it runs on for a moment");
        Runtime.Input.Press(start);
        Runtime.Input.MoveTo(start - new Vector2(0, 50));
        // The finger rests for a second before it lets go, so no speed is left that could carry
        // the list further.
        Runtime.Step(1);
        var held = scroll.Offset;
        Runtime.Input.Release(start - new Vector2(0, 50));
        Runtime.Step(1);
        Assert.That(scroll.Offset, Is.EqualTo(held), "a finger has stopped it");
        // The first finger moves the list by 60 before the second comes down, and then only the
        // second counts, with 20. Together that is 80; the last move of the first finger, from 60
        // to 61, must be ignored.
        Runtime.Input.Press(start, pointer: 1);
        Runtime.Input.MoveTo(start - new Vector2(0, 60), pointer: 1);
        Runtime.Input.Press(start, pointer: 2);
        Runtime.Input.MoveTo(start - new Vector2(0, 20), pointer: 2);
        Runtime.Input.MoveTo(start - new Vector2(0, 61), pointer: 1);
        Frame();
        Assert.That(scroll.Offset, Is.EqualTo(held - 80).Within(0.1), "of two fingers the newer one counts");
        Runtime.Input.Release(start - new Vector2(0, 20), pointer: 2);
        Runtime.Input.Release(start - new Vector2(0, 61), pointer: 1);
        Frame();
        var thumb = shop.thumb.ScreenBox;
        Runtime.Input.Press(thumb.Center);
        // The bottom of the screen is far below the scrollbar, so this also checks that Offset
        // stops at Range.
        Runtime.Input.MoveTo(new Vector2(thumb.Center.X, 0));
        Frame();
        Assert.That(scroll.Offset, Is.EqualTo(scroll.Range), "the thumb takes the list along");
        // The thumb gets its new place in the frame after the offset has changed, hence one more
        // frame before it is measured.
        Frame();
        Assert.That(shop.thumb.ScreenBox.Y, Is.EqualTo(scroll.Viewport.ScreenBox.Y).Within(0.1));
        Runtime.Input.Release(thumb.Center);
        // Offset also keeps to the range when code sets it.
        scroll.Offset = float.MaxValue;
        Assert.That((scroll.Offset, clicks), Is.EqualTo((scroll.Range, 0)));
    }

    [TestCase(30)]
    [TestCase(60)]
    [TestCase(144)]
    [TestCase(240)]
    public void A_flicked_list_runs_on_as_far_on_every_display(int framesPerSec)
    {
        const float Speed = 600, ReportsPerSec = 125;   // a common mouse, which is silent in some frames of a fast display
        var shop = Open();
        // Eight offers give a range of 570. The drag uses 120 and the run about 200, so the end of
        // the list does not cut the way short.
        for (var i = 0; i < 8; i++)
            shop.offerPrefab.Entity.Copy().SetActive(true);
        Frame();
        var scroll = shop.scroll!;
        var place = scroll.Viewport.ScreenBox.Center;
        Runtime.Input.Press(place);
        for (var frame = 0; frame < 0.21 * framesPerSec; frame++)
        {
            // Counts the mouse reports that have arrived by this frame. At 240 frames a second
            // there are 0.52 for each frame, so frames 2 and 3 both see the first report and the
            // mouse seems to rest in between. The limit of 25 ends each drag at 25 × 4.8 = 120
            // units, whatever the frame rate.
            var reports = Math.Min(25, (int)(ReportsPerSec / framesPerSec * frame));
            Runtime.Input.MoveTo(place + new Vector2(0, Speed / ReportsPerSec * reports));
            Runtime.RunFrame(1.0 / framesPerSec);
        }
        // Releasing where the pointer already is adds no movement to the flick.
        Runtime.Input.Release(Runtime.Input.Primary.Position);
        var held = scroll.Offset;
        for (var frame = 0; frame < 2 * framesPerSec; frame++)
            Runtime.RunFrame(1.0 / framesPerSec);
        // The way from 160 to 240 is accepted, about a third of a second at the speed of the hand.
        Assert.That(scroll.Offset - held, Is.EqualTo(200).Within(20).Percent);
    }

    [Test]
    public void A_press_on_a_running_list_stops_it_and_reaches_nothing_in_it()
    {
        var shop = Open();
        var clicks = 0;
        // Forty offers leave 40 × 110 - 10 - 300 = 4090 to scroll, so that the list is still
        // running when the press comes.
        for (var i = 0; i < 40; i++)
        {
            var offer = shop.offerPrefab.Entity.Copy().Get<TestOffer>()!;
            offer.Entity.SetActive(true);
            offer.button.Clicked += () => clicks++;
        }
        Frame();
        var place = At(shop.list.Entity.Children[2].Get<TestOffer>()!.button);
        Flick(50);
        var stopped = shop.scroll!.Offset;
        Press();
        // Press lasts half a second in all, so an equal offset means that the list stopped at once
        // and did not start again.
        Assert.That((shop.scroll.Offset, clicks), Is.EqualTo((stopped, 0)));
        Press();
        Assert.That(clicks, Is.EqualTo(1), "it is at rest now");
        // This flick goes back and runs into the beginning. A list that was stopped there counts
        // as resting, so the very next press is a click.
        Flick(-90);
        Assert.That(shop.scroll.Offset, Is.Zero);
        Press();
        Assert.That(clicks, Is.EqualTo(2), "its beginning has stopped it");

        // The whole way is covered in one frame and the release follows in the next, which gives
        // the list speed; 0.2 seconds are too short for it to come to rest.
        void Flick(float way)
        {
            Runtime.Input.Press(place);
            Frame();
            Runtime.Input.MoveTo(place + new Vector2(0, way));
            Frame();
            Runtime.Input.Release(place + new Vector2(0, way));
            Runtime.Step(0.2);
        }

        void Press()
        {
            Runtime.Input.Press(place);
            Runtime.Step(0.2);
            Runtime.Input.Release(place);
            Runtime.Step(0.3);
        }
    }

    [Test]
    public void A_list_that_gets_shorter_in_the_players_hand_stays_at_its_end()
    {
        var shop = Open();
        var offers = Enumerable.Range(0, 40).Select(_ => shop.offerPrefab.Entity.Copy()).ToList();
        offers.ForEach(offer => offer.SetActive(true));
        Frame();
        var (scroll, place) = (shop.scroll!, shop.scroll!.Viewport.ScreenBox.Center);
        scroll.Offset = scroll.Range;
        Runtime.Input.Press(place);
        Frame();
        // Half of the offers vanish during the press, and the range falls from 4090 to 20 × 110 -
        // 10 - 300 = 1890. The offset has to follow before the hand moves, so that the next 20
        // units are counted from the new end.
        offers[..20].ForEach(offer => offer.SetActive(false));
        Runtime.Step(0.05);
        Runtime.Input.MoveTo(place - new Vector2(0, 20));
        Frame();
        Assert.That(scroll.Range - scroll.Offset, Is.EqualTo(20).Within(0.1), "the hand drags it on from there");
        Runtime.Input.Release(place - new Vector2(0, 20));
        Runtime.Step(1);
        // The jump of 2200 that the shrinking caused must not be taken for speed of the hand, or
        // the list would shoot away after the release.
        Assert.That(scroll.Range - scroll.Offset, Is.LessThan(200), "it runs on no faster than the hand was");
    }

    [Test]
    public void A_press_that_slips_still_counts_where_there_is_nothing_to_scroll()
    {
        var shop = Open();
        var offer = shop.offerPrefab.Entity.Copy().Get<TestOffer>()!;
        offer.Entity.SetActive(true);
        var clicks = 0;
        offer.button.Clicked += () => clicks++;
        Frame();
        Runtime.Input.Press(At(offer.button));
        Frame();
        // The pointer has moved by 15 both ways but is still on the button of 70×80. One offer is
        // lower than the view of 300, so there is no scrolling that could take the press over.
        Runtime.Input.Release(At(offer.button) + new Vector2(15, 15));
        Frame();
        Assert.That(clicks, Is.EqualTo(1));
    }

    [Test]
    public void A_press_between_the_things_of_a_list_counts_for_what_the_list_lies_on()
    {
        // The panel now closes the view too. The list stays empty, so its middle holds nothing
        // that could take a press.
        Write("TestShop", Shop.Replace("1000 700 @centre", "1000 700 @centre press=Close", StringComparison.Ordinal));
        var shop = Open();
        var (middle, presses) = (shop.scroll!.Viewport.ScreenBox.Center, 0);
        // Closed would also rise if the shade got the tap, so this counts the presses on the panel
        // itself.
        shop.scroll.Entity.GetInParents<Button>()!.WentDown += () => presses++;
        Tap(middle);
        Assert.That((shop.Closed, presses), Is.EqualTo((1, 1)));
        Runtime.Input.Press(middle);
        Frame();
        // The pointer ends above the same panel, so it is the length of the way and not the place
        // that keeps Close from being called.
        Runtime.Input.MoveTo(middle + new Vector2(0, 50));
        Frame();
        Runtime.Input.Release(middle + new Vector2(0, 50));
        Frame();
        Assert.That(shop.Closed, Is.EqualTo(1), "dragged");
    }

    [Test]
    public void What_a_click_would_press_lights_up_below_the_mouse()
    {
        // A middle grey can become lighter, which makes the glow measurable.
        Write("TestShop", Shop.Replace("fill buy - 20 20 40 40", "fill buy - 20 20 40 40 colour=#808080", StringComparison.Ordinal));
        var shop = Open();
        var button = At(shop.buy);
        var plain = Light();
        Runtime.Input.MoveTo(button);
        Frame();
        Assert.That(Light(), Is.GreaterThan(plain));
        shop.buy.IsInteractable = false;
        // No frame has run since the change, so the picture has to show the state of this moment.
        Assert.That(Light(), Is.EqualTo(plain), "it would do nothing");
        shop.buy.IsInteractable = true;
        // A key turns the light off although the mouse has not moved, and IsMouseOverControl still
        // holds.
        Runtime.Input.Tap(Engine.Input.Key.A);
        Frame();
        Assert.That(Light(), Is.EqualTo(plain), "he plays with keys");
        Assert.That(Runtime.Interface.IsMouseOverControl);
        Write("TestShade", "view TestShade\n  fill - - 0 0 1920 1080 @fill");
        Open("TestShade");
        Runtime.Step(0.2);
        Assert.That(Runtime.Interface.IsMouseOverControl, Is.False, "something has opened above it");

        float Light()
        {
            var picture = Runtime.Painter.TakePicture();
            // Screen units become pixels of the picture, whose rows run from top to bottom, so y
            // is turned round. The button is grey, so one colour channel is enough.
            return picture[(int)(button.X * picture.Width / Runtime.Screen.Width), (int)((Runtime.Screen.Height - button.Y) * picture.Height / Runtime.Screen.Height)].G;
        }
    }

    [Test]
    public void What_pops_up_grows_from_its_edge_to_the_width_of_an_upright_window()
    {
        Write("TestBox", """
            view TestBox
              fill - - 760 340 400 400 @centre pop
              fill - - 160 340 1600 400 @centre pop
              fill - - 1500 660 400 400 @bottom-right pop
            """);
        var boxes = Open("TestBox").Children.Select(box => box.Get<Element>()!).ToList();
        Assert.Multiple(() =>
        {
            // The window of 1080×1920 is 1920 units wide, and boxes grow by 1920 / 1080: 400
            // becomes 711. The 1600 would become 2844 and is held at 1824, which leaves 96 of the
            // width free.
            Assert.That(WidthsIn(1080, 1920), Is.EqualTo(new[] { 711, 1824, 711 }));
            // The corner box keeps its distance of 20 to the right and lower edges while it grows
            // to the left and upwards.
            Assert.That((boxes[2].ScreenBox.Right, boxes[2].ScreenBox.Y), Is.EqualTo((1900f, 20f)).Within(0.1f));
            Assert.That(WidthsIn(1920, 1080), Is.EqualTo(new[] { 400, 1600, 400 }), "made wide while they are open");
            Assert.That((boxes[2].ScreenBox.Right, boxes[2].ScreenBox.Y), Is.EqualTo((1900f, 20f)).Within(0.1f));
        });

        int[] WidthsIn(int width, int height)
        {
            Runtime.Screen.SetWindow(width, height);
            Runtime.Step(0.25);
            return [.. boxes.Select(box => (int)MathF.Round(box.ScreenBox.Width))];
        }
    }

    [TestCase(2560, 1080, 800)]
    [TestCase(1440, 1080, 1067)]
    [TestCase(1080, 1920, 1600)]
    public void A_view_that_needs_less_width_is_larger_in_upright_windows(int width, int height, int expected)
    {
        Write("TestToast", "view TestToast width=960\n  fill - - 560 0 800 100 @top");
        var toast = Open("TestToast").Children[0].Get<Element>()!;
        Runtime.Screen.SetWindow(width, height);
        Runtime.Step(0.1);
        var box = toast.ScreenBox;
        // The view grows with the height of the screen until its 960 units fill the width. At
        // 1440×1080 the screen is 1440 units high, so 800 × 1440 / 1080 = 1067. Upright, the width
        // is the limit: 800 × 1920 / 960 = 1600.
        Assert.That((MathF.Round(box.Width), box.Center.X, box.Top), Is.EqualTo((expected, Runtime.Screen.Width / 2, Runtime.Screen.Height)).Within(0.1f));
    }

    [Test]
    public void The_ground_of_a_text_is_a_little_wider_than_its_words()
    {
        Write("TestName", """
            view TestName
              fill - - 0 0 1920 1080 @fill colour=#ffffff
              text - - 460 520 1000 40 align=centre ground key=- "Quests"
            """);
        var name = Open("TestName").GetInChildren<Text>()!;
        foreach (var words in (string[])["Quests", "The first week", ""])
        {
            name.Content = words;
            Frame();
            // The ground adds 20 to the width of the words, and without words there is none at
            // all. The tolerance of 3 covers the rounding to pixels.
            Assert.That(Ground(), Is.EqualTo(words.Length == 0 ? 0 : name.WidthAt(name.Size) + 20).Within(3), words);
        }

        float Ground()
        {
            var picture = Runtime.Painter.TakePicture();
            var scale = Runtime.Screen.Width / picture.Width;
            // The text spans 520 to 560 of 1080, so the middle row of the picture crosses it.
            // Everything else is white, and the first and last dark pixels are the ends of the
            // ground; light letters between them do not matter.
            var dark = Enumerable.Range(0, picture.Width).Where(x => picture[x, picture.Height / 2].G < 0.5f).ToList();
            return dark.Count == 0 ? 0 : (dark[^1] - dark[0]) * scale;
        }
    }

    [Test]
    public void Labels_follow_the_language_until_somebody_writes_on_them()
    {
        var words = "Bestes Angebot";
        // The key is made from the first six words of the label, without apostrophe and comma and
        // each with a capital, so "now" is missing. The function reads the variable anew at each
        // call, which lets the test change the language.
        Runtime.Interface.FindText = key => key == "UI_TodaysBestOfferOnlyForYou" ? words : null;
        var shop = Open();
        var label = shop.price.Entity.Parent!.Children[2].Get<Text>()!;
        Assert.That(label.Content, Is.EqualTo("Bestes Angebot"));
        words = "Meilleure offre";
        Runtime.Interface.RefreshTexts();
        Assert.That(label.Content, Is.EqualTo("Meilleure offre"));
        Assert.That(shop.price.Content, Is.Empty, "the words in the file are only an example");
    }

    [Test]
    public void Faults_name_file_and_line_and_the_rest_still_opens()
    {
        // One misspelt kind causes two faults: the line itself is unknown, and the required field
        // price gets no element. The other fields are still filled.
        Write("TestShop", Shop.Replace("text price", "txt price", StringComparison.Ordinal));
        var shop = Open();
        Assert.That(shop.buy, Is.Not.Null);
        Assert.That(Faults, Has.Count.EqualTo(2).And.Some.Contains("TestShop.txt:5: unknown kind txt").And.Some.Contains("TestShop.txt:1: TestShop needs 'price'"));

        Faults.Clear();
        Write("TestShop", Shop);
        Assert.That(Open().price, Is.Not.Null);
        Assert.That(Faults, Is.Empty, "a mended file counts at the next opening");
    }

    [Test]
    public void What_is_large_and_seldom_seen_is_built_when_it_is_first_shown()
    {
        const string Page = """
            view TestPage
              use offer TestOffer 100 100 400 100 .id=7 state=hidden
            """;
        var (early, late) = (Show(Page), Show(Page.Replace("hidden", "later", StringComparison.Ordinal)));
        // A hidden offer has its label and button from the start. With state=later it has no
        // children yet, but its id is already 7, so code can read the values of the layout before
        // the first showing.
        Assert.That((early.Children, late.Children, late.Parts), Is.EqualTo((2, 0, (7, false))));
        Assert.That((late.Button, Faults.Count), Is.EqualTo((early.Button, 0)), "it stands where it would have stood");

        (int Children, (int Id, bool HasLabel) Parts, Vector2 Button) Show(string text)
        {
            Write("TestPage", text);
            var offer = Open("TestPage").Children[0].Get<TestOffer>()!;
            var before = (offer.Entity.Children.Count, (offer.id, offer.label != null));
            // Here the postponed offer builds its parts.
            offer.Entity.SetActive(true);
            Frame();
            return (before.Count, before.Item2, At(offer.button));
        }
    }

    [Test]
    public void A_widget_inside_itself_is_reported_and_ends()
    {
        Write("TestEcho", """
            widget TestEcho 100 100
              use - TestEcho 0 0 50 50
              use - TestEcho 50 50 50 50
              text - - 0 0 100 40 key=- "Echo"
            """);
        // The nesting has to break off by itself, yet the words outside the faulty lines are
        // built.
        Assert.That(Open("TestEcho").GetAllInChildren<Text>(), Is.Not.Empty);
        Assert.That(Faults, Is.Not.Empty.And.All.Contains("TestEcho stands inside itself").And.Some.Contains("TestEcho.txt:2"));
    }

    private TestShop Open() => Open<TestShop>();
}
