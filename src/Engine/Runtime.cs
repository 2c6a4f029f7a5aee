using System.Diagnostics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Input;
using Engine.Navigation;
using Engine.Physics;
using Engine.Reminders;
using Engine.Sound;
using Engine.Storage;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Layouts;

namespace Engine;

/// <summary>What the program decides before the engine starts.</summary>
public sealed record RuntimeOptions
{
    /// <summary>The folder with texts, layouts, sprites, rooms and sounds.</summary>
    public string ContentFolder { get; init; } = FindContent();

    public string Version { get; init; } = "1.0.0";

    /// <summary>True in a window. Without one all work stays on the main thread, and time moves only when the caller says so.</summary>
    public bool IsWindowed { get; init; }

    /// <summary>
    /// Whether texts are drawn and measured with this machine's fonts, as in a window. Without fonts every character has the same width, so
    /// that tests measure the same on every machine.
    /// </summary>
    public bool HasFonts { get; init; }

    public int? RandomSeed { get; init; }

    /// <summary>The date and time at which a game without a window starts.</summary>
    public DateTime? UtcStart { get; init; }

    /// <summary>True in builds for testers, which have panels that players never see.</summary>
    public bool IsForTesters { get; init; } =
#if DEV_BUILD
        true;
#else
        false;
#endif

    // Looks for the content beside the program, and then in the repository in which it was built.
    private static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "sprites")))
                return Path.Combine(folder.FullName, "content");
        }
        return Path.Combine(AppContext.BaseDirectory, "content");
    }

    /// <summary>The folder for files that only save time at the next start and may be lost; null to keep them in the data folder.</summary>
    public string? CacheFolder { get; init; }

    /// <summary>The name by which the game may remind the player on the desktop while it is closed; null when it may not.</summary>
    public string? RemindsAs { get; init; }

    /// <summary>The folder with this player's files; null to store nothing beyond the life of the runtime.</summary>
    public DataFolder? DataFolder { get; init; }

    /// <summary>The player's data folder, when another running game has it open. This game only reads the language from there, and stores nothing.</summary>
    public DataFolder? Host { get; init; }
}

/// <summary>
/// The running engine with its clock, its world and its frame loop. The program calls <see cref="RunFrame"/>. A window adds real input and
/// sound, but the engine also runs without one.
/// </summary>
public sealed class Runtime : IDisposable
{
    private const double LeastRealSec = 10;   // without a window, hours of the game pass while a network answers

    private static Runtime? current;

    private readonly SynchronizationContext? contextBefore = SynchronizationContext.Current;
    private double stepTimeLeft;
    private double rhythm = Clock.StepTime;   // the average length of frames that are about as long as a physics step

    public Runtime(RuntimeOptions? options = null)
    {
        Options = options ?? new RuntimeOptions();
        SpareTime = new SpareTime(isWatched: Options.IsWindowed);
        Routines = new Routines(SpareTime);
        Background = new Background(Options.IsWindowed);
        Settings = Options.DataFolder is { } folder ? new Settings(folder.Own, Log.Error, Background) : new Settings(Options.Host?.Own);
        current = this;
        SynchronizationContext.SetSynchronizationContext(Routines);
        Reminders = new ReminderList(Options, Background);
        Clock = Options.IsWindowed ? new Clock(() => DateTime.UtcNow) : new Clock(utcStart: Options.UtcStart);
        Random = new RandomSource(Options.RandomSeed);
        Assets = new Assets(Options.ContentFolder);
        Physics = new PhysicsWorld();
        Scenes = new Scenes(Assets);
        var cache = Options.CacheFolder ?? Options.DataFolder?.Cache;
        Sprites = new Sprites(Options.ContentFolder, cache, Background);
        Fonts = new Fonts(Options.IsWindowed || Options.HasFonts ? Path.Combine(Options.ContentFolder, "fonts") : null);
        Sound = new SoundSystem(Path.Combine(Options.ContentFolder, "sounds"), cache, Background, Clock, new RandomSource(Options.RandomSeed));
        Interface = new UserInterface(Input);
        Screen.Resized += Interface.FitScreen;
        Layouts = new LayoutLibrary(Options.ContentFolder, Background);
        Painter = new Painter(Background, Screen, Times, SpareTime) { DrawInterface = Interface.Draw };
    }

