/*
 * Runs a script line by line against a game that it sets up itself: the first word of a line picks
 * an action from one dictionary, which Open merges from the commands here and those of the helper
 * classes. Open and Close frame the life of one runtime with its cloud services, and the restart
 * command goes through both while the tour goes on. The data folder outlives such a restart and is
 * deleted only by Dispose. Play stops at the first faulty line of a file, but goes on after one
 * that was typed.
 */
using System.Diagnostics.CodeAnalysis;
using Engine.Storage;
using Game.Platform;
using Game.Services.Consent;
using Game.Start;
using ListenProgram;
using Sdk.Ads;
using Sdk.Ads.House;
using Sdk.Remote;
using Testers;

namespace GalleryProgram.Tours;

/// <summary>
/// Plays the real game by a script, without a window, and takes pictures. Each of the other classes in this folder has the commands for one subject.
/// </summary>
internal sealed class Tour : IDisposable
{
    /// <summary>Instead of a file: reads lines from the keyboard, and goes on after a faulty one.</summary>
    public const string Typed = "-";

    private readonly Order order;
    private readonly Pictures pictures;
    /// <summary>
    /// Holds the data of the game and of the local cloud, so that a restarted game finds what the
    /// last one has saved.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("kova-tour").FullName;
    /// <summary>
    /// Open replaces this and the next three fields, so nothing may hold on to their old values
    /// across a restart.
    /// </summary>
    private Runtime runtime;
    private CloudServices cloud;
    private SelfPlay selfPlay;
    private Dictionary<string, Action<ScriptLine>> commands;
    private Recorder? recorder;

    public Tour(Order order)
    {
        (this.order, pictures) = (order, new Pictures(order.Folder));
        Open();
    }

    /// <summary>The current mode and page, such as "LobbyMode/PageWorldMap".</summary>
    public static string PlaceName =>
        $"{Framework.GetInstance()?.GetCurrentMode()?.GetType().Name}/{Framework.GetInstance()?.GetCurrentMode()?.GetCurrentPage()?.GetType().Name}";

