using Game.Fights.Characters;
using Game.Start.Practice;
using Game.Start.Title;
using Sdk.Ads.House;

namespace Game.Start;

/// <summary>
/// Makes every scene, template and view of the game known to the engine. The program, the gallery and tests begin with it;
/// whoever builds a new kind of scene or template registers it here.
/// </summary>
public static class GameAssets
{
    /// <param name="findPlace">where rooms are seen, if not in the run of the player</param>
    /// <param name="practiceRoom">the map in which practice takes place, if not its own</param>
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
