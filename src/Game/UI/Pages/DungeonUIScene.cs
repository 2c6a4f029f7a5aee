using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Pages;

/// <summary>The views of a run. The stick stands alone until the page around it is built.</summary>
public static class DungeonUIScene
{
    public const string Key = "Scenes/DungeonUI";

    public static void Build(Scene scene)
    {
        var screen = new Entity("Steering");
        screen.Add(new Canvas());
        Runtime.Current.Layouts.Build<UIJoystick>().Entity.SetParent(screen, keepWorldPlace: false);
        scene.Add(screen);
        FrameworkScene.AddView<UIPopupMessageBox>(scene);
        FrameworkScene.AddView<UIWaitNetwork>(scene);
    }
}
