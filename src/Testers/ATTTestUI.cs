using Engine;
using Engine.UI.Panels;

namespace Testers;

/// <summary>Takes the place of a test for tracking permission, which desktops don't have. It only has a button to the next scene.</summary>
internal sealed class ATTTestUI : TesterPanel
{
    /// <summary>The scenes that the button "Next Scene" opens one after another, in a ring.</summary>
    public static readonly string[] TestScenes =
        ["ATTScene", "FirebaseCloudMessagingScene", "FirebaseCrashlyticsScene", "FirebaseRemoteConfigScene", "GooglePlayGameServiceScene"];

    protected override void OnStart() => Log.Warning("[ATTTester] iOS 플랫폼에서만 동작합니다.");

    protected override void Write(PanelWriter panel) => NextSceneButton.Press(panel);
}

/// <summary>The button "Next Scene" for scenes whose panel has none.</summary>
internal sealed class NextSceneButton : TesterPanel
{
    private const float Width = 120;
    private const float Height = 50;

    /// <summary>Adds the button, and opens the next scene when it is pressed.</summary>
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
