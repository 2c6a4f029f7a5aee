#pragma warning disable RS0030 // the program is the log's last listener: it prints to the terminal
using System.Runtime;
using System.Runtime.InteropServices;
using Engine;
using Engine.Display;
using Engine.Reminders;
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
    private const string ProgramFolder = "APP_CONTEXT_BASE_DIRECTORY";   // what AppContext.BaseDirectory says, under the runtime's own name
    private const string VerbatimMark = @"\\?\";

    private static int Main(string[] arguments)
    {
        if (arguments is [ReminderKeeper.Argument, var folder])
        {
            ReminderKeeper.Keep(folder).GetAwaiter().GetResult();
            return 0;
        }
        var terminal = TextWriter.Synchronized(new StreamWriter(Console.OpenStandardError()) { AutoFlush = true });   // UTF-8 on Windows too
        Log.Written += entry => Print(entry.StackTrace ?? entry.Message);
        // Windows marks paths of more than 260 letters, and takes marked ones to the letter: below them there is no "music/title.json".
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
        // Code is compiled at its first use, and frames wait for it. What was needed last time is compiled beside the start.
        ProfileOptimization.SetProfileRoot(data.Cache);
        ProfileOptimization.StartProfile("code");
        CloudServices? cloud = null;
        try
        {
            ServiceSettings.Choose(data.Shared, AppContext.BaseDirectory);   // this machine's own, or what came with the program
            return Show(new RuntimeOptions { IsWindowed = true, DataFolder = data, HasReminders = true }, StartWithCloud) ? 0 : Refused;
        }
        catch (ProfileInUseException error)
        {
            Print(error.Message);
            Show(new RuntimeOptions { IsWindowed = true, Host = data }, static () => GameLauncher.Init(farewell: "Start_Twice"));
            return Refused;
        }
        finally
        {
            cloud?.Dispose();   // outlives the game, which leaves its session there
        }

        void Print(string line)
        {
            try
            {
                terminal.WriteLine(line);
            }
            catch (IOException)
            {
                // The terminal is closed, or the disk full on which desktops keep what programs say.
            }
        }

        void StartWithCloud()
        {
            cloud = CloudServices.Current = CloudServices.OpenLocal(data);
            start();
        }
    }

    // False when this computer cannot show it.
    private static bool Show(RuntimeOptions options, Action start)
    {
        using var runtime = new Runtime(options);
        runtime.Background.Run(typeof(GameLauncher).Assembly.GetTypes).Forget();   // the views are looked for among them, when the system has made the window
        // The system asks the game to end, or the player does in his terminal or by closing it. It ends as if he had closed the window.
        using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);
        using var window = new Window(runtime, new WindowOptions { Title = "Kova", Icon = "ui/window-icon" });
        var isStarted = false;
        try
        {
            window.Run(Start);
            return true;
        }
        catch (NoGraphicsException error)
        {
            return Refuse(error, "Start_NoGraphics");
        }
        catch (Exception error) when (!isStarted)
        {
            return Refuse(error, "Load_Failed");
        }

        void Start()
        {
            FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
            start();
            _ = new StartTimes(runtime, window);
            isStarted = true;
        }

        // Most players have no terminal in which they could read why.
        static bool Refuse(Exception error, string key)
        {
            Log.Error(error.Message, error);
            Window.Tell("Kova", GameLauncher.ExplainFailure(key));
            return false;
        }

        void Quit(PosixSignalContext signal)
        {
            signal.Cancel = !runtime.Application.WantsToQuit;   // who asks twice does not want to wait
            runtime.Application.Quit();
        }
    }
}
