/*
 * Compares what the objects of a room name with the known content keys, and reports each fault at
 * the property concerned. Check first goes through the map itself, for properties that are the
 * same in each dungeon, and then through the plans, where the dungeon decides which monster, drop
 * or shop is meant. RoomMapCheck looks for unread properties before it calls this, so what is read
 * here can't hide a misspelt name.
 */
using Engine.Maps;
using Game.Data.Runs;
using Game.Fights.Effects;
using Game.Rooms.Breakables;
using Game.Rooms.Chests;
using Game.Rooms.Goals;
using Game.Rooms.Items;
using Game.Rooms.Parts;
using Game.Rooms.Shop;

namespace ContentBuilder.Checks.Rooms;

/// <summary>Checks that everything the objects of a room refer to exists: monsters, drops, shops, keys, sprites, texts.</summary>
internal sealed class RoomObjects(ContentKeys keys, Faults faults)
{
    private static readonly string[] shops = ["shopIdC", "shopIdB", "shopIdA", "shopIdS", "shopIdSS"];
    private static readonly string[] drops = ["dropId", "dropIdC", "dropIdB", "dropIdA", "dropIdS", "dropIdSS"];

    /// <summary>
    /// Endings that are added to a sprite's name to get the drawings of its damaged states.
    /// </summary>
    private static readonly string[] stages = ["-damaged", "-deadly", "-broken", "-bits"];

    // The numbers by which a saved run knows what was opened, bought and taken.
    private static readonly (string Name, string[] Classes)[] saved =
        [("Id", [nameof(ATreasureChest), nameof(AStageClearChest)]), ("id", [nameof(AShopDisplay)]), ("id", [nameof(AItemSpawner)])];

    public void Check(TiledMap map, IEnumerable<RoomPlan> plans)
    {
        foreach (var thing in map.Objects)
        {
            Named(thing, "sprite", keys.Sprites);
            Named(thing, "localizeKey", keys.Texts, "text");
            // Keys and spawns are looked up by the number on the map, unlike drops and shops,
            // whose numbers the run translates further down.
            Has<RowItem>(thing, "keyId", id => id);
            Has<RowItemSpawn>(thing, "spawnId", id => id);
        }
        foreach (var thing in map.Objects.Where(thing => thing.Class is nameof(ADestructible) or nameof(AExplosable)))
        {
            // The theme plays no part here: both sprites must exist under the plain name, and one
            // fault covers either or both.
            var sprite = thing.Properties.Text("sprite");
            if (!keys.Sprites.Contains(sprite + "-broken") || !keys.Sprites.Contains(sprite + "-bits"))
                Report(thing, "sprite", $"what breaks needs '{sprite}-broken' and '{sprite}-bits'");
        }
        // An exit that is already clearable is a fault only in a room that has such a chest.
        if (map.Objects.Any(thing => thing.Class == nameof(AStageClearChest)))
        {
            foreach (var thing in map.Objects.Where(thing => thing.Class == nameof(AClear) && thing.Properties.Flag("clearable")))
                Report(thing, "clearable", "whoever is in a hurry would leave without what is in the chest");
        }
        foreach (var (name, classes) in saved)
        {
            // Objects are grouped by their number. All with 0 are reported, and of the others each
            // one after the first, so 1, 2, 2, 0 gives faults for the second 2 and the 0. The two
            // classes of chests share one numbering, while displays and spawners each have their
            // own.
            foreach (var thing in map.Objects.Where(thing => classes.Contains(thing.Class)).GroupBy(thing => thing.Properties.Whole(name)).SelectMany(same => same.Key == 0 ? same : same.Skip(1)))
                Report(thing, name, "must be its own in this room, from 1");
        }
        // Counts the parts between commas. An object without the property is read as "0", which is
        // one part and passes.
        foreach (var thing in map.Objects.Where(thing => thing.Properties.Text("monsterId", "0").Split(',').Length is not (1 or RunPlace.DungeonsInArea)))
            Report(thing, "monsterId", $"one monster, or one for each of the {RunPlace.DungeonsInArea} dungeons of an area");
        foreach (var plan in plans)
        {
            foreach (var thing in plan.ObjectsOf("design"))
            {
                if (thing.Class is nameof(ADestructible) or nameof(AExplosable))
                    HasOwnStages(thing, plan.Theme);
                // The property is tested first, because most choices below it go through the
                // overload that does this, but this one reads a text. A choice of 0 means no
                // monster and passes.
                if (thing.Properties.Has("monsterId"))
                    Has<RowMonsterNew>(thing, "monsterId", plan.Run.ChooseMonster(thing.Properties.Text("monsterId")));
                // The run's own method turns the number on the map into the row id, so the check
                // follows the same choice for each dungeon.
                foreach (var name in drops)
                    Has<RowItemDrop>(thing, name, plan.Run.ChooseDrop);
                foreach (var name in shops)
                    Has<RowShop>(thing, name, plan.Run.ChooseShop);
            }
        }
    }

    // Checks that an area which has its own drawing of a thing also has those of its damaged states. Otherwise it would turn into the
    // original when it is hit.
    private void HasOwnStages(MapObject thing, RoomTheme theme)
    {
        var sprite = thing.Properties.Text("sprite");
        var folder = Path.GetDirectoryName(theme.NameOf(sprite));
        // Only states that exist under the plain name are compared, so a thing without a "-deadly"
        // drawing isn't asked for one. If the theme turns "box" into "snow/box" but leaves
        // "box-bits" as it is, the folders differ and the state is reported.
        foreach (var stage in stages.Select(ending => sprite + ending).Where(keys.Sprites.Contains))
        {
            if (Path.GetDirectoryName(theme.NameOf(stage)) != folder)
                Report(thing, "sprite", $"'{folder}' has its own '{Path.GetFileName(sprite)}', but no '{Path.GetFileName(stage)}'");
        }
    }

    /// <summary>
    /// An empty name passes. The kind only replaces the property's name in the message, so that a
    /// wrong localizeKey reads "there is no text".
    /// </summary>
    private void Named(MapObject thing, string name, IReadOnlySet<string> known, string? kind = null)
    {
        if (thing.Properties.Text(name) is { Length: > 0 } key && !known.Contains(key))
            Report(thing, name, $"there is no {kind ?? name} '{key}'");
    }

    /// <summary>
    /// The choice is made only if the object has the property, so absent ones are never translated
    /// into an id.
    /// </summary>
    private void Has<TRow>(MapObject thing, string name, Func<int, int> choose)
        where TRow : struct, ITableRow
    {
        if (thing.Properties.Has(name))
            Has<TRow>(thing, name, choose(thing.Properties.Whole(name)));
    }

    /// <summary>Checks that a row with this id exists; 0 stands for none.</summary>
    private void Has<TRow>(MapObject thing, string name, int id)
        where TRow : struct, ITableRow
    {
        if (id != 0 && !keys.Ids<TRow>().Contains(id))
            Report(thing, name, $"there is no {typeof(TRow).Name} {id}");
    }

    private void Report(MapObject thing, string name, string text) =>
        faults.Add(thing.Properties.Path, thing.Properties.Fault(name, text).Message);
}
