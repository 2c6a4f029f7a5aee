using Engine;
using Engine.Maps;
using Game.Data.Runs;
using Game.Rooms.Building;
using Game.Rooms.Parts;

namespace ContentBuilder.Checks.Rooms;

/// <summary>
/// The game builds every room, somebody asks for each property of its map, what the map names exists, and hero and monsters
/// find in it what they need.
/// </summary>
internal sealed class RoomMapCheck(PlayedGame game, ContentTables tables, ContentKeys keys, CodeWords code, Faults faults)
{
    private static readonly string[] ForPeople = ["title", "idea"];

    private readonly TableStore store = MakeStore(tables);
    private readonly HashSet<string> unfinished = [];

    public void Check(IReadOnlyList<TiledMap> maps)
    {
        foreach (var map in maps.Where(map => !game.Try(map.Path, () => Play(map))))
            unfinished.Add(map.Path);
        FindUnread(maps);
        var (objects, fights) = (new RoomObjects(keys, faults), new RoomFights(game, store, faults));
        foreach (var map in maps)
        {
            game.Try(map.Path, () =>
            {
                var plans = PlansOf(map);
                objects.Check(map, plans);
                fights.Check(map, plans);
            });
        }
    }

    private void Play(TiledMap map)
    {
        var plan = new RoomPlan(map, default);
        var world = game.Runtime.Scenes.Persistent;
        var parts = new List<Entity>();
        try
        {
            parts.Add(world.Add(game.Runtime.Run(RoomBuilder.BuildShell(plan))));
            parts.Add(world.Add(game.Runtime.Run(RoomBuilder.BuildDesign(plan))));
            new RoomWays(game, store, plan, parts).Check();
        }
        finally
        {
            foreach (var part in parts) // or it would stand in the way of the next room
                part.Destroy();
        }
    }

    /// <summary>The room as it is in each of its dungeons. Side runs begin at their goal, and nobody sees their start.</summary>
    private RoomPlan[] PlansOf(TiledMap map) => NumberList.Read(map.Properties, "dungeons") is { Count: > 0 } dungeons
        ? [.. dungeons.Select(id => RunPlace.Find(store, id)).Where(place => place.IsInArea || map.Properties.Text("Category") != nameof(RoomCategory.Start)).Select(place => new RoomPlan(map, place))]
        : [new RoomPlan(map, default)];

    private void FindUnread(IReadOnlyList<TiledMap> maps)
    {
        FindUnread("map", maps.Select(map => map.Properties));
        foreach (var alike in maps.SelectMany(map => map.Objects).GroupBy(thing => thing.Class))
        {
            FindUnread(alike.Key.Length > 0 ? alike.Key : "picture", alike.Select(thing => thing.Properties));
            if (alike.Key.Length > 0)
                FindStrays([.. alike]);
        }
    }

    /// <summary>
    /// The game passes over a property that it doesn't know, so it is misspelt if nobody asks for it in any room. Of a room that
    /// was never finished somebody may still ask for what the code knows by name.
    /// </summary>
    private void FindUnread(string owner, IEnumerable<MapProperties> alike)
    {
        var all = alike.ToList();
        var read = all.SelectMany(properties => properties.Names.Where(properties.WasRead)).Concat(ForPeople).ToHashSet();
        foreach (var properties in all)
        {
            foreach (var name in properties.Names.Where(name => !read.Contains(name) && !(unfinished.Contains(properties.Path) && code.Contains(name))))
                faults.Add(properties.Path, properties.Fault(name, $"no {owner} has such a property").Message);
        }
    }

    /// <summary>What never changes in a room stands in one layer, what lives there in another, and no class in both.</summary>
    private void FindStrays(List<MapObject> alike)
    {
        var home = alike.CountBy(thing => thing.Layer).MaxBy(layer => layer.Value).Key;
        foreach (var thing in alike.Where(thing => thing.Layer != home))
            faults.Add(thing.Properties.Path, thing.Fault($"{thing.Class} stands in the layer '{thing.Layer}', everywhere else in '{home}'").Message);
    }

    /// <summary>What the game's own queries need here.</summary>
    private static TableStore MakeStore(ContentTables tables)
    {
        var store = new TableStore();
        store.Append(tables.Get<RowDungeon>().Select(entry => entry.Row));
        store.Append(tables.Get<RowMonsterNew>().Select(entry => entry.Row));
        store.Append(tables.Get<RowWeaponNew>().Select(entry => entry.Row));
        return store;
    }
}
