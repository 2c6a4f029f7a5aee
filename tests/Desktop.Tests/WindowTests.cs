/*
 * Drives a real window once and lets the tests read what was noted. Play opens it with known
 * settings and runs one entry of its step list for each frame shown; the steps push SDL events or
 * change the window, and later steps note the result in the fields. An event takes effect in a
 * later frame, hence the empty steps between, and a moved step changes what the tests find.
 * BuildWorld also makes the scene for a runtime without a window, whose picture must match.
 */
#pragma warning disable RS0030 // the test stops the whole process, as if the computer slept
using System.Drawing;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Engine.Display;
using Engine.Drawing;
using Engine.Input;
using static Desktop.Tests.SdlSystem;
using static Engine.Sdl;
using Color = Engine.Color;

namespace Desktop.Tests;

/// <summary>Runs the real window once, on a virtual screen if there is no other, and compares what was seen in it.</summary>
[FixtureLifeCycle(LifeCycle.SingleInstance)]
public sealed class WindowTests
{
    private const int Width = 960;
    private const int Height = 540;

    private readonly List<(int Width, int Height)> sizes = [];
    private readonly List<string> ending = [];
    private readonly List<bool> pauses = [];
    /// <summary>
    /// Picture and frame number are taken in the same step, so that the runtime without a window
    /// can be run to the same moment.
    /// </summary>
    private Pixels seen = null!;
    private long frames;
    private bool isDrawnUnseen;
    private readonly List<string> pads = [];
    private readonly List<bool> looks = [];
    private bool hasKeyboard;
    private (bool IsPressed, Vector2 Place, bool IsKeyDown) hands;
    private bool isWriting;
    private string mapping = "";
    private readonly List<int> lefts = [];

    [OneTimeSetUp]
    public void Play()
    {
        using var runtime = new Runtime(new RuntimeOptions { IsWindowed = true });
        runtime.Painter.Atlas.IsExact = true;
        // Must come before the window is made, because it opens where these settings say.
        foreach (var (key, value) in new[] { ("Left", 120), ("Top", 90), ("Width", Width), ("Height", Height) })
            runtime.Settings.SetInt("Window" + key, value);   // as if the player had left the window like this
        using var window = new Window(runtime, new WindowOptions { HasSound = false, FrameSeconds = 1 / 60.0 });
        IntPtr other = 0;
        Action[] steps =
        [
            Wait, () => (seen, frames) = (window.Read(), runtime.Clock.FrameNumber), () => lefts.Add(FindLeft()),
            () =>
            {
                // Pixel (240, 135) counted from the top is (480, 1080 - 270 = 810) in screen
                // units: two units to a pixel, with y up.
                Click(Width / 4, Height / 4);
                Press(26);   // the key that a US keyboard marks with W
            },
            () => NoteInput(runtime.Input),
            () => AddPads(2), Wait, Wait, () => PressPad(1), Wait, Wait, () => NotePad("second"),
            () => Tell(SdlWindowChange.FocusLost), Wait, Wait, () => NotePad("behind"),
            () => Tell(SdlWindowChange.FocusGained), Wait, Wait, () => NotePad("in front"),
            () => RemovePad(1), Wait, Wait,
            () => other = OpenOther(), HearSystem, Wait, () => CloseOther(other), HearSystem, Wait,
            () => Click(0, 0), Wait, HearSystem, Wait, () => hasKeyboard = runtime.Application.HasFocus,
            () => runtime.Application.FocusChanged += isThere => looks.Add(isThere), () => Thread.Sleep(3100), Wait, Wait,   // as if the computer slept
            () => Pull(2, 200), Wait, Wait, NoteSize,
            () => Pull(1000, 400), Wait, Wait, NoteSize,
            () => MoveTo(3000), () => runtime.Screen.IsFullScreen = true, Wait, Wait, NoteSize,   // the window fills the screen although it has been moved beyond the last display
            () => Press(68), Wait, Wait, NoteSize, () => lefts.Add(FindLeft()),   // F11
            () => Tell(SdlWindowChange.Minimised), Wait,   // until TakeUp brings it back
            window.Close,
        ];
        var step = 0;
        window.FrameShown += () =>
        {
            isDrawnUnseen |= runtime.Application.IsPaused;
            // Frames go on after the last step, while the Leaving handler is awaited.
            if (step < steps.Length)
                steps[step++]();
        };
        // Takes five frames, so that "done" before "ends" shows that closing has waited for it.
        runtime.Application.Leaving += async () =>
        {
            await Engine.Wait.Frames(5);
            ending.Add("done");
        };
        runtime.Application.Paused += isPaused =>
        {
            pauses.Add(isPaused);
            // No step can bring the window back, because steps run when a frame is shown and none
            // should be shown while the game is paused. This task waits beside them.
            if (isPaused)
                TakeUp().Forget();
        };
        runtime.Input.PadLost += () => NotePad("lost");
        runtime.Application.Quitting += () => ending.Add("ends");
        window.Run(() => BuildWorld(runtime));
        Assert.That(step, Is.EqualTo(steps.Length));

        static async Task TakeUp()
        {
            await Engine.Wait.Frames(5);
            Tell(SdlWindowChange.Restored);
        }

        void NotePad(string when) => pads.Add(runtime.Input.Pad.IsDown(PadButton.South) ? when + " +" : when);

        void NoteSize() => sizes.Add((runtime.Screen.PixelWidth, runtime.Screen.PixelHeight));
    }

