using Game.Sound;
using Sdk.Analytics;
using Sdk.Logs;

namespace Game.Start;

/// <summary>Starts the game once the engine runs: builds the scene that is never unloaded. The object at its root starts everything else.</summary>
public static class GameLauncher
{
    /// <param name="farewell">the key of a text to show instead of the game</param>
    public static void Init(string? farewell = null)
    {
        QelCommonLog.Reset();
        AnalyticsServices.Current = new AnalyticsServices();
        AppsFlyerInstallSource.Boot();
        PractiseSaving().Forget();
        GameAssets.Register();
        SoundKit.AddClickSounds();
        var stays = Runtime.Current.Scenes.Persistent;
        stays.Add(new Entity("SceneLoader")).Add(new SceneLoader());
        FrameworkScene.Build(stays, farewell);
    }

    /// <summary>Explains in the player's language why the game cannot start, for a program that cannot even open a view.</summary>
    /// <param name="key">the key of the explanation; an unknown key means damaged game files</param>
    public static string ExplainFailure(string key)
    {
        RowText.EnsureLanguage();
        var texts = new Dictionary<string, string>();
        StartTexts.AddTo(texts, RowText.GetLanguage());
        return texts.GetValueOrDefault(key) ?? texts.GetValueOrDefault("Load_Failed", key);
    }

    // Writes a save that is not kept, because the first save after the start of the game takes long. Begins after the first picture, which would otherwise
    // have to wait.
    private static async Task PractiseSaving()
    {
        await Wait.Frames(3);
        await Runtime.Current.Background.Run(SaveText.Practise);
    }
}