    /// <summary>The running engine. There is only one at a time, and only the main thread may use it.</summary>
    public static Runtime Current => current ?? throw new InvalidOperationException("The engine is not running");

    public RuntimeOptions Options { get; }

    public Clock Clock { get; }

    public Routines Routines { get; }

    public Background Background { get; }

    public RandomSource Random { get; set; }

    public Assets Assets { get; }

    public Scenes Scenes { get; }

    public Sprites Sprites { get; }

    public Stirring Stirring { get; } = new();

    public Fonts Fonts { get; }

    public PhysicsWorld Physics { get; }

    public Painter Painter { get; }

    public NavigationWorld Navigation { get; } = new();

    public Screen Screen { get; } = new();

    public Application Application { get; } = new();

    public InputDevices Input { get; } = new();

    public UserInterface Interface { get; }

    public LayoutLibrary Layouts { get; }

    public Settings Settings { get; }

    /// <summary>Identifies this installation, also after restarts.</summary>
    public string DeviceId => Options.DataFolder?.DeviceId ?? "headless";

    public ReminderList Reminders { get; }

    public TweenPlayer Tweens { get; } = new();

    public FrameTimes Times { get; } = new();

    /// <summary>What has the player's attention instead of the game, such as an advertisement; null while the game runs.</summary>
    public IInterlude? Interlude
    {
        get;
        set
        {
            field = value;
            Sound.Solo = value?.Sounds;
        }
    }

    internal AnimatorList Animators { get; } = new();

    public SoundSystem Sound { get; }

    internal Hooks Hooks { get; } = new();

    internal SpareTime SpareTime { get; }

    /// <summary>Runs one frame. The game relies on the order below.</summary>
    public void RunFrame(double realSeconds)
    {
        Times.Begin();
        SpareTime.BeginFrame();
        if (Interlude != null)
        {
            RunInterlude(realSeconds);
            return;
        }
        Clock.Advance(realSeconds);
        Sound.Advance(realSeconds);
        Input.BeginFrame();
        Interface.RunInput((float)realSeconds);
        Times.Mark(FramePart.Input);
        Hooks.RunStarts();
        Times.Mark(FramePart.Components);
        RunPhysics();
        Times.Mark(FramePart.Physics);
        Routines.Run(FramePhase.Update);
        Times.Mark(FramePart.Routines);
        Hooks.RunStarts();
        Hooks.RunFrames();
        Times.Mark(FramePart.Components);
        Tweens.Play(Clock);
        Animators.Play();
        Times.Mark(FramePart.Animation);
        Hooks.RunAfterFrames();
        Times.Mark(FramePart.Components);
        Routines.Run(FramePhase.EndOfFrame);
        Times.Mark(FramePart.Routines);
        Interface.Arrange((float)realSeconds);
        Settings.Tick();
        Times.Mark(FramePart.Layout);
    }

    /// <summary>Runs frames of a sixtieth of a second for so many seconds of real time.</summary>
    public void Step(double seconds)
    {
        for (var frames = (int)Math.Round(seconds * 60); frames > 0; frames--)
            RunFrame(1 / 60.0);
    }

    /// <summary>Runs frames until the task is done. Throws what the task throws, or when it takes too long.</summary>
    public void Run(Task task, double atMostSeconds = 600)
    {
        var began = Stopwatch.GetTimestamp();
        for (var end = Clock.WallTime + atMostSeconds; !task.IsCompleted; RunFrame(1 / 60.0))
        {
            if (Clock.WallTime > end && Stopwatch.GetElapsedTime(began).TotalSeconds > LeastRealSec)
                throw new TimeoutException($"Not done after {atMostSeconds} seconds of game");
        }
        task.GetAwaiter().GetResult();
    }

