using Game.UI.Common;
using Game.UI.Start;

namespace Game.Start.Title;

/// <summary>The first picture of the game, and what may have to be said there.</summary>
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
