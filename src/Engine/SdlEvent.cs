using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The kinds of events that the game hears, with SDL's numbers.</summary>
internal enum SdlEventKind
{
    Window = 0x200,
    KeyDown = 0x300,
    KeyUp = 0x301,
    Text = 0x303,
    KeyboardLayout = 0x304,
    MouseMoved = 0x400,
    MouseDown = 0x401,
    MouseUp = 0x402,
    Wheel = 0x403,
    FingerDown = 0x700,
    FingerUp = 0x701,
    FingerMoved = 0x702,
}

/// <summary>What has happened to a window, with SDL's numbers.</summary>
internal enum SdlWindowChange : byte
{
    Minimised = 7,
    Maximised = 8,
    Restored = 9,
    FocusGained = 12,
    FocusLost = 13,
}

/// <summary>An event as SDL has it in memory. Its kind tells which of the fields it has.</summary>
[StructLayout(LayoutKind.Explicit, Size = 64)]
internal struct SdlEvent
{
    [FieldOffset(0)] public SdlEventKind Kind;
    [FieldOffset(8)] public int Window;
    [FieldOffset(12)] public SdlWindowChange WindowChange;

    [FieldOffset(13)] public byte IsRepeated;   // 1 while a key is held
    [FieldOffset(16)] public int Key;           // its position on the keyboard
    [FieldOffset(24)] public ushort Modifiers;
    [FieldOffset(12)] public byte Text;         // the first byte of a text in UTF-8

    [FieldOffset(12)] public uint Mouse;
    [FieldOffset(16)] public byte Button;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;
    [FieldOffset(28)] public float WheelX;      // fractions too, because touch pads turn the wheel by less than a notch
    [FieldOffset(32)] public float WheelY;

    [FieldOffset(16)] public long Finger;
    [FieldOffset(24)] public float FingerX;     // from 0 to 1, like the other
    [FieldOffset(28)] public float FingerY;
}
