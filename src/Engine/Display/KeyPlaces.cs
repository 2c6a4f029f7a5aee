using Engine.Input;
using Microsoft.Xna.Framework.Input;

namespace Engine.Display;

/// <summary>Translates the names that SDL and MonoGame have for keys and buttons into the engine's.</summary>
internal static class KeyPlaces
{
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

    // The index is SDL's number for the position of the key, the same as on USB keyboards.
    private static readonly Key[] keys = new Key[256];

    static KeyPlaces()
    {
        for (var letter = 0; letter < 26; letter++)
            keys[FirstLetter + letter] = Key.A + letter;
        for (var digit = 1; digit <= 9; digit++)
            keys[29 + digit] = Key.D0 + digit;
        for (var number = 0; number < 12; number++)
            keys[58 + number] = Key.F1 + number;
        keys[39] = Key.D0;
        (keys[40], keys[88], keys[41], keys[42], keys[43], keys[44]) = (Key.Enter, Key.Enter, Key.Escape, Key.Backspace, Key.Tab, Key.Space);
        (keys[45], keys[46], keys[53], keys[54], keys[55], keys[56]) = (Key.Minus, Key.Plus, Key.Grave, Key.Comma, Key.Period, Key.Slash);
        (keys[74], keys[75], keys[76], keys[77], keys[78]) = (Key.Home, Key.PageUp, Key.Delete, Key.End, Key.PageDown);
        (keys[79], keys[80], keys[81], keys[82]) = (Key.Right, Key.Left, Key.Down, Key.Up);
        (keys[224], keys[225], keys[226]) = (Key.Control, Key.Shift, Key.Alt);
        (keys[228], keys[229], keys[230]) = (Key.Control, Key.Shift, Key.Alt);
    }

    public static Key Find(int place) => place is >= 0 and < 256 ? keys[place] : Key.None;
}
