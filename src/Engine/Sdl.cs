using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>The SDL library that comes with MonoGame, for functions that MonoGame does not offer.</summary>
internal static class Sdl
{
    private static readonly IntPtr library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0",
        typeof(Sdl).Assembly, null);

    public static IntPtr Function(string name) => NativeLibrary.GetExport(library, name);

    /// <summary>A function of OpenGL, which there is once a window is open.</summary>
    public static unsafe IntPtr GraphicsFunction(string name)
    {
        fixed (byte* bytes = Encoding.UTF8.GetBytes(name + '\0'))
            return ((delegate* unmanaged[Cdecl]<byte*, IntPtr>)Function("SDL_GL_GetProcAddress"))(bytes);
    }

    public static unsafe void SetHint(string name, string value)
    {
        fixed (byte* key = Encoding.UTF8.GetBytes(name + '\0'), bytes = Encoding.UTF8.GetBytes(value + '\0'))
            ((delegate* unmanaged[Cdecl]<byte*, byte*, int>)Function("SDL_SetHint"))(key, bytes);
    }

    /// <summary>Whether SDL draws into memory although nobody has asked for that, because it has found no display.</summary>
    public static unsafe bool IsUnseen() => Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") == null
        && Marshal.PtrToStringUTF8(((delegate* unmanaged[Cdecl]<IntPtr>)Function("SDL_GetCurrentVideoDriver"))()) == "offscreen";

    public static unsafe void SetClipboard(string text)
    {
        fixed (byte* bytes = Encoding.UTF8.GetBytes(text + '\0'))
            ((delegate* unmanaged[Cdecl]<byte*, int>)Function("SDL_SetClipboardText"))(bytes);
    }

    public static unsafe void ShowMessage(string title, string text)
    {
        const uint AsError = 0x10;
        fixed (byte* heading = Encoding.UTF8.GetBytes(title + '\0'), bytes = Encoding.UTF8.GetBytes(text + '\0'))
            ((delegate* unmanaged[Cdecl]<uint, byte*, byte*, IntPtr, int>)Function("SDL_ShowSimpleMessageBox"))(AsError, heading, bytes, 0);
    }
}
