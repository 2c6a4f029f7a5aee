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
        Runtime.Current.Background.Run(SaveText.Practise).Forget();
        GameAssets.Register();
        SoundKit.AddClickSounds();
        var stays = Runtime.Current.Scenes.Persistent;
        stays.Add(new Entity("SceneLoader")).Add(new SceneLoader());
        FrameworkScene.Build(stays, farewell);
    }
    /// <summary>One of the texts that are there before any table, for a program that cannot show the game.</summary>
    public static string GetFirstText(string key)
    {
        TextQueries.BuildDictionary(Zantor.Framework.GetInstance().GetTableStore());
        return RowText.GetText(key);
    }
}
