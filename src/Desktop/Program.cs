#pragma warning disable RS0030 // the program is the log's last listener: it prints to the terminal
using System.Runtime;
using Engine;
using Engine.Display;
using Engine.Storage;
using Game.Platform;
using Game.Start;
using Sdk.Delivery;
using Sdk.Remote;

namespace Desktop;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        Log.Written += entry => Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
        try
        {
            var data = DataFolder.FromArguments("Kova", arguments);
            // Code is compiled at its first use, and frames wait for it. What was needed last time is compiled beside the start.
            ProfileOptimization.SetProfileRoot(data.Cache);
            ProfileOptimization.StartProfile("code");
            if (arguments.Contains("--rehearse"))
            {
                Rehearsal.Play(data.Cache);
                return 0;
            }
            ServiceSettings.Choose(data.Shared, AppContext.BaseDirectory);   // this machine's own, or what came with the program
            using var cloud = CloudServices.Current = CloudServices.OpenLocal(data);   // outlives the game, which leaves its session there
            using var runtime = new Runtime(new RuntimeOptions { IsWindowed = true, DataFolder = data });
            using var window = new Window(runtime, new WindowOptions { Title = "Kova", Icon = "ui/window-icon" });
            FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
            GameLauncher.Init();
            _ = new StartTimes(runtime, window);
            window.Run();
            return 0;
        }
        catch (Exception error) when (error is ArgumentException or ProfileInUseException)
        {
            Console.Error.WriteLine(error.Message);
            return 2;
        }
    }
}
