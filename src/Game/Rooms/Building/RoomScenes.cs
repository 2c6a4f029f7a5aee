using Engine.Maps;
using Engine.Physics;
using Game.Fights.Effects;
using Game.Rooms.Parts;

namespace Game.Rooms.Building;

/// <summary>
/// Registers two scenes for each map, by the names in the table of rooms: the name of the map for the shell, and the same with
/// "/design" for everything in the room.
/// </summary>
public static class RoomScenes
{
    /// <param name="findPlace">returns the dungeon of the run when a room is loaded</param>
    public static void Register(Func<RunPlace> findPlace)
    {
        var runtime = Runtime.Current;
        RoomTheme.AddLooks();
        runtime.Navigation.Obstacles = PhysicsLayers.Mask("Wall", "Object", RoomColliders.HoleLayer, RoomColliders.LavaLayer);
        foreach (var path in Directory.EnumerateFiles(Path.Combine(runtime.Assets.ContentFolder, "rooms"), "*.tmx"))
        {
            // Read only once, since both scenes of a room need the map, and most rooms are loaded again.
            var map = new Lazy<TiledMap>(() => TiledMap.Read(path));
            var name = Path.GetFileNameWithoutExtension(path);
            runtime.Assets.AddScene(name, scene => Build(scene, map, findPlace, RoomBuilder.BuildShell));
            runtime.Assets.AddScene(name + "/design", scene => Build(scene, map, findPlace, RoomBuilder.BuildDesign));
        }
    }

    private static async Task Build(Scene scene, Lazy<TiledMap> map, Func<RunPlace> findPlace, Func<RoomPlan, Task<Entity>> build)
    {
        await Runtime.Current.Background.Run(() => map.Value);
        scene.Add(await build(new RoomPlan(map.Value, findPlace())));
    }
}
