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
    private string? silence;   // why nothing is heard
    private double nextLook;
    private int refusing;   // so many devices are there, and none can be opened
    private double passed;   // samples a side that the clock has asked for
    private float[] buffer = [];

    internal SoundSystem(string folder, string? cacheFolder, Background background, Clock clock, RandomSource random)
    {
        library = new SoundLibrary(folder, background, new SoundCache(cacheFolder));
        this.clock = clock;
        Random = random;
        if (background.HasThreads)
            background.Run(library.Practise).Forget();
    }

    /// <summary>The bus above all others.</summary>
    public SoundBus Master { get; } = new("Master");

    /// <summary>Where the ear is; sources that are placed in the world fade with the distance to it.</summary>
    public Vector2 Listener { get; set; }

    /// <summary>Chooses among sounds that are equally good. The game has another one, so that it goes the same way whatever is heard.</summary>
    public RandomSource Random { get; }

    /// <summary>So many voices of one clip sound together; one more cuts the oldest off.</summary>
    public int MostVoicesOfClip { get; set; } = 8;

    /// <summary>While set, all sounds but those of this bus stand still where they are.</summary>
    public SoundBus? Solo
    {
        get => mixer.Solo;
        set => mixer.Solo = value;
    }

    public int VoiceCount => mixer.VoiceCount;

    /// <summary>An effect by its name, a tune as "music/name". One that cannot be read is reported once and stays silent.</summary>
    public SoundClip Find(string name) => library.Find(name);

    /// <summary>Renders a tune in the background, so that it starts at once when it is played.</summary>
    public void Prepare(string name)
    {
        if (IsHeard)
            library.Prepare(Find(name)).Forget();
    }

    /// <summary>Plays a clip once, or until it is stopped when it loops.</summary>
    public SoundPlay Play(string name, SoundBus? bus = null, float volume = 1) =>
        Play(Find(name), bus ?? Master, volume, volume);

    internal SoundPlay Play(SoundClip clip, SoundBus bus, float left, float right, bool isPlaced = false, int position = 0)
    {
        if (IsHeard)
            library.Prepare(clip).Forget();
        return new SoundPlay(mixer, mixer.Play(clip, clip.ChooseTake(clock.RealTime, Random), bus, left, right, MostVoicesOfClip, isPlaced, position));
    }

    /// <summary>Makes sound heard. Without a device the game goes on silently until there is one.</summary>
    /// <param name="driver">the name of a driver of SDL, for tests; none: the computer's own</param>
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

    /// <summary>From now on a tool hears what a device would play, in step with the clock. None: nobody listens again.</summary>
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

    // Headphones are switched off, and on again.
    private void LookForDevice()
    {
        if (device == null || clock.RealTime < nextLook)
            return;
        nextLook = clock.RealTime + LookSec;
        device.CloseIfLost();
        var count = SoundDevice.Count;
        if (!device.IsOpen && count > 0 && count != refusing)
            Open(device);
        refusing = device.IsOpen ? 0 : count;
    }

    private void Open(SoundDevice found)
    {
        SoundClip[] playing = [.. mixer.Clips];   // as long as no other thread mixes
        if (found.Open() is { } reason)
        {
            TellSilence(reason);
            return;
        }
        library.PrepareEffects().Forget();
        foreach (var clip in playing)
            library.Prepare(clip).Forget();
    }

    private void TellSilence(string reason)
    {
        if (reason != silence)
            Log.Warning($"No sound device, the game plays silently: {silence = reason}");
    }
}