    /// <summary>Throws when there is no such mode or page, so that a tour does not wait for it.</summary>
    public static void CheckPlace(string name)
    {
        // Modes and pages both derive from Activity, so one list serves both parts of a name such
        // as "LobbyMode/PageWorldMap".
        var places = typeof(GameFramework).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Activity)) && !type.IsAbstract).Select(type => type.Name).ToList();
        foreach (var part in name.Split('/'))
        {
            if (!places.Exists(place => place.Contains(part, StringComparison.Ordinal)))
                throw Spelling.Unknown(part, places);
        }
    }

    public void Play(string script)
    {
        var number = 0;
        foreach (var line in script == Typed ? ReadTyped() : File.ReadLines(script))
        {
            // Blank lines and remarks count too, so that the number in an error is that of the
            // line in the file.
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#'))
                continue;
            // The command is looked up inside the try, so an unknown one is handled like a command
            // that fails. Exceptions of other types than those below end the tour without a
            // picture.
            try
            {
                (commands.GetValueOrDefault(words[0]) ?? throw Spelling.Unknown(words[0], commands.Keys))(new ScriptLine(words));
            }
            catch (Exception error) when (error is ArgumentException or FormatException or TimeoutException or InvalidOperationException)
            {
                if (script == Typed)
                {
                    Console.Error.WriteLine(error.Message);
                    continue;
                }
                // Shows where the game stood when the script failed; it must be taken before the
                // exception leaves and the tour is disposed.
                pictures.Take("stopped");
                throw new ArgumentException($"{script}:{number}: {line}: {error.Message}");
            }
        }
    }

    public void Dispose()
    {
        // The runtime and the cloud work on the folder, so they end before it is deleted.
        Close();
        Directory.Delete(folder, recursive: true);
    }

    private static IEnumerable<string> ReadTyped()
    {
        while (Console.ReadLine() is { } line)
            yield return line;
    }

    /// <summary>
    /// Needs a closed or no previous runtime. Without a time, as in the constructor, UtcStart stays
    /// null; a restart passes the time at which the last runtime stopped.
    /// </summary>
    [MemberNotNull(nameof(runtime), nameof(cloud), nameof(selfPlay), nameof(commands))]
    private void Open(DateTime? now = null)
    {
        var data = new DataFolder(folder);
        runtime = new Runtime(new RuntimeOptions { HasFonts = true, RandomSeed = order.Seed, CacheFolder = Order.HomeFolder, DataFolder = data, IsForTesters = true, RemindsAs = "Kova", UtcStart = now });
        runtime.Screen.SetWindow(order.Width, order.Height);
        cloud = CloudServices.Current = CloudServices.OpenLocal(data);
        // Reads from the assets of the runtime, which must exist by now.
        FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
        runtime.Settings.SetInt("Language", Words.Find(order.Language));
        runtime.Fonts.Language = order.Language;
        // The argument still reads the old field: null at first, and after a restart the instance
        // that played until then.
        selfPlay = new SelfPlay(runtime, order.Seed, pictures, before: selfPlay);
        // The helpers are bound to the new runtime, so their commands are collected anew each
        // time. ToDictionary throws if two of them use the same name for a command.
        commands = new[] { Commands, selfPlay.Commands, new Finger(runtime).Commands, new OpenViews(runtime).Commands, new PlayerLife(runtime).Commands, new RandomWalk(runtime, order.Seed, pictures).Commands }
            .SelectMany(some => some).ToDictionary();
    }

    private void Close()
    {
        // Comes first, because the recorder detaches itself from the sound of the runtime and only
        // then writes its list of levels.
        StopRecording();
        runtime.Application.End();
        runtime.Dispose();
        cloud.Dispose();
    }

    private void StopRecording()
    {
        recorder?.Dispose();
        // Makes a second call do nothing, as when a tour closes after "days" has already stopped
        // the recording.
        recorder = null;
    }

    private Dictionary<string, Action<ScriptLine>> Commands => new()
    {
        ["start"] = _ =>
        {
            // Stores the answers before the launch; "first-start" launches without them.
            AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
            foreach (var question in (string[])["PostNotifications", "Review"])
                Runtime.Current.Settings.SetInt(question, 1);
            GameLauncher.Init();
        },
        ["first-start"] = _ => GameLauncher.Init(),
        ["scene"] = line => TestScenes.Start(TestScenes.Names.Contains(line.Word(1)) ? line.Word(1) : throw Spelling.Unknown(line.Word(1), TestScenes.Names)),
        ["restart"] = _ =>
        {
            // Must be read before Close disposes the runtime, so that the new game goes on at the
            // same time of day.
            var now = runtime.Clock.UtcNow;
            Close();
            Open(now);
            GameLauncher.Init();
        },
        ["days"] = line =>
        {
            StopRecording();   // the recording of a whole day would fill the disk
            // Passes the whole time as a single frame: "days 2" is one frame of 172800 seconds.
            runtime.RunFrame(TimeSpan.FromDays(line.Number(1)).TotalSeconds);
        },
        ["until"] = line =>
        {
            CheckPlace(line.Word(1));
            // Part of the name is enough: "Lobby" fits "LobbyMode/PageWorldMap". Before there is a
            // mode, PlaceName is just "/".
            runtime.Run(Wait.Until(() => PlaceName.Contains(line.Word(1), StringComparison.Ordinal)), line.Number(2, 60));
        },
        ["wait"] = line => runtime.Step(line.Number(1)),
        ["window"] = line =>
        {
            runtime.Screen.SetWindow(line.Whole(1), line.Whole(2));
            // Lets the game run briefly at the new size before the next command, which may take a
            // picture.
            runtime.Step(0.1);
        },
        ["shot"] = line => pictures.Take(line.Word(1)),
        ["sound"] = line =>
        {
            // The old recorder must go before the new one is made, as its Dispose sets the ear of
            // the sound system to null and would cut off the new one.
            StopRecording();
            recorder = new Recorder(runtime.Sound, Path.Combine(order.Folder, line.Word(1)));
        },
        ["advertising"] = line => ((HouseNetwork)QelMaxHelper.Network!).Mood = line.Choice<HouseMood>(1),
    };
}
