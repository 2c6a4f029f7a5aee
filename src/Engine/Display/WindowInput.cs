using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Input;
using static Engine.Sdl;

namespace Engine.Display;

/// <summary>
/// Passes the player's mouse, touches, keys and game pad on to the runtime. It listens to SDL's events, because reading the state once a
/// frame misses quick clicks, and because only the events tell the position of a key.
/// </summary>
internal sealed unsafe class WindowInput : IDisposable
{
    private const uint MouseOfFingers = uint.MaxValue;

    private readonly Runtime runtime;
    private readonly InputDevices devices;
    private readonly Screen screen;
    private readonly WindowPads pads;
    private readonly GCHandle self;
    private readonly List<(long Finger, int Pointer)> fingers = [];
    private Vector2 unitsPerPoint = Vector2.One;
    private bool isClicked;   // whether a mouse button was pressed since the last frame
    private bool isWriting = true;   // SDL starts with text input switched on

    public WindowInput(Runtime runtime)
    {
        (this.runtime, devices, screen) = (runtime, runtime.Input, runtime.Screen);
        pads = new WindowPads(devices);
        ReadKeyNames();
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Hear, GCHandle.ToIntPtr(self));
    }

    public bool IsMinimised { get; private set; }

    /// <summary>Called once a frame with the window's size in the units of the mouse, for input that has no events.</summary>
    public void Read(int windowWidth, int windowHeight, bool isInFront)
    {
        unitsPerPoint = new Vector2(screen.Width / Math.Max(1, windowWidth), screen.Height / Math.Max(1, windowHeight));
        pads.Read(isInFront);
        FollowWriting();
        if (isClicked && !isInFront)
            TakeKeyboard();
        isClicked = false;
    }

    public void Dispose()
    {
        SDL_DelEventWatch(&Hear, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(IntPtr userData, byte* data)
    {
        try
        {
            ((WindowInput)GCHandle.FromIntPtr(userData).Target!).Hear(data);
        }
        catch (Exception error)
        {
            Log.Error("Input", error);   // an exception must not leave through SDL: it would end the process
        }
        return 1;
    }

    // The numbers are offsets in SDL's event structures.
    private void Hear(byte* data)
    {
        switch (*(uint*)data)
        {
            case 0x200 when data[12] is 7 or 8 or 9:   // the event codes for a window that was minimised, maximised or restored
                IsMinimised = data[12] == 7;
                break;
            case 0x300 or 0x301 when data[13] == 0:   // a key went down or up; repetitions of a held key are ignored
                HearKey(*(int*)(data + 16), data[12] != 0, *(ushort*)(data + 24));
                break;
            case 0x303:
                devices.Type(Marshal.PtrToStringUTF8((IntPtr)(data + 12)) ?? "");
                break;
            case 0x304:
                ReadKeyNames();
                break;
            case 0x400 when *(uint*)(data + 12) != MouseOfFingers:
                devices.MoveTo(Place(*(int*)(data + 20), *(int*)(data + 24)));
                break;
            case 0x401 when data[16] == 1 && *(uint*)(data + 12) != MouseOfFingers:
                devices.Press(Place(*(int*)(data + 20), *(int*)(data + 24)));
                isClicked = true;
                break;
            case 0x402 when data[16] == 1 && *(uint*)(data + 12) != MouseOfFingers:
                devices.Release(Place(*(int*)(data + 20), *(int*)(data + 24)));
                break;
            case 0x401 or 0x402 when data[16] == 3:
                devices.MouseButtons.Set(MouseButton.Right, *(uint*)data == 0x401);
                break;
            case 0x403:
                devices.TurnWheel(new Vector2(*(float*)(data + 28), *(float*)(data + 32)));   // fractions are kept, because touch pads turn the wheel by less than a notch
                break;
            case 0x700 or 0x701 or 0x702:
                HearFinger(*(uint*)data, *(long*)(data + 16), new Vector2(*(float*)(data + 24), 1 - *(float*)(data + 28)));
                break;
        }
    }

    private Vector2 Place(int x, int y) => new Vector2(x, 0) * unitsPerPoint + new Vector2(0, screen.Height - (y * unitsPerPoint.Y));

    private void HearKey(int code, bool isDown, ushort modifiers)
    {
        const int Alt = 0x300;
        var key = KeyPlaces.Find(code);
        if (isDown && (key == Key.F11 || (key == Key.Enter && (modifiers & Alt) != 0)))
            screen.IsFullScreen = !screen.IsFullScreen;   // the window itself changes later, as it must not do so while SDL is handling its events
        else if (key != Key.None)
            devices.Keys.Set(key, isDown);
    }

    private void HearFinger(uint what, long finger, Vector2 place)
    {
        var index = fingers.FindIndex(known => known.Finger == finger);
        if (index < 0)
        {
            if (what != 0x700)
                return;
            var free = 1;
            while (fingers.Exists(known => known.Pointer == free))
                free++;
            index = fingers.Count;
            fingers.Add((finger, free));
        }
        var pointer = fingers[index].Pointer;
        place *= screen.Size;
        if (what == 0x700)
            devices.Press(place, pointer);
        else if (what == 0x702)
            devices.MoveTo(place, pointer);
        else
        {
            devices.Release(place, pointer);
            fingers.RemoveAt(index);
        }
    }

    private void ReadKeyNames()
    {
        Span<char> signs = stackalloc char[26];
        for (var i = 0; i < signs.Length; i++)
            signs[i] = (char)SDL_GetKeyFromScancode(KeyPlaces.FirstLetter + i);
        devices.KeyNames.Follow(signs);
    }

    // Without a window manager no window has the keyboard after another one has closed, and a click does not bring it back by itself.
    private static void TakeKeyboard() =>
        SDL_SetWindowInputFocus(SDL_GL_GetCurrentWindow());

    // Text input is switched on only while the player writes. Otherwise input methods for Chinese, Japanese and Korean would take the keys
    // that steer the hero.
    private void FollowWriting()
    {
        if (isWriting == runtime.Interface.IsWriting)
            return;
        isWriting = !isWriting;
        if (isWriting)
            SDL_StartTextInput();
        else
            SDL_StopTextInput();
    }
}
