#pragma warning disable RS0030 // only the machine's clock knows when the process has started
using System.Diagnostics;
using Engine;
using Engine.Display;
using Game.Play;
using Game.UI.Start;
using Zantor;

namespace Desktop;

/// <summary>Logs how long the player had to wait for the first picture, and until he could play.</summary>
internal sealed class StartTimes
{
    private readonly Runtime runtime;
    private readonly Window window;
    private bool hasPicture;

    public StartTimes(Runtime runtime, Window window)
    {
        (this.runtime, this.window) = (runtime, window);
        window.FrameShown += Check;
    }

    private void Check()
    {
        if (!hasPicture)
            Write("First picture");
        hasPicture = true;
        if (Framework.GetInstance()?.GetCurrentMode() is not PlayMode || runtime.Scenes.Find<UILoading>() != null)
            return;
        Write("Ready to play");
        window.FrameShown -= Check;
    }

    private static void Write(string what)
    {
        using var process = Process.GetCurrentProcess();
        Log.Info($"{what} after {(DateTime.Now - process.StartTime).TotalSeconds:0.00} s");
    }
}
