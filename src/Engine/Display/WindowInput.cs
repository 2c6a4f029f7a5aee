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
    private const uint MouseOfFingers = uint.MaxValue;   // SDL also reports each touch as a mouse with this number
    private const int LeftButton = 1;
    private const int RightButton = 3;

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
    private static int Hear(IntPtr userData, SdlEvent* what)
    {
        try
        {
            ((WindowInput)GCHandle.FromIntPtr(userData).Target!).Hear(what);
        }
        catch (Exception error)
        {
            Log.Error("Input", error);   // an exception must not leave through SDL: it would end the process
        }
        return 1;
    }

    private void Hear(SdlEvent* what)
    {
        switch (what->Kind)
        {
            case SdlEventKind.Window when what->WindowChange is SdlWindowChange.Minimised or SdlWindowChange.Maximised or SdlWindowChange.Restored:
                IsMinimised = what->WindowChange == SdlWindowChange.Minimised;
                break;
            case SdlEventKind.KeyDown or SdlEventKind.KeyUp when what->IsRepeated == 0:
                HearKey(what->Key, what->Kind == SdlEventKind.KeyDown, what->Modifiers);
                break;
            case SdlEventKind.Text:
                devices.Type(Marshal.PtrToStringUTF8((IntPtr)(&what->Text)) ?? "");
                break;
            case SdlEventKind.KeyboardLayout:
                ReadKeyNames();
                break;
            case SdlEventKind.MouseMoved when what->Mouse != MouseOfFingers:
                devices.MoveTo(Place(what->X, what->Y));
                break;
            case SdlEventKind.MouseDown when what->Button == LeftButton && what->Mouse != MouseOfFingers:
                devices.Press(Place(what->X, what->Y));
                isClicked = true;
                break;
            case SdlEventKind.MouseUp when what->Button == LeftButton && what->Mouse != MouseOfFingers:
                devices.Release(Place(what->X, what->Y));
                break;
            case SdlEventKind.MouseDown or SdlEventKind.MouseUp when what->Button == RightButton:
                devices.MouseButtons.Set(MouseButton.Right, what->Kind == SdlEventKind.MouseDown);
                break;
            case SdlEventKind.Wheel:
                devices.TurnWheel(new Vector2(what->WheelX, what->WheelY));
                break;
            case SdlEventKind.FingerDown or SdlEventKind.FingerUp or SdlEventKind.FingerMoved:
                HearFinger(what->Kind, what->Finger, new Vector2(what->FingerX, 1 - what->FingerY) * screen.Size);
                break;
        }
    }

    private Vector2 Place(int x, int y) => new(x * unitsPerPoint.X, screen.Height - (y * unitsPerPoint.Y));

    private void HearKey(int code, bool isDown, ushort modifiers)
    {
        const int Alt = 0x300;
        var key = KeyPlaces.Find(code);
        if (isDown && (key == Key.F11 || (key == Key.Enter && (modifiers & Alt) != 0)))
            screen.IsFullScreen = !screen.IsFullScreen;   // the window itself changes later, as it must not do so while SDL is handling its events
        else if (key != Key.None)
            devices.Keys.Set(key, isDown);
    }

    private void HearFinger(SdlEventKind kind, long finger, Vector2 place)
    {
        var index = fingers.FindIndex(known => known.Finger == finger);
        if (index < 0)
        {
            if (kind != SdlEventKind.FingerDown)
                return;
            var free = 1;
            while (fingers.Exists(known => known.Pointer == free))
                free++;
            index = fingers.Count;
            fingers.Add((finger, free));
        }
        var pointer = fingers[index].Pointer;
        if (kind == SdlEventKind.FingerDown)
            devices.Press(place, pointer);
        else if (kind == SdlEventKind.FingerMoved)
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
