namespace Engine.Display;

/// <summary>Stands in for a window when none is shown: everything is drawn, as fast as the machine can.</summary>
public sealed class BlindWindow
{
    private readonly Runtime runtime;

    public BlindWindow(Runtime runtime, int width, int height)
    {
        this.runtime = runtime;
        runtime.Screen.SetWindow(width, height);
        runtime.Painter.Atlas.FitTo(width, height);
    }

    public void ShowFrame()
    {
        runtime.RunFrame(1 / 60.0);
        Draw();
    }

    public void Draw()
    {
        runtime.Painter.Paint();
        var pages = runtime.Painter.Atlas.Pages;
        for (var i = 0; i < pages.Count; i++)
            pages[i].ForgetUploads();
    }
}
