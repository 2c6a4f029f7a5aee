using Game.Fights.Characters;
using Game.Start.Practice;
using Game.Start.Title;
using Sdk.Ads.House;

namespace Game.Start;

/// <summary>
/// Makes every scene, template and view of the game known to the engine. The program, the gallery and tests call it first.
/// Register new kinds of scenes and templates here.
/// </summary>
public static class GameAssets
{
    /// <param name="findPlace">tells for which place rooms are built, if not for the player's run</param>
    /// <param name="practiceRoom">the map of the practice room, if not its usual one</param>
    public static void Register(Func<RunPlace>? findPlace = null, string? practiceRoom = null)
    {
        Runtime.Current.Layouts.AddClasses(typeof(Framework).Assembly);
        Runtime.Current.Layouts.AddClasses(typeof(AdScreen).Assembly);
        Runtime.Current.Layouts.AddClasses(typeof(GameAssets).Assembly);
        GameTemplates.Register(findPlace);
        new PracticeScenes(practiceRoom).Register();
        CollisionLayers.SetUp();
        Runtime.Current.Assets.AddScene(TitleScene.Key, TitleScene.Build);
    }
}
