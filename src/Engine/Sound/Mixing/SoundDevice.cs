using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Display;

namespace Engine.Sound.Mixing;

/// <summary>
/// The computer's sound output, through the SDL that MonoGame brings. SDL calls for samples on a thread of its own, so a
/// long frame is not heard, and nothing is allocated.
/// </summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const uint Audio = 0x10;
    private const ushort FloatSamples = 0x8120;

    /// <summary>Samples a side in one call: 12 ms.</summary>
    public const ushort BufferLength = 512;

    private readonly GCHandle mixer;
    private readonly uint device;

    [StructLayout(LayoutKind.Sequential)]
    private struct Spec
    {
        public int Rate;
        public ushort Format;
        public byte Channels, Silence;
        public ushort Samples, Padding;
        public uint Size;
        public delegate* unmanaged[Cdecl]<IntPtr, float*, int, void> Callback;
        public IntPtr UserData;
    }

    /// <summary>Throws with the reason when there is no device.</summary>
    /// <param name="source">whom it asks for samples</param>
    /// <param name="driver">SDL's name of a driver, such as "dummy", which takes samples and plays nothing; none: the computer's own</param>
    public SoundDevice(Mixer source, string? driver = null)
    {
        if (driver != null)
            SetHint("SDL_AUDIODRIVER", driver);
        if (((delegate* unmanaged[Cdecl]<uint, int>)Function("SDL_InitSubSystem"))(Audio) != 0)
            throw new InvalidOperationException(Error());
        mixer = GCHandle.Alloc(source);
        var spec = new Spec
        {
            Rate = Recipes.SoundFormat.Rate,
            Format = FloatSamples,
            Channels = 2,
            Samples = BufferLength,
            Callback = &Fill,
            UserData = GCHandle.ToIntPtr(mixer),
        };
        var open = (delegate* unmanaged[Cdecl]<IntPtr, int, Spec*, Spec*, int, uint>)Function("SDL_OpenAudioDevice");
        // On Windows SDL waits eight seconds for a first device, which may be waking up.
        var isMissing = OperatingSystem.IsWindows() && ((delegate* unmanaged[Cdecl]<int, int>)Function("SDL_GetNumAudioDevices"))(0) == 0;
        device = isMissing ? 0 : open(0, 0, &spec, null, 0);
        if (device == 0)
        {
            var reason = isMissing ? "there is none" : Error();
            Quit();
            throw new InvalidOperationException(reason);
        }
        ((delegate* unmanaged[Cdecl]<uint, int, void>)Function("SDL_PauseAudioDevice"))(device, 0);
    }

    /// <summary>Returns when the last call for samples has ended.</summary>
    public void Dispose()
    {
        ((delegate* unmanaged[Cdecl]<uint, void>)Function("SDL_CloseAudioDevice"))(device);
        Quit();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(IntPtr userData, float* buffer, int bytes)
    {
        var samples = new Span<float>(buffer, bytes / sizeof(float));
        try
        {
            ((Mixer)GCHandle.FromIntPtr(userData).Target!).Fill(samples);
        }
        catch (Exception error)
        {
            samples.Clear();   // an exception must not leave through SDL: it would end the process
            Log.Error("The sound mixer", error);
        }
    }

    private void Quit()
    {
        ((delegate* unmanaged[Cdecl]<uint, void>)Function("SDL_QuitSubSystem"))(Audio);
        mixer.Free();
    }

    private static IntPtr Function(string name) => Sdl.Function(name);

    private static void SetHint(string name, string value)
    {
        var (nameText, valueText) = (Marshal.StringToCoTaskMemUTF8(name), Marshal.StringToCoTaskMemUTF8(value));
        ((delegate* unmanaged[Cdecl]<IntPtr, IntPtr, int>)Function("SDL_SetHint"))(nameText, valueText);
        Marshal.FreeCoTaskMem(nameText);
        Marshal.FreeCoTaskMem(valueText);
    }

    private static string Error() => Marshal.PtrToStringUTF8(((delegate* unmanaged[Cdecl]<IntPtr>)Function("SDL_GetError"))()) ?? "";
}
