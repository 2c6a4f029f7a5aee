using System.Numerics;
using Engine.Sound.Mixing;
using Engine.Sound.Rendering;

namespace Engine.Sound;

/// <summary>All sound of the game. Without a device, as in tests, clips play silently while the clock moves.</summary>
public sealed class SoundSystem : IDisposable
{
    private const double LookSec = 2;

    private readonly Mixer mixer = new();
    private readonly SoundLibrary library;
    private readonly Clock clock;
    private SoundDevice? device;
    private bool isSilenceTold;
    private double nextLook;
    private int refusing;   // how many devices there were when none could be opened; the next try waits until that changes
    private bool isCutOff;   // a device was lost, and perhaps the connection to the system's sound server with it
    private double passed;   // without a sound device: how many samples the clock is ahead of the mixer
    private float[] buffer = [];

    internal SoundSystem(string folder, string? cacheFolder, Background background, Clock clock, RandomSource random)
    {
        library = new SoundLibrary(folder, background, new SoundCache(cacheFolder));
        this.clock = clock;
        Random = random;
        if (background.HasThreads)
            background.Run(library.Practise).Forget();
    }

    public SoundBus Master { get; } = new("Master");

    /// <summary>The position from which the world is heard; placed sources get softer with their distance to it.</summary>
    public Vector2 Listener { get; set; }

    /// <summary>Chooses between the versions of a sound. Separate from the game's random numbers, so that sounds don't influence how the game goes.</summary>
    public RandomSource Random { get; }

    /// <summary>The most voices that play the same clip; a further one ends the oldest.</summary>
    public int MostVoicesOfClip { get; set; } = 8;

    /// <summary>The only bus that plays; all other sounds are paused meanwhile. Null for all.</summary>
    public SoundBus? Solo
    {
        get => mixer.Solo;
        set => mixer.Solo = value;
    }

    public int VoiceCount => mixer.VoiceCount;

    /// <summary>Finds an effect by its name, or a tune as "music/name". A clip that cannot be read is reported once and stays silent.</summary>
    public SoundClip Find(string name) => library.Find(name);

    /// <summary>Renders a tune in the background, so that it starts at once when it is played.</summary>
    public void Prepare(string name)
    {
        if (IsHeard)
            library.Prepare(Find(name)).Forget();
    }

    /// <summary>Plays a clip once or, if it loops, until it is stopped.</summary>
    public SoundPlay Play(string name, SoundBus? bus = null, float volume = 1) =>
        Play(Find(name), bus ?? Master, volume, volume);

    internal SoundPlay Play(SoundClip clip, SoundBus bus, float left, float right, bool isPlaced = false, int position = 0)
    {
        if (IsHeard)
            library.Prepare(clip).Forget();
        return new SoundPlay(mixer, mixer.Play(clip, clip.ChooseTake(clock.RealTime, Random), bus, left, right, MostVoicesOfClip, isPlaced, position));
    }

    /// <summary>Opens the computer's sound output. Without a device the game is silent until there is one.</summary>
    /// <param name="driver">the name of one of SDL's drivers, for tests; null for the computer's own</param>
    public void OpenDevice(string? driver = null)
    {
        if (device != null)
            return;
        try
        {
            device = new SoundDevice(mixer, driver);
            Open(device);
        }
        catch (Exception error) when (error is InvalidOperationException or DllNotFoundException or EntryPointNotFoundException)
        {
            TellSilence(error.Message);
        }
    }

    public void Dispose()
    {
        device?.Dispose();
        device = null;
    }

    /// <summary>Lets a tool hear what a device would play, in step with the game's clock; null ends that.</summary>
    internal void SetEar(IEar? ear)
    {
        mixer.Ear = ear;
        buffer = new float[2 * SoundDevice.BufferLength];
        if (ear == null)
            return;
        foreach (var clip in mixer.Clips)
            library.Prepare(clip).Forget();
    }

    internal void Advance(double seconds)
    {
        Master.Advance((float)seconds);
        LookForDevice();
        if (device is { IsOpen: true })
            return;
        passed += seconds * Recipes.SoundFormat.Rate;
        if (mixer.Ear == null)
        {
            mixer.Skip((int)passed);
            passed -= (int)passed;
            return;
        }
        for (; passed >= SoundDevice.BufferLength; passed -= SoundDevice.BufferLength)
        {
            mixer.Fill(buffer);
            mixer.Ear.Take(buffer);
        }
    }

    private bool IsHeard => device is { IsOpen: true } || mixer.Ear != null;

    // Opens a device when one appears, such as headphones that are switched on again, or a sound server that was started anew.
    private void LookForDevice()
    {
        if (device == null || clock.RealTime < nextLook)
            return;
        nextLook = clock.RealTime + LookSec;
        isCutOff |= device.CloseIfLost();
        if (device.IsOpen)
            return;
        isCutOff = isCutOff && !device.Reconnect();
        var count = SoundDevice.Count;
        if (count > 0 && count != refusing)
            Open(device);
        refusing = device.IsOpen ? 0 : count;
    }

    private void Open(SoundDevice found)
    {
        SoundClip[] playing = [.. mixer.Clips];   // copied now, because the sound thread may change them once the device is open
        if (found.Open() is { } reason)
        {
            TellSilence(reason);
            return;
        }
        isSilenceTold = false;
        library.PrepareEffects().Forget();
        foreach (var clip in playing)
            library.Prepare(clip).Forget();
    }

    private void TellSilence(string reason)
    {
        if (!isSilenceTold)
            Log.Warning($"No sound device, the game plays silently: {reason}");
        isSilenceTold = true;
    }
}
