/*
 * Finds the engine's key by its physical position, so a layout with other letters does not move
 * the controls. The static constructor fills one array of 256 places, from three consecutive runs
 * and a list of the rest. WindowInput calls Find for key events and ignores places that give
 * Key.None.
 */
using Engine.Input;
using Microsoft.Xna.Framework.Input;

namespace Engine.Display;

/// <summary>Translates the names that SDL and MonoGame have for keys and buttons into the engine's.</summary>
internal static class KeyPlaces
{
    /// <summary>
    /// Paired by the place of a button, not its letter, in keeping with the SDL hint that
    /// Window.Run sets.
    /// </summary>
    public static readonly (Buttons Button, PadButton Name)[] PadButtons =
    [
        (Buttons.A, PadButton.South),
        (Buttons.B, PadButton.East),
        (Buttons.X, PadButton.West),
        (Buttons.Y, PadButton.North),
        (Buttons.DPadUp, PadButton.Up),
        (Buttons.DPadDown, PadButton.Down),
        (Buttons.DPadLeft, PadButton.Left),
        (Buttons.DPadRight, PadButton.Right),
        (Buttons.LeftShoulder, PadButton.LeftShoulder),
        (Buttons.RightShoulder, PadButton.RightShoulder),
        (Buttons.LeftTrigger, PadButton.LeftTrigger),
        (Buttons.RightTrigger, PadButton.RightTrigger),
        (Buttons.LeftStick, PadButton.LeftStick),
        (Buttons.RightStick, PadButton.RightStick),
        (Buttons.Start, PadButton.Menu),
        (Buttons.Back, PadButton.View),
    ];

    /// <summary>SDL's number for <see cref="Key.A"/>, which those of the other letters follow.</summary>
    public const int FirstLetter = 4;

    /// <summary>
    /// Places outside the runs. Two may share a key: 224 and 228 both give Control, so left and
    /// right count as one.
    /// </summary>
    private static readonly (int Place, Key Key)[] others =
    [
        (39, Key.D0), (40, Key.Enter), (88, Key.Enter), (41, Key.Escape), (42, Key.Backspace), (43, Key.Tab), (44, Key.Space),
        (45, Key.Minus), (46, Key.Plus), (53, Key.Grave), (54, Key.Comma), (55, Key.Period), (56, Key.Slash),
        (74, Key.Home), (75, Key.PageUp), (76, Key.Delete), (77, Key.End), (78, Key.PageDown),
        (79, Key.Right), (80, Key.Left), (81, Key.Down), (82, Key.Up),
        (224, Key.Control), (225, Key.Shift), (226, Key.Alt), (228, Key.Control), (229, Key.Shift), (230, Key.Alt),
    ];

    // The index is SDL's number for the position of the key, the same as on USB keyboards.
    private static readonly Key[] keys = new Key[256];

    static KeyPlaces()
    {
        for (var letter = 0; letter < 26; letter++)
            keys[FirstLetter + letter] = Key.A + letter;
        // Starts at 1 because the key for 0 lies after 9: 1 is at place 30, 9 at 38, and 0 at 39
        // comes from the list.
        for (var digit = 1; digit <= 9; digit++)
            keys[29 + digit] = Key.D0 + digit;
        for (var number = 0; number < 12; number++)
            keys[58 + number] = Key.F1 + number;
        foreach (var (place, key) in others)
            keys[place] = key;
    }

    /// <summary>
    /// A number outside the table gives Key.None instead of an exception.
    /// </summary>
    public static Key Find(int place) => place is >= 0 and < 256 ? keys[place] : Key.None;
}
