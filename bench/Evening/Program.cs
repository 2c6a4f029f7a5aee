/*
 * Starts the game with an empty data folder and plays it, in a window or without one, until the
 * time is over or all views were opened. Both ways show a frame and then call PlayOn, which lets
 * the meter note it and tells whether to go on. The first argument, if there is one, must be the
 * number of minutes; the other words follow it.
 */
using System.Globalization;
using System.Runtime;
using Engine.Display;
using Engine.Storage;
using Evening;
using Game.Platform;
using Game.Services.Consent;
using Game.Start;
using Sdk.Remote;

// A new player's first evening, played by the computer: tells which frames took long, and why. README.md has the options.
var minutes = args.Length > 0 ? double.Parse(args[0], CultureInfo.InvariantCulture) : 10;
// Made before the game starts, so that the code compiled during the start is noted too.
using var recording = args.Contains("record") ? new Recording() : null;
var folder = Directory.CreateTempSubdirectory("kova-evening").FullName;
var cache = Path.GetFullPath(Path.Combine(new RuntimeOptions().ContentFolder, "..", "artifacts", "evening"));
// The runtime keeps a list of the methods it compiled in this folder and compiles them early in
// the next run. Deleting it gives the frame times of a first start.
if (args.Contains("fresh") && Directory.Exists(cache))
    Directory.Delete(cache, recursive: true);
Directory.CreateDirectory(cache);
ProfileOptimization.SetProfileRoot(cache);
ProfileOptimization.StartProfile("code");
try
{
    Log.Written += entry =>
    {
        if (entry.Level != LogLevel.Info)
            Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
    };
    var data = new DataFolder(folder);
    using var cloud = CloudServices.Current = CloudServices.OpenLocal(data);
    using var runtime = new Runtime(new RuntimeOptions { IsWindowed = true, RandomSeed = 1, DataFolder = data, CacheFolder = cache });
    FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
    AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
    var meter = new Meter(runtime);
    var player = new AutoPlayer.Player(runtime, seed: 1);
    var openings = args.Contains("views") ? new Openings(runtime, player) : null;
    // Changed by Measured, which Note calls, so PlayOn returns the answer for the frame just
    // noted.
    var isOpening = openings != null;
    if (openings != null)
        meter.Measured = (time, details) => isOpening = openings.GoOn(time, details);
    if (args.Contains("blind"))
        PlayBlind();
    else
        PlayInWindow();
    openings?.Print();
    meter.Print();
    recording?.Save("Game");

    void PlayInWindow()
    {
        using var window = new Window(runtime, new WindowOptions { Title = "Kova", HasSound = false });
        window.FrameShown += () =>
        {
            if (!PlayOn())
                window.Close();
        };
        window.Run(static () => GameLauncher.Init());
    }

    // Plays without a window, as fast as possible. Only the graphics card has nothing to do.
    void PlayBlind()
    {
        GameLauncher.Init();
        var window = new BlindWindow(runtime, 1920, 1080);
        do
        {
            window.ShowFrame();
        }
        while (PlayOn());
    }

    bool PlayOn()
    {
        meter.Note();
        runtime.Sound.OpenDevice("dummy");   // the game mixes all its sounds, and nobody hears them
        if (openings != null)
            return isOpening;
        player.Think();
        // What the computer player compiles and allocates while it thinks must not count for the
        // next frame.
        meter.Reset();
        return runtime.Clock.RealTime < minutes * 60;
    }
}
finally
{
    // The cloud and the runtime are disposed at the end of the try block, before their folder
    // goes.
    Directory.Delete(folder, recursive: true);
}
