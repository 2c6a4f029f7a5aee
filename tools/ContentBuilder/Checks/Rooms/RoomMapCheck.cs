using Engine;
using Engine.Maps;
using Game.Data.Runs;
using Game.Rooms.Building;
using Game.Rooms.Parts;

namespace ContentBuilder.Checks.Rooms;

/// <summary>
/// Checks that the game can build every room, that code reads each property of its map, that everything the map refers to exists, and that
/// the hero and the monsters can move in it.
/// </summary>
internal sealed class RoomMapCheck(PlayedGame game, ContentTables tables, ContentKeys keys, CodeWords code, Faults faults)
{
    private static readonly string[] forPeople = ["title", "idea"];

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
            foreach (var part in parts) // so that the parts don't stand in the way in the next room
                part.Destroy();
        }
    }

    /// <summary>The room as it is in each of its dungeons. The start room of side runs is left out, because players never see it.</summary>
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
    /// Finds properties that no code has asked for in any room, which are probably misspelt, because the game ignores unknown ones. In a
    /// room that could not be built completely, names that the code contains are allowed.
    /// </summary>
    private void FindUnread(string owner, IEnumerable<MapProperties> alike)
    {
        var all = alike.ToList();
        var read = all.SelectMany(properties => properties.Names.Where(properties.WasRead)).Concat(forPeople).ToHashSet();
        foreach (var properties in all)
        {
            foreach (var name in properties.Names.Where(name => !read.Contains(name) && !(unfinished.Contains(properties.Path) && code.Contains(name))))
                faults.Add(properties.Path, properties.Fault(name, $"no {owner} has such a property").Message);
        }
    }

    /// <summary>
    /// Checks that all objects of a class are in the same layer: one layer is for what never changes in a room, the other for everything else.
    /// </summary>
    private void FindStrays(List<MapObject> alike)
    {
        var home = alike.CountBy(thing => thing.Layer).MaxBy(layer => layer.Value).Key;
        foreach (var thing in alike.Where(thing => thing.Layer != home))
            faults.Add(thing.Properties.Path, thing.Fault($"{thing.Class} stands in the layer '{thing.Layer}', everywhere else in '{home}'").Message);
    }

    /// <summary>The tables that the game's own queries need for this check.</summary>
    private static TableStore MakeStore(ContentTables tables)
    {
        var store = new TableStore();
        store.Append(tables.Get<RowDungeon>().Select(entry => entry.Row));
        store.Append(tables.Get<RowMonsterNew>().Select(entry => entry.Row));
        store.Append(tables.Get<RowWeaponNew>().Select(entry => entry.Row));
        return store;
    }
}