    [Test]
    public void The_players_hands_reach_the_game() =>
        Assert.That(hands, Is.EqualTo((true, new Vector2(480, 810), true)), "pressed, in screen units with y up, and W");

    /// <summary>
    /// The button of the second pad stays pressed all along, so the missing plus in "behind" comes
    /// from the lost focus alone. "lost +" shows that PadLost comes while the button still counts
    /// as down.
    /// </summary>
    [Test]
    public void Any_game_pad_counts_while_the_window_is_in_front_and_is_missed_when_it_is_pulled_out() =>
        Assert.That(pads, Is.EqualTo(new[] { "second +", "behind", "in front +", "lost +" }));

    [Test]
    public void Buttons_of_a_game_pad_count_by_their_place_where_its_letters_are_exchanged() => Assert.That(mapping, Does.Contain(",a:b1,b:b2,"));

    [Test]
    public void A_click_brings_the_keyboard_back_where_no_window_manager_does() => Assert.That(hasKeyboard);

    /// <summary>
    /// Cuts the list into pairs: false, true, false, true passes, while a lost focus that did not
    /// come back leaves a single false and fails.
    /// </summary>
    [Test]
    public void The_player_was_elsewhere_while_the_computer_slept() =>
        Assert.That(looks.Chunk(2), Is.Not.Empty.And.All.EqualTo(new[] { false, true }), "each time: a machine so busy that a frame takes seconds seems to sleep, too");

    [Test]
    public void Input_methods_leave_the_keys_to_the_game_while_nobody_writes() => Assert.That(isWriting, Is.False);

    /// <summary>
    /// The background's blue of 1 times the ambient light's 0.6 gives 0.6. The white corner of 192
    /// x 108 units covers 96 x 54 pixels, so column 10, row 530 lies in it, rows being counted from
    /// the top.
    /// </summary>
    [Test]
    public void It_shows_the_world_and_the_interface_above_it()
    {
        Assert.That((seen.Width, seen.Height), Is.EqualTo((Width, Height)));
        Assert.That(seen[900, 30].B, Is.EqualTo(0.6f).Within(0.01), "the blue of the background in the dark");
        Assert.That(seen[278, 190].B, Is.GreaterThan(0.95f), "and in the light");
        Assert.That(seen[10, 530], Is.EqualTo(Color.White), "the interface's lower left corner");
        Assert.That(seen[890, 340].R, Is.GreaterThan(0.95f), "the gold V of the logo, whose origin is its upper left corner");
    }

    [Test]
    public void Pictures_taken_without_a_window_are_the_same()
    {
        using var runtime = new Runtime(new RuntimeOptions { HasFonts = true });
        runtime.Screen.SetWindow(Width, Height);
        BuildWorld(runtime);
        runtime.Step(frames / 60.0);
        var taken = runtime.Painter.TakePicture();
        // Differences up to 6 of 255 do not count as clear; among 2,000,000 bytes fewer than 2,000
        // may be larger. The average catches a faint change of the whole picture.
        var differences = taken.Bytes.Zip(seen.Bytes, (one, other) => Math.Abs(one - other)).ToArray();
        Assert.That(differences.Count(difference => difference > 6), Is.LessThan(differences.Length / 1000), "parts that are clearly different");
        Assert.That(differences.Average(), Is.LessThan(0.5));
    }

    [Test]
    public void The_game_follows_its_size() =>
        Assert.That(sizes, Is.EqualTo(new[] { (320, 240), (1000, 400), (1920, 1080), (1000, 400) }), "pulled as small as it goes, larger, full screen, back");

    /// <summary>
    /// The window was moved to 3000 and is 1000 wide, so on a display of 1920 it comes back at 920,
    /// with its right edge on the display's.
    /// </summary>
    [Test]
    public void It_opens_where_it_was_and_comes_back_from_full_screen_to_a_display_that_is_there() =>
        Assert.That(lefts, Is.EqualTo(new[] { 120, 1920 - 1000 }));

    /// <summary>
    /// The first four numbers go in, the last four must come out. The display on the right spans
    /// 1920 to 3200 and is 720 high, so 3000, 600 becomes 3200 - 900 = 2300 and 720 - 500 = 220.
    /// The title keeps 54 free above, which leaves 1080 - 54 = 1026. A place on no display moves
    /// into the first: 1920 - 900 = 1020, 1080 - 500 = 580.
    /// </summary>
    [TestCase(2000, 100, 900, 500, 2000, 100, 900, 500)]
    [TestCase(1800, 100, 900, 500, 1800, 100, 900, 500, TestName = "over both displays")]
    [TestCase(3000, 600, 900, 500, 2300, 220, 900, 500)]
    [TestCase(-1500, 20, 1920, 1080, 0, 54, 1920, 1026, TestName = "room for its title")]
    [TestCase(5000, 5000, 900, 500, 1020, 580, 900, 500, TestName = "its display has gone")]
    public void It_opens_wholly_on_the_displays_that_are_there(params int[] places) =>
        Assert.That(
            WindowPlace.Fit(new Rectangle(places[0], places[1], places[2], places[3]), [new(0, 0, 1920, 1080), new(1920, 0, 1280, 720)]),
            Is.EqualTo(new Rectangle(places[4], places[5], places[6], places[7])));

