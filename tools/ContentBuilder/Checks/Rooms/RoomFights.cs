/*
 * Checks the rooms whose type has a fight, for what a fight needs to start, go on and end. The
 * clock and the waves are read once from the map, because they don't depend on the dungeon.
 * Monsters and their weapons are looked at in each plan, since the same spawner may stand for
 * another monster in another dungeon. Weapons are built by PlayedGame, so that their components
 * can be asked what they need in the room.
 */
using Balance;
using Engine;
using Engine.Maps;
using Game.Fights.Weapons;
using Game.Rooms.Giant;
using Game.Rooms.Monsters;
using Game.Rooms.Parts;
using Game.Rooms.Pigs;
using Game.Rooms.Timing;

namespace ContentBuilder.Checks.Rooms;

/// <summary>Checks that a room with a fight has a time limit, waves, and as many monsters as the balance assumes.</summary>
internal sealed class RoomFights(PlayedGame game, ITableStore tables, Faults faults)
{
    private const int ShortestSec = 30;
    private const int LongestSec = 180;

    public void Check(TiledMap map, IReadOnlyList<RoomPlan> plans)
    {
        var type = map.Properties.Choice<RoomType>("RoomType");
        if (!type.HasFight())
            return;
        CheckClock(map);
        CheckWaves(map);
        if (!map.Objects.Any(thing => thing.Class is nameof(AMonsterSpawner) or nameof(ABoss5) or nameof(ATreasureBigPig)))
            faults.Add(new Place(map.Path, 1), "nobody is there to fight");
        // Only plain monster rooms outside the tutorial are counted, and only for dungeons that
        // belong to an area. The places for attacks are checked in all plans.
        if (type == RoomType.Monster && !map.Properties.Flag("Tutorial"))
            CountMonsters(map, plans.Where(plan => plan.Run.IsInArea));
        foreach (var plan in plans)
            CheckPlaces(plan);
    }

    private void CheckClock(TiledMap map)
    {
        var clocks = map.Objects.Where(thing => thing.Class == nameof(ATimer)).ToList();
        // None and several are both wrong. The loop below still looks at each clock there is.
        if (clocks.Count != 1)
            faults.Add(new Place(map.Path, 1), $"a fight has one {nameof(ATimer)}, not {clocks.Count}: without it the room never clears");
        // Both limits are allowed: 30 and 180 pass, 29 and 181 don't. An infinite clock may have
        // any time.
        foreach (var clock in clocks.Where(clock => !clock.Properties.Flag("isInfinite") && clock.Properties.Number("time") is < ShortestSec or > LongestSec))
            Report(clock, $"time must lie between {ShortestSec} and {LongestSec} seconds");
    }

    private void CheckWaves(TiledMap map)
    {
        // Sorted by step, so the order of the waves in the map file doesn't matter.
        var waves = map.Objects.Where(thing => thing.Class == nameof(AMonsterSpawnerGroup)).OrderBy(wave => wave.Properties.Whole("step")).ToList();
        var before = 0;
        foreach (var wave in waves)
        {
            var step = wave.Properties.Whole("step");
            // Several waves may share a step, so 1, 1, 2 passes. With 1, 3, 4 only the 3 is
            // reported, because the comparison goes on from the step just seen. The extra test for
            // 0 is needed since the count starts there, and a first step of 0 would otherwise pass
            // as a repeat.
            if (step != before && step != before + 1 || step == 0)
                Report(wave, $"step {step} follows {before}");
            before = step;
            // A parent that can't be found gives null here and is reported like one of the wrong
            // class.
            if (map.Find(wave.Properties.Whole("parent"))?.Class != nameof(AMonsterSpawnerProcessor))
                Report(wave, $"its parent is no {nameof(AMonsterSpawnerProcessor)}, so it never comes");
            if (wave.Properties.Number("nextSec") <= 0)
                Report(wave, "nextSec must be above 0");
            if (!map.Objects.Any(thing => thing.Class == nameof(AMonsterSpawner) && thing.Properties.Whole("parent") == wave.Id))
                Report(wave, "nobody comes with it");
        }
    }

    private void CountMonsters(TiledMap map, IEnumerable<RoomPlan> plans)
    {
        // Dungeons with the same count and the same expected number share a group, so they are
        // named together in one fault. If the curve gives 12, then 12 and 13 monsters pass, while
        // 11 and 14 are reported.
        foreach (var alike in plans.GroupBy(plan => (Count: MonstersOf(plan).Count(), Right: Curve.Monsters(plan.Run.Dungeon)), plan => plan.Run.Dungeon))
        {
            var (count, right) = alike.Key;
            if (count != right && count != right + 1)
                faults.Add(new Place(map.Path, 1), $"{count} monsters, where a fight of dungeon {string.Join(", ", alike)} has {right} or {right + 1}");
        }
    }

    /// <summary>Checks the places that some attacks need in their room.</summary>
    private void CheckPlaces(RoomPlan plan)
    {
        // The nodes are looked for in the layer "room", whereas the spawners come from "design".
        var (calls, rocks) = (plan.ObjectsOf("room").Count(thing => thing.Class == nameof(AMapSummonNode)), plan.ObjectsOf("room").Any(thing => thing.Class == nameof(AMapDamageNode)));
        foreach (var (spawner, id) in MonstersOf(plan))
        {
            foreach (var weapon in WeaponsOf(id))
            {
                // Each summoned monster needs a node of its own: three ids with two nodes are
                // reported, more nodes than ids are fine. For the falling ceiling below, one node
                // is enough.
                if (weapon.Get<AWeaponSummon>() is { } summon && summon.summonMonsterIds.Length > calls)
                    Report(spawner, $"monster {id} calls {summon.summonMonsterIds.Length} others, for whom there must be as many {nameof(AMapSummonNode)}");
                if (weapon.Get<AWeaponMap>() != null && !rocks)
                    Report(spawner, $"monster {id} lets the ceiling fall, which needs an {nameof(AMapDamageNode)}");
            }
        }
    }

    /// <summary>
    /// Gives the spawners with the monster chosen for the plan's dungeon. A missing property counts
    /// as "0", and a spawner whose choice is 0 is dropped, so it doesn't add to the count in that
    /// dungeon.
    /// </summary>
    private static IEnumerable<(MapObject Spawner, int Id)> MonstersOf(RoomPlan plan) => plan.ObjectsOf("design")
        .Where(thing => thing.Class == nameof(AMonsterSpawner))
        .Select(thing => (thing, plan.Run.ChooseMonster(thing.Properties.Text("monsterId", "0"))))
        .Where(monster => monster.Item2 != 0);

    /// <summary>
    /// Empty weapon slots are 0 and skipped. A template that couldn't be built is null, and OfType
    /// drops it. PlayedGame remembers what it built, so monsters with the same weapon get the same
    /// entity here, which must not be changed or destroyed.
    /// </summary>
    private IEnumerable<Entity> WeaponsOf(int monster)
    {
        var row = tables.FindMonsterNew(monster);
        return new[] { row.WeaponId1, row.WeaponId2, row.WeaponId3 }.Where(id => id != 0)
            .Select(id => game.Build(tables.FindWeaponNew(id).Path).Built).OfType<Entity>();
    }

    private void Report(MapObject thing, string what) => faults.Add(thing.Properties.Path, thing.Fault($"{thing.Class}: {what}").Message);
}
