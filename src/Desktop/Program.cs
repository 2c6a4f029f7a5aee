#pragma warning disable RS0030 // the program is the log's last listener: it prints to the terminal
using Engine;
using Engine.Display;

namespace Desktop;

internal static class Program
{
    private static void Main()
    {
        Log.Written += entry => Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
        using var runtime = new Runtime(new RuntimeOptions { IsWindowed = true });
        using var window = new Window(runtime, new WindowOptions { Title = "Kova" });
        runtime.Scenes.Persistent.Add(runtime.Layouts.Build("UIPageTitle"));
        window.Run();
    }
}
