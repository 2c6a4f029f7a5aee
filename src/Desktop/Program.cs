#pragma warning disable RS0030 // the program is the log's last listener: it prints to the terminal
using Engine;
using Engine.Display;
using Engine.Storage;
using Game.Start;

namespace Desktop;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        Log.Written += entry => Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
        try
        {
            using var runtime = new Runtime(new RuntimeOptions
            {
                IsWindowed = true,
                DataFolder = DataFolder.FromArguments("Kova", arguments),
            });
            using var window = new Window(runtime, new WindowOptions { Title = "Kova" });
            GameAssets.Register();
            runtime.Scenes.Persistent.Add(runtime.Layouts.Build("UIPageTitle"));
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
