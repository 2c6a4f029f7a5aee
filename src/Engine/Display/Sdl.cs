/*
 * Loads SDL once, under the file name it has on each system, and calls its functions through
 * pointers looked up by name.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Engine.Display;

/// <summary>The SDL that MonoGame brings, for what MonoGame does not pass on.</summary>
internal static class Sdl
{
    private static readonly IntPtr library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0",
        typeof(Sdl).Assembly, null);

    public static IntPtr Function(string name) => NativeLibrary.GetExport(library, name);

    public static unsafe void SetClipboard(string text)
    {
        // C needs the zero at the end, and the array must stay pinned during the call.
        fixed (byte* bytes = Encoding.UTF8.GetBytes(text + '\0'))
            ((delegate* unmanaged[Cdecl]<byte*, int>)Function("SDL_SetClipboardText"))(bytes);
    }
}