    public T Run<T>(Task<T> task, double atMostSeconds = 600)
    {
        Run((Task)task, atMostSeconds);
        return task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Waits until the game can go on smoothly, with all its sprites drawn. If the scene is still covered, the garbage collector also looks
    /// through the new objects: that takes as long as a frame, which the player would otherwise notice later.
    /// </summary>
    public async Task WhenReady()
    {
        await Painter.WhenReady();
        if (!Options.IsWindowed || !Painter.IsCovered)
            return;
        await Wait.NextFrame();
        GC.Collect(0, GCCollectionMode.Forced, blocking: true);
        await Wait.NextFrame();
    }

    /// <summary>Collects garbage in the background while the player has to wait anyway, because even the short pause at its start could be noticed.</summary>
    /// <param name="isDue">collects even when there is little garbage. The runtime gives up its thread for background collections after
    /// twenty seconds without one, and starting a new thread may delay the game at the next collection. So let one run before a scene is
    /// built, while there is little to look through.</param>
    public void CleanUp(bool isDue = false)
    {
        if (Options.IsWindowed && Painter.IsCovered)
            GC.Collect(2, isDue ? GCCollectionMode.Forced : GCCollectionMode.Optimized, blocking: false);
    }

    public void Dispose()
    {
        foreach (var scene in Scenes.Loaded.Reverse().ToArray())   // the latest first, because scenes may use those loaded before them
            scene.Unload();
        Settings.Dispose();
        Sound.Dispose();
        Sprites.Dispose();
        SynchronizationContext.SetSynchronizationContext(contextBefore);
        if (current == this)
            current = null;
    }

    // During an interlude its views are drawn and can be touched, and nothing else runs.
    private void RunInterlude(double realSeconds)
    {
        Clock.PassBy(realSeconds);
        Sound.Advance(realSeconds);
        Input.BeginFrame();
        Interface.RunInput((float)realSeconds);
        try
        {
            Interlude?.Run((float)Math.Min(realSeconds, Clock.LongestFrame));
        }
        catch (Exception exception)
        {
            Log.Error("An interlude is broken off", exception);
            Interlude = null;
        }
        Interface.Arrange((float)realSeconds);
        Settings.Tick();
        Times.Mark(FramePart.Layout);
    }

    // Steps run a little ahead of the clock, and bodies are shown where they are now: on their way to where the last step has put them.
    private void RunPhysics()
    {
        const double StepTime = Clock.StepTime;
        if (Clock.FrameTime == 0)
            return;
        // A frame in step counts as a whole step, since what the two differ by would add up and end in two steps at once or none. What other frames have left
        // fades without a jump.
        stepTimeLeft = IsDisplayInStep() ? (0.9 * stepTimeLeft) + StepTime : stepTimeLeft + Clock.FrameTime;
        var steps = Math.Ceiling(stepTimeLeft / StepTime - 1e-3);
        if (steps > 0)
            Physics.ShowLastStep();
        for (; steps > 0; steps--)
        {
            Hooks.RunPhysicsSteps();
            Navigation.Step(Clock.StepTime);
            Physics.Step(Clock.StepTime);
            stepTimeLeft -= StepTime;
        }
        Physics.ShowBetweenSteps((float)Math.Min(1, 1 + (stepTimeLeft / StepTime)));
    }

    // A display of about 60 Hz, most often one of 59.94, gets exactly one physics step a frame, although its frames are not all equally long. Only their
    // average tells it from one of 75 Hz.
    private bool IsDisplayInStep()
    {
        const double StepTime = Clock.StepTime;
        if (Math.Abs(Clock.FrameTime - StepTime) > 0.3 * StepTime)
            return false;
        rhythm += 0.05 * (Clock.FrameTime - rhythm);
        return Math.Abs(rhythm - StepTime) < 0.02 * StepTime;
    }
}
