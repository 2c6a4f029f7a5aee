#pragma warning disable RS0030 // only the program itself prints to the terminal
using System.Runtime;
using System.Runtime.InteropServices;
using Engine;
using Engine.Display;
using Engine.Storage;
using Game.Platform;
using Game.Start;
using Sdk.Delivery;
using Sdk.Remote;
#if DEV_BUILD
using Testers;
#endif

namespace Desktop;

internal static class Program
{
    private const int Refused = 2;
    private const string ProgramFolder = "APP_CONTEXT_BASE_DIRECTORY";   // the runtime setting that AppContext.BaseDirectory is read from
    private const string VerbatimMark = @"\\?\";

    private static string Version => typeof(Program).Assembly.GetName().Version!.ToString(3);

    private static int Main(string[] arguments)
    {
        if (arguments is ["--remind", ..])
            return 0;   // an older version has asked the desktop to start it so when the player logs in; that ends with the next start of the game
        var terminal = TextWriter.Synchronized(new StreamWriter(Console.OpenStandardError()) { AutoFlush = true });   // unlike Console.Error, this writer uses UTF-8 on Windows too
        Log.Written += entry =>
        {
            if (LogFile.IsForTerminal(entry))
                Print(entry.StackTrace ?? entry.Message);
        };
        // Windows adds a prefix to paths of more than 260 letters, and then no longer accepts forward slashes, so that "music/title.json" is not found below
        // them. The prefix is removed here.
        if (AppContext.BaseDirectory.StartsWith(VerbatimMark, StringComparison.Ordinal))
            AppContext.SetData(ProgramFolder, AppContext.BaseDirectory[VerbatimMark.Length..]);
        DataFolder data;
        Action start = static () => GameLauncher.Init();
        try
        {
            data = DataFolder.FromArguments("Kova", arguments);
#if DEV_BUILD
            if (TesterOptions.Send(data, arguments))
                return 0;
            start = TesterOptions.FindScene(arguments) ?? start;
#endif
        }
        catch (ArgumentException error)
        {
            Print(error.Message);
            return Refused;
        }
        using var log = new LogFile(Path.Combine(data.Cache, "log.txt"));
        // Code is compiled when it is first used, and frames wait for that. The runtime remembers what was needed, and compiles it in the
        // background at the next start.
        ProfileOptimization.SetProfileRoot(data.Cache);
        ProfileOptimization.StartProfile("code");
        CloudServices? cloud = null;
        try
        {
            ServiceSettings.Choose(data.Shared, AppContext.BaseDirectory);   // finds services.json, the settings for outside services: this machine's own, or else the game's
            return Show(new RuntimeOptions { IsWindowed = true, Version = Version, DataFolder = data, RemindsAs = "Kova" }, StartWithCloud) ? 0 : Refused;
        }
        catch (Exception error) when (error is DllNotFoundException or TypeInitializationException)
        {
            // A library is missing. It may be the one that reads the player's settings, so the runtime that shows the error message starts without them.
            using var runtime = new Runtime();
            Refuse(error, "Load_Failed");
            return Refused;
        }
        catch (ProfileInUseException error)
        {
            Print(error.Message);
            Show(new RuntimeOptions { IsWindowed = true, Version = Version, Host = data }, static () => GameLauncher.Init(farewell: "Start_Twice"));
            return Refused;
        }
        finally
        {
            cloud?.Dispose();   // closed after the runtime, because the game still signs off from the cloud while it ends
        }

        void Print(string line)
        {
            try
            {
                terminal.WriteLine(line);
            }
            catch (IOException)
            {
                // The log line could not be written: the terminal was closed, or the disk that stores the program's output is full. The game goes on.
            }
        }

        void StartWithCloud()
        {
            cloud = CloudServices.Current = CloudServices.OpenLocal(data);
            start();
        }
    }

    // Runs the game in a window; false when this computer cannot show it.
    private static bool Show(RuntimeOptions options, Action start)
    {
        using var runtime = new Runtime(options);
        // Looks up all types of the game while the system opens the window, because the game later searches them for the classes of its views.
        runtime.Background.Run(typeof(GameLauncher).Assembly.GetTypes).Forget();
        // Ends the game as if the player had closed its window, when the system asks it to end or the player does so in the terminal.
        using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);
        using var window = new Window(runtime, new WindowOptions { Title = "Kova", Icon = "ui/window-icon" });
        var hasPicture = false;
        window.FrameShown += () => hasPicture = true;
        try
        {
            window.Run(Start);
            return true;
        }
        catch (NoGraphicsException error)
        {
            return Refuse(error, "Start_NoGraphics");
        }
        catch (Exception error) when (!hasPicture)
        {
            return Refuse(error, "Load_Failed");
        }

        void Start()
        {
            FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
            start();
            _ = new StartTimes(runtime, window);
        }

        void Quit(PosixSignalContext signal)
        {
            signal.Cancel = !runtime.Application.WantsToQuit;   // a second signal ends the process at once
            runtime.Application.Quit();
        }
    }

    // Shows in a message box why the game cannot run, as most players don't start it from a terminal. Always returns false.
    private static bool Refuse(Exception error, string key)
    {
        Log.Error(error.Message, error);
        Window.Tell("Kova", GameLauncher.ExplainFailure(key));
        return false;
    }
}
