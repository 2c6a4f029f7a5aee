/*
 * Calls SDL directly, so that a test can plug in virtual game pads, open windows and push events
 * into SDL's queue; the static constructor tells .NET how to find the library before the first
 * call.
 */
using System.Runtime.InteropServices;
using Engine;

namespace Desktop.Tests;

/// <summary>Functions of SDL with which a test does what a player and his system do.</summary>
internal static unsafe partial class SdlSystem
{
    /// <summary>
    /// Sdl.Find resolves the name SDL2 for this assembly. .NET accepts one resolver per assembly,
    /// so setting a second one elsewhere would throw.
    /// </summary>
    static SdlSystem() => NativeLibrary.SetDllImportResolver(typeof(SdlSystem).Assembly, Sdl.Find);

    [LibraryImport("SDL2")]
    public static partial int SDL_IsTextInputActive();

    [LibraryImport("SDL2")]
    public static partial IntPtr SDL_GameControllerMappingForIndex(int index);

    [LibraryImport("SDL2")]
    public static partial int SDL_GetWindowID(IntPtr window);

    [LibraryImport("SDL2")]
    public static partial IntPtr SDL_CreateWindow(IntPtr title, int left, int top, int width, int height, uint flags);

    [LibraryImport("SDL2")]
    public static partial void SDL_DestroyWindow(IntPtr window);

    [LibraryImport("SDL2")]
    public static partial int SDL_JoystickAttachVirtual(int kind, int axes, int buttons, int hats);

    [LibraryImport("SDL2")]
    public static partial int SDL_JoystickDetachVirtual(int index);

    [LibraryImport("SDL2")]
    public static partial IntPtr SDL_JoystickOpen(int index);

    [LibraryImport("SDL2")]
    public static partial int SDL_JoystickSetVirtualButton(IntPtr pad, int button, byte value);

    /// <summary>
    /// SDL copies the event, so it may lie on the caller's stack.
    /// </summary>
    [LibraryImport("SDL2")]
    public static partial int SDL_PushEvent(SdlEvent* what);
}
