/*
 * Drives the game with random input, at most one kind of action for each call of Move. One seeded
 * generator makes all choices, so a repeated run needs the same seed and the same course of the
 * game, and one more draw anywhere shifts all later ones. Taps, keys, pad buttons, focus and
 * window changes go into Story before they are carried out, so that an error they raise finds them
 * there. Input stays held between calls until a later draw or LetGo releases it.
 */
using System.Numerics;
using Engine.Input;
using Engine.UI;

namespace AutoPlayer;

/// <summary>
/// Presses everything on the screen at random: controls once or several times, empty places, keys and game pad buttons. It also types,
/// drags, resizes the window and switches to another one.
/// </summary>
public sealed class RandomHands(Runtime runtime, int seed)
{
    private static readonly Key[] keys = [.. Enum.GetValues<Key>().Except([Key.F7, Key.F8, Key.F9])];   // these three open panels for testers
    private static readonly PadButton[] buttons = Enum.GetValues<PadButton>();
    private static readonly (int, int)[] windows = [(1, 1), (0, 0), (64, 40), (320, 200), (7680, 4320), (3000, 200), (200, 3000), (1920, 1080), (1280, 720)];

    private readonly Random random = new(seed);

    public Story Story { get; } = new();

    /// <summary>
    /// Next leaves out its upper bound: a width of 1280 gives 0 to 1279, and a width of 0 gives 0.
    /// </summary>
    private Vector2 Anywhere => new(random.Next((int)runtime.Screen.Width), random.Next((int)runtime.Screen.Height));

    /// <summary>To be called before each frame.</summary>
    public void Move()
    {
        var input = runtime.Input;
        // Draws from 25 to 99 match no case, so about three of four calls do nothing and the game
        // gets time to react.
        switch (random.Next(100))
        {
            case < 9:
                TapControl();
                break;
            case < 11:
                Story.Add("tap");
                input.Tap(Anywhere, random.Next(3));
                break;
            case < 13:
                Press(random.Next(4));
                break;
            case 13:
                input.MoveTo(Anywhere, random.Next(4));
                break;
            case < 18:
                var key = keys[random.Next(keys.Length)];
                Story.Add($"key {key}");
                // Two of three draws press the key and the others release it, so keys can stay
                // down over many frames and overlap.
                input.Keys.Set(key, random.Next(3) > 0);
                break;
            case < 21:
                var button = buttons[random.Next(buttons.Length)];
                Story.Add($"pad {button}");
                input.Pad.Set(button, random.Next(2) == 0);
                break;
            case 21:
                // Each axis is drawn on its own from -1 up to 1; 0.75, for example, becomes 0.5.
                input.LeftStick = new Vector2((random.NextSingle() * 2) - 1, (random.NextSingle() * 2) - 1);
                break;
            case 22:
                input.TurnWheel(new Vector2(0, random.Next(-3, 4)));
                input.Type(random.Next(3) == 0 ? "<b>{0}\u202e../../x\n" : "a1");
                break;
            // The second draw makes this rare, about one call in 600; when it fails, nothing
            // happens.
            case 23 when random.Next(6) == 0:
                Story.Add("focus");
                runtime.Application.SetFocus(!runtime.Application.HasFocus);
                break;
            case 24 when random.Next(6) == 0:
                var (width, height) = windows[random.Next(windows.Length)];
                Story.Add($"window {width} x {height}");
                runtime.Screen.SetWindow(width, height);
                break;
        }
    }

    /// <summary>Releases all keys and restores the window, so that the game can be played normally again.</summary>
    public void LetGo()
    {
        foreach (var key in keys)
            runtime.Input.Keys.Set(key, false);
        foreach (var button in buttons)
            runtime.Input.Pad.Set(button, false);
        (runtime.Input.LeftStick, runtime.Input.RightStick) = (default, default);
        // Covers fingers 0 to 3, the range that Move draws for Press.
        for (var finger = 0; finger < 4; finger++)
            runtime.Input.Release(new Vector2(5, 5), finger);
        runtime.Application.SetFocus(true);
        runtime.Screen.SetWindow(1920, 1080);
    }

    private void TapControl()
    {
        var controls = runtime.Scenes.FindAll<Control>().FindAll(one => one.IsLive && one.Entity.Get<Element>() != null);
        if (controls.Count == 0)
            return;
        var control = controls[random.Next(controls.Count)];
        Story.Add($"{control.Entity.Parent?.Name}/{control.Entity.Name}");
        // One time in six the control gets four taps within the same call, otherwise a single one.
        for (var taps = random.Next(6) == 0 ? 4 : 1; taps > 0; taps--)
            runtime.Input.Tap(control.Entity.Get<Element>()!.ScreenBox.Center, random.Next(5) == 0 ? taps : 0);
    }

    private void Press(int finger)
    {
        if (random.Next(2) == 0)
            runtime.Input.Press(Anywhere, finger);
        else
            runtime.Input.Release(Anywhere, finger);
    }
}
