using Engine;
using Engine.UI.Panels;

namespace Testers;

/// <summary>Would test the question for tracking, which no desktop asks. It only leads on.</summary>
internal sealed class ATTTestUI : TesterPanel
{
    /// <summary>The scenes through which "Next Scene" leads, in a ring.</summary>
    public static readonly string[] TestScenes =
        ["ATTScene", "FirebaseCloudMessagingScene", "FirebaseCrashlyticsScene", "FirebaseRemoteConfigScene", "GooglePlayGameServiceScene"];

    protected override void OnStart() => Log.Warning("[ATTTester] iOS 플랫폼에서만 동작합니다.");

    protected override void Write(PanelWriter panel) => NextSceneButton.Press(panel);
}

/// <summary>For scenes of the ring whose panel has no button of its own that leads on.</summary>
internal sealed class NextSceneButton : TesterPanel
{
    private const float Width = 120;
    private const float Height = 50;

    /// <summary>Writes the button, and goes on to the next scene when it is pressed.</summary>
    public static void Press(PanelWriter panel)
    {
        if (panel.ButtonAt(new Rect(panel.Width - 140, 20, Width, Height), "Next Scene"))
            LoadNext().Forget();
    }

    protected override void Write(PanelWriter panel) => Press(panel);

    private static async Task LoadNext()
    {
        var scenes = Runtime.Current.Scenes;
        var present = scenes.Loaded[^1];
        var next = (Array.IndexOf(ATTTestUI.TestScenes, present.Key) + 1) % ATTTestUI.TestScenes.Length;
        if (present != scenes.Persistent)
            scenes.Unload(present);
        await scenes.Load(ATTTestUI.TestScenes[next]);
    }
}
