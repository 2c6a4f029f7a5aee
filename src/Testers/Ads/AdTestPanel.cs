using System.Numerics;
using Engine;
using Engine.UI.Panels;
using Sdk.Consent;

namespace Testers.Ads;

/// <summary>The common part of the two panels for advertisements: their style, a long list of controls, and a log below it.</summary>
internal abstract class AdTestPanel(string tag, float logHeight) : TesterPanel
{
    private const int MostLines = 50;
    private const float UsualDpi = 160;

    public static readonly PanelStyle Text = PanelStyle.Label with { FontSize = 12, Wraps = true };
    public static readonly PanelStyle Title = Text with { FontSize = 16, IsBold = true };
    public static readonly PanelStyle Choice = PanelStyle.Label with { FontSize = 14, Height = 30 };

    // Transparent, so that advertisements in the world behind the panel stay visible.
    private static readonly PanelStyle button = PanelStyle.Button with { FontSize = 14, Height = 40, Background = Color.Parse("#5f5586b0") };

    private readonly float scale = Math.Clamp(Runtime.Current.Screen.Dpi / UsualDpi, 1, 3);
    private bool showLog = true;
    private Vector2 scroll;
    private Vector2 logScroll;

    protected TestLog Lines { get; } = new(tag, most: MostLines);

    protected sealed override void Write(PanelWriter panel)
    {
        if (Runtime.Current.Interlude != null || Runtime.Current.Scenes.Find<ConsentForm>() != null)
            return;   // hides the panel, because it would cover the form or advertisement that it has opened
        panel.Scale = scale;
        using (panel.Area(new Rect(10, 10, panel.Width - 20, panel.Height - 20)))
        using (panel.Scroll(ref scroll))
        {
            WriteControls(panel);
            showLog = panel.Toggle(showLog, "로그 표시", Choice);
            if (showLog && Lines.Lines.Count > 0)
                WriteLog(panel);
        }
    }

    protected abstract void WriteControls(PanelWriter panel);

    public static bool Press(PanelWriter panel, string text) => panel.Button(text, button);

    public static void Begin(PanelWriter panel, string title)
    {
        panel.Space(10);
        panel.Label(title, Title);
    }

    private void WriteLog(PanelWriter panel)
    {
        panel.Label("[ 로그 ]", Title);
        using (panel.Scroll(ref logScroll, logHeight))
            panel.Label(Lines.Text, Text with { FontSize = 10, HasTags = false });
        if (Press(panel, "로그 지우기"))
            Lines.Clear();
    }
}
