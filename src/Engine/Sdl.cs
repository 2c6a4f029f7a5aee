using System.Drawing;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The SDL library that comes with MonoGame, for functions that MonoGame does not offer. They have the names and parameters that SDL gives them.</summary>
internal static unsafe partial class Sdl
{
    private const string Library = "SDL2";

    [StructLayout(LayoutKind.Sequential)]
    public struct DisplayMode
    {
        public uint Format;
        public int Width, Height, RefreshRate;
        public IntPtr DriverData;
    }

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Find);

    [LibraryImport(Library)]
    public static partial IntPtr SDL_GetError();

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SDL_SetHint(string name, string value);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SDL_SetClipboardText(string text);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SDL_ShowSimpleMessageBox(uint flags, string title, string message, IntPtr window);

    [LibraryImport(Library)]
    public static partial IntPtr SDL_GetCurrentVideoDriver();

    [LibraryImport(Library)]
    public static partial IntPtr SDL_GL_GetCurrentWindow();

    /// <summary>Finds a function of OpenGL, once a window is open.</summary>
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    public static partial IntPtr SDL_GL_GetProcAddress(string name);

    [LibraryImport(Library)]
    public static partial int SDL_GetNumVideoDisplays();

    [LibraryImport(Library)]
    public static partial int SDL_GetDisplayBounds(int display, out Rectangle bounds);

    [LibraryImport(Library)]
    public static partial int SDL_GetDisplayUsableBounds(int display, out Rectangle bounds);

    [LibraryImport(Library)]
    public static partial int SDL_GetCurrentDisplayMode(int display, out DisplayMode mode);

    [LibraryImport(Library)]
    public static partial int SDL_GetWindowDisplayIndex(IntPtr window);

    [LibraryImport(Library)]
    public static partial uint SDL_GetWindowFlags(IntPtr window);

    [LibraryImport(Library)]
    public static partial int SDL_SetWindowFullscreen(IntPtr window, uint flags);

    [LibraryImport(Library)]
    public static partial void SDL_MaximizeWindow(IntPtr window);

    [LibraryImport(Library)]
    public static partial void SDL_GetWindowPosition(IntPtr window, out int left, out int top);

    [LibraryImport(Library)]
    public static partial void SDL_SetWindowPosition(IntPtr window, int left, int top);

    [LibraryImport(Library)]
    public static partial void SDL_GetWindowSize(IntPtr window, out int width, out int height);

    [LibraryImport(Library)]
    public static partial void SDL_SetWindowSize(IntPtr window, int width, int height);

    [LibraryImport(Library)]
    public static partial void SDL_SetWindowMinimumSize(IntPtr window, int width, int height);

    [LibraryImport(Library)]
    public static partial int SDL_GetWindowBordersSize(IntPtr window, out int top, out int left, out int bottom, out int right);

    [LibraryImport(Library)]
    public static partial int SDL_SetWindowInputFocus(IntPtr window);

    [LibraryImport(Library)]
    public static partial void SDL_SetWindowIcon(IntPtr window, IntPtr surface);

    [LibraryImport(Library)]
    public static partial IntPtr SDL_CreateRGBSurfaceFrom(byte* pixels, int width, int height, int depth, int pitch, uint red, uint green, uint blue, uint alpha);

    [LibraryImport(Library)]
    public static partial void SDL_FreeSurface(IntPtr surface);

    [LibraryImport(Library)]
    public static partial void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<IntPtr, SdlEvent*, int> watch, IntPtr userData);

    [LibraryImport(Library)]
    public static partial void SDL_DelEventWatch(delegate* unmanaged[Cdecl]<IntPtr, SdlEvent*, int> watch, IntPtr userData);

    [LibraryImport(Library)]
    public static partial int SDL_GetKeyFromScancode(int code);

    [LibraryImport(Library)]
    public static partial void SDL_StartTextInput();

    [LibraryImport(Library)]
    public static partial void SDL_StopTextInput();

    [LibraryImport(Library)]
    public static partial int SDL_InitSubSystem(uint flags);

    [LibraryImport(Library)]
    public static partial void SDL_QuitSubSystem(uint flags);

    [LibraryImport(Library)]
    public static partial IntPtr SDL_GetCurrentAudioDriver();

    [LibraryImport(Library)]
    public static partial int SDL_GetNumAudioDevices(int isCapture);

    [LibraryImport(Library)]
    public static partial uint SDL_OpenAudioDevice(IntPtr name, int isCapture, void* wanted, void* obtained, int allowedChanges);

    [LibraryImport(Library)]
    public static partial void SDL_PauseAudioDevice(uint device, int isPaused);

    [LibraryImport(Library)]
    public static partial int SDL_GetAudioDeviceStatus(uint device);

    [LibraryImport(Library)]
    public static partial void SDL_CloseAudioDevice(uint device);

    /// <summary>Whether SDL draws into memory although nobody has asked for that, because it has found no display.</summary>
    public static bool IsUnseen() =>
        Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") == null && Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver()) == "offscreen";

    /// <summary>Finds the file of the library, whose name differs from system to system.</summary>
    internal static IntPtr Find(string name, Assembly assembly, DllImportSearchPath? path) => name == Library
        ? NativeLibrary.Load(OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", typeof(Sdl).Assembly, path)
        : 0;
}
