/*
 * Builds small scenes from a table that maps each scene name to a function making its panels.
 * TesterOptions checks a name against Names and then calls Start, which sets up logging, messaging
 * and analytics, registers the scenes if the wanted one is missing, and loads it. Panels are made
 * inside the callback given to AddScene, not while the table is filled.
 */
using Engine;
using Engine.Drawing;
using Engine.UI.Panels;
using Sdk.Ads.House;
using Sdk.Analytics;
using Sdk.Logs;
using Sdk.Logs.Testing;
using Sdk.Push;
using Testers.Ads;
using Testers.Push;

namespace Testers;

/// <summary>Scenes in which testers try out one service each, without the game.</summary>
public static class TestScenes
{
    private static readonly Color ground = Color.Parse("#17111d");

    // The first five are those that the button "Next Scene" opens.
    private static readonly Dictionary<string, Func<TesterPanel[]>> panels = new()
    {
        ["ATTScene"] = static () => [new ATTTestUI()],
        ["FirebaseCloudMessagingScene"] = static () => [new FirebaseCloudMessagingTestUI()],
        ["FirebaseCrashlyticsScene"] = static () => [new NextSceneButton()],
        ["FirebaseRemoteConfigScene"] = static () => [new FirebaseRemoteConfigTestUI(), new NextSceneButton()],
        ["GooglePlayGameServiceScene"] = static () => [new NextSceneButton()],
        ["AdMediationScene"] = static () => [new AdMediationCenterTestUI()],
        ["AppOpenAdScene"] = static () => [new AppOpenAdTestUI()],
        ["BILogScene"] = static () => [new QelBILogTestUI()],
        ["HelpDeskScene"] = static () => [new HelpDeskTestUI()],
        ["CommonLogScene"] = static () => [new QelCommonLogDebugPanel()],
    };

    public static IEnumerable<string> Names => panels.Keys;

    /// <summary>
    /// Adds the whole table at once, so Start calls it only while the wanted name is missing.
    /// </summary>
    public static void Register()
    {
        Runtime.Current.Layouts.AddClasses(typeof(AdScreen).Assembly);
        foreach (var (name, make) in panels)
        {
            Runtime.Current.Assets.AddScene(name, scene =>
            {
                // FirebaseRemoteConfigScene, for example, gets the entities Camera,
                // FirebaseRemoteConfigTestUI and NextSceneButton.
                scene.Add(new Entity("Camera")).Add(new Camera { Background = ground });
                foreach (var panel in make())
                    scene.Add(new Entity(panel.GetType().Name)).Add(panel);
                return Task.CompletedTask;
            });
        }
    }

    /// <summary>Opens a scene instead of starting the game.</summary>
    public static void Start(string name)
    {
        // The services are set before the load, so that panels made by it find them in place.
        // Without a data folder, DefaultMessaging stays as it was.
        QelCommonLog.Reset();
        if (Runtime.Current.Options.DataFolder is { } data)
            FirebaseCloudMessagingHelper.DefaultMessaging = new LocalMessaging(data);
        AnalyticsServices.Current = new AnalyticsServices();
        if (!Runtime.Current.Assets.HasScene(name))
            Register();
        Runtime.Current.Scenes.Load(name).Forget();
    }
}
