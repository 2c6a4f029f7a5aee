using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Engine.Sdl;

namespace Engine.Sound.Mixing;

/// <summary>
/// The computer's sound output, through the SDL library of MonoGame. SDL asks for samples on a thread of its own, so a long frame is not
/// heard, and nothing is allocated.
/// </summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const uint Audio = 0x10;
    private const int Stopped = 0;
    private const ushort FloatSamples = 0x8120;

    /// <summary>Stereo samples in one call: 23 ms. With half of it, a busy computer leaves gaps.</summary>
    public const ushort BufferLength = 1024;

    private readonly GCHandle mixer;
    private readonly string driver;
    private uint device;   // the number that SDL gave the open device; 0 while none is open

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

    /// <summary>Throws with the reason when this computer has no sound at all.</summary>
    /// <param name="source">mixes the samples</param>
    /// <param name="driver">SDL's name of a driver, such as "dummy", which plays nothing; null for the computer's own</param>
    public SoundDevice(Mixer source, string? driver = null)
    {
        if (!Connect(driver))
            throw new InvalidOperationException(Error());
        this.driver = Text(SDL_GetCurrentAudioDriver());
        mixer = GCHandle.Alloc(source);
    }

    public bool IsOpen => device != 0;

    /// <summary>How many sound devices, such as headphones, can be opened. Cheap to ask.</summary>
    public static int Count => SDL_GetNumAudioDevices(0);

    /// <summary>Opens a device. Returns the reason when that fails, and null otherwise.</summary>
    public string? Open()
    {
        var spec = new Spec
        {
            Rate = Recipes.SoundFormat.Rate,
            Format = FloatSamples,
            Channels = 2,
            Samples = BufferLength,
            Callback = &Fill,
            UserData = GCHandle.ToIntPtr(mixer),
        };
        // On Windows, opening without any device would wait eight seconds for one to wake up.
        if (OperatingSystem.IsWindows() && Count == 0)
            return "there is none";
        device = SDL_OpenAudioDevice(0, 0, &spec, null, 0);
        if (device == 0)
            return Error();
        SDL_PauseAudioDevice(device, 0);
        return null;
    }

    /// <summary>Closes the device and returns true when it was unplugged or switched off and the system has not moved the sound to another one.</summary>
    public bool CloseIfLost()
    {
        if (!IsOpen || SDL_GetAudioDeviceStatus(device) != Stopped)
            return false;
        Close();
        return true;
    }

    /// <summary>
    /// Connects again to the system's sound server, because one that was restarted answers only to a new connection. False while there is none;
    /// trying takes a millisecond. No other driver is tried: it could take the sound card away from the server that is about to come back.
    /// </summary>
    public bool Reconnect()
    {
        Disconnect();
        return Connect(driver);
    }

    public void Dispose()
    {
        Close();
        Disconnect();
        mixer.Free();
    }

    private static bool Connect(string? driver)
    {
        if (driver != null)
            SDL_SetHint("SDL_AUDIODRIVER", driver);
        return SDL_InitSubSystem(Audio) == 0;
    }

    private static void Disconnect() => SDL_QuitSubSystem(Audio);

    // Returns when SDL's last call for samples has ended.
    private void Close()
    {
        if (IsOpen)
            SDL_CloseAudioDevice(device);
        device = 0;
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
            samples.Clear();   // an exception that reaches SDL would end the process
            Log.Error("The sound mixer", error);
        }
    }

    private static string Error() => Text(SDL_GetError());

    private static string Text(IntPtr text) => Marshal.PtrToStringUTF8(text) ?? "";
}
