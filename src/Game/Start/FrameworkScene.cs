using Game.Play.Cameras;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Start;

namespace Game.Start;

/// <summary>What stays from the first frame to the last: the root, the sound, and the views above all others.</summary>
public static class FrameworkScene
{
    public static void Build(Scene scene)
    {
        var sounds = SoundKit.BuildManager();
        scene.Add(sounds.Entity);
        scene.Add(new Entity("Framework")).Add(new GameFramework { sounds = sounds });
        scene.Add(CameraKit.Build().Entity);
        AddView<UIToastMessage>(scene);
        AddView<UILoading>(scene);
        AddView<UIFade>(scene);
        AddView<UIPopupPrivacyConfirm>(scene);
        AddView<UIPopupPrivacyConfirmKR>(scene);
    }

    public static void AddView<T>(Scene scene)
        where T : Component => scene.AddLater(static () => Runtime.Current.Layouts.Build<T>().Entity);
}