    [Test]
    public void The_game_knows_when_the_player_has_put_it_away_and_draws_nothing_meanwhile() =>
        Assert.That((pauses, isDrawnUnseen), Is.EqualTo((new[] { true, false }, false)));

    [Test]
    public void The_game_finishes_what_it_does_before_the_window_closes() => Assert.That(ending, Is.EqualTo(new[] { "done", "ends" }));

    private static void Wait() { }

    private static void HearSystem() => Thread.Sleep(300);   // SDL waits a moment, because the focus may only go to another window of the program

    private void NoteInput(InputDevices input)
    {
        hands = (input.Primary.WentDown, input.Primary.Position, input.Keys.WentDown(Key.W));
        isWriting = SDL_IsTextInputActive() != 0;
        // The mapping starts empty, so at least one is looked up. SDL gives null after the last
        // one, which ends the search with an exception if the identifier is not listed.
        for (var i = 0; !mapping.StartsWith("03000000d620000013a7000011010000", StringComparison.Ordinal); i++)
            mapping = Marshal.PtrToStringUTF8(SDL_GameControllerMappingForIndex(i))!;
    }

    /// <summary>
    /// The window whose OpenGL context is current on the calling thread, so steps must run on the
    /// thread that draws.
    /// </summary>
    private static IntPtr Handle => SDL_GL_GetCurrentWindow();

    private static int WindowId => SDL_GetWindowID(Handle);

    private static IntPtr OpenOther() => SDL_CreateWindow(0, 0, 0, 100, 100, 0);

    private static void CloseOther(IntPtr window) => SDL_DestroyWindow(window);

    private static void MoveTo(int left) => SDL_SetWindowPosition(Handle, left, 0);

    private static void Pull(int width, int height) => SDL_SetWindowSize(Handle, width, height);

    private static int FindLeft()
    {
        SDL_GetWindowPosition(Handle, out var left, out _);
        return left;
    }

    private static void AddPads(int count)
    {
        for (var i = 0; i < count; i++)
            SDL_JoystickAttachVirtual(1, 6, 15, 0);
    }

    /// <summary>
    /// The place is the position in SDL's list of devices, counted from 0; opening the pad gives
    /// the pointer that the button call needs.
    /// </summary>
    private static void PressPad(int place) => SDL_JoystickSetVirtualButton(SDL_JoystickOpen(place), 0, 1);

    private static void RemovePad(int place) => SDL_JoystickDetachVirtual(place);

    private static void Click(int x, int y) => Push(new SdlEvent { Kind = SdlEventKind.MouseDown, Button = 1, X = x, Y = y });

    private static void Press(int key) => Push(new SdlEvent { Kind = SdlEventKind.KeyDown, Key = key });

    private static void Tell(SdlWindowChange change) => Push(new SdlEvent { Kind = SdlEventKind.Window, Window = WindowId, WindowChange = change });

    // Gives SDL an event as if it came from the system.
    private static unsafe void Push(SdlEvent what) => SDL_PushEvent(&what);

    private static void BuildWorld(Runtime runtime)
    {
        var room = runtime.Scenes.Persistent;
        room.Add(new Entity("Camera")).Add(new Camera { Background = new Color(0, 1, 1) });
        room.Add(new Entity("Logo")).Add(new SpriteRenderer()).SetSprite("ui/logo");
        var carpet = room.Add(new Entity("Carpet"));
        carpet.Transform.Position = new Vector3(-3, 1, 0);
        carpet.Add(new SpriteRenderer { Layer = SortingLayer.Ground }).SetSprite("dungeon/carpet");
        carpet.Add(new AmbientLight { Color = new Color(0.4f, 0.3f, 0.6f) });
        carpet.Add(new LightSource { Sprite = runtime.Sprites.Find("fx/light"), Size = 3 });
        room.Add(runtime.Layouts.Build("UIPopupBuy")).SetActive(true);
        // Kept to be called inside the new handler, because the assignment below replaces it.
        var draw = runtime.Painter.DrawInterface;
        runtime.Painter.DrawInterface = batch =>
        {
            // The clip starts at x = 900, so the white corner is filled only after it is popped;
            // inside it nothing between 0 and 192 would show.
            batch.PushClip(Matrix3x2.Identity, new Rect(900, 0, 800, 1080), 200);
            draw?.Invoke(batch);
            batch.PopClip();
            batch.Fill(Matrix3x2.Identity, new Rect(0, 0, 192, 108), Color.White);
        };
    }
}
