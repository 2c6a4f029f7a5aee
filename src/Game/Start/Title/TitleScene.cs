using Game.UI.Common;
using Game.UI.Start;

namespace Game.Start.Title;

/// <summary>The scene of the title: the first picture, and the views that may be needed before the game.</summary>
public static class TitleScene
{
    public const string Key = "Scenes/Title";

    public static void Build(Scene scene)
    {
        FrameworkScene.AddView<UIPageTitle>(scene);
        FrameworkScene.AddView<UIPopupMessageBox>(scene);
        FrameworkScene.AddView<UIPopupSession>(scene);
    }
}
