using Game.Sound;
using Sdk.Analytics;
using Sdk.Logs;

namespace Game.Start;

/// <summary>Starts the game, once the engine runs: fills the scene that stays, whose root does the rest.</summary>
public static class GameLauncher
{
    /// <param name="farewell">The key of a text to be shown instead of the game.</param>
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

    /// <summary>Tells in the player's language why there is no game, for a program that can show nothing of it.</summary>
    /// <param name="key">of the text; without it the files of the game must be damaged</param>
    public static string ExplainFailure(string key)
    {
        RowText.EnsureLanguage();
        var texts = new Dictionary<string, string>();
        StartTexts.AddTo(texts, RowText.GetLanguage());
        return texts.GetValueOrDefault(key) ?? texts.GetValueOrDefault("Load_Failed", key);
    }

    // The first picture would wait for it, and comes before the first save.
    private static async Task PractiseSaving()
    {
        await Wait.Frames(3);
        await Runtime.Current.Background.Run(SaveText.Practise);
    }
}
