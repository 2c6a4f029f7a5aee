using Engine.Input;
using Engine.UI.Panels;
using Game.Cameras;
using Game.Platform.Games;
using Game.Sound;
using Game.UI.Battle;
using Game.UI.Common;
using Game.UI.Start;
using Sdk.Ads;
using Sdk.Analytics;
using Sdk.Logs.Testing;

namespace Game.Start;

/// <summary>Everything that stays from the first frame to the last: the root, the sound, and the views above all others.</summary>
public static class FrameworkScene
{
    public static void Build(Scene scene, string? farewell)
    {
        var sounds = SoundKit.BuildManager();
        scene.Add(sounds.Entity);
        scene.Add(new Entity("Framework")).Add(new GameFramework { Farewell = farewell }).SetService(sounds);
        scene.Add(CameraKit.Build().Entity);
        scene.Add(AppsFlyerObject.Build());
        if (Runtime.Current.Options.IsForTesters)
            AddPanels(scene);
        AddView<UIToastMessage>(scene);
        AddView<UILoading>(scene);
        AddView<UIFade>(scene);
        AddView<UIPopupPrivacyConfirm>(scene);
        AddView<UIPopupPrivacyConfirmKR>(scene);
    }

    public static void AddView<T>(Scene scene)
        where T : Component => scene.AddLater(static () => Runtime.Current.Layouts.Build<T>().Entity);

    /// <summary>Adds all views whose class has the given attribute. Their order does not matter: a view comes to the top when it opens.</summary>
    public static void AddViewsMarked<TMark>(Scene scene)
        where TMark : Attribute
    {
        foreach (var view in typeof(FrameworkScene).Assembly.GetTypes().Where(type => type.IsDefined(typeof(TMark), inherit: false)))
            scene.AddLater(() => Runtime.Current.Layouts.Build(view.Name));
    }

    private static void AddPanels(Scene scene)
    {
        var keys = scene.Add(new Entity("Panels"));
        keys.Add(new PanelKey(Key.F7, GamesPanel.Toggle));
        keys.Add(new PanelKey(Key.F8, QelMaxHelper.ShowMediationDebugger));
        keys.Add(new PanelKey(Key.F9, QelCommonLogDebugPanel.Toggle));
    }
}
