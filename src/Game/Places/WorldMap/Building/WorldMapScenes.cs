/*
 * Registers a scene for each of the two worlds; when a scene is built, its plan is read through
 * the background runner first, and the builder then turns the lines into the scene's content.
 */
namespace Game.Places.WorldMap.Building;

public static class WorldMapScenes
{
    public static void Register()
    {
        var assets = Runtime.Current.Assets;
        foreach (var world in (ReadOnlySpan<int>)[1, 2])
        {
            var path = Path.Combine(assets.ContentFolder, "worlds", $"world{world}.txt");
            assets.AddScene($"Scenes/WorldMap{world}", scene => Build(scene, path));
        }
    }

    private static async Task Build(Scene scene, string path)
    {
        var lines = await Runtime.Current.Background.Run(() => WorldMapPlan.Read(path));
        scene.Add(new WorldMapBuilder(lines).Build());
    }
}
