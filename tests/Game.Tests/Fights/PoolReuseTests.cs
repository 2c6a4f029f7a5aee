/*
 * Wears out monsters, a treasure pig, weapons and their shots in one long game, and then checks
 * that what the pools hand out again equals a newly built object. The test first plays everything,
 * so that the pools hold used objects, and only then calls Compare for each key. Compare describes
 * a used and a fresh object with Describe, which turns the entity tree and the fields found by
 * reflection into named strings. A name whose strings differ is reported as a line of text, and
 * the test passes when no line is left.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;
using Game.Rooms.Pigs;

namespace Game.Tests.Fights;

public sealed class PoolReuseTests
{
    // Members that may differ: ids, values that each life or shot sets before it reads them, and places of earlier journeys.
    private static readonly string[] passing =
    [
        "allocation", "poolName", "strafeLeft", "deadline", "AMonsterPattern", "currentWaypoint", "lastVelocity", ".from", ".to", ".near", ".hits",
        ".points", ".firstHit", ".traceStart", ".showUntil", ".hud",
    ];

    [Test]
    public void Whoever_comes_back_from_a_pool_is_as_good_as_new()
    {
        using var arena = new Arena();
        var tables = arena.Game.Framework.GetTableStore();
        // One row for each Path is enough, because objects are taken by that key and rows with the
        // same path share it.
        var monsters = tables.GetRows<RowMonsterNew>().Where(row => row.Id < 1000 && row.WeaponId1 > 0).DistinctBy(row => row.Path).ToList();
        foreach (var row in monsters)
        {
            arena.Hero.SetHealth(100000, 100000, 0);
            arena.PlaceReadyMonster(row.Id, new Vector3(2, 1, 0));
            arena.Game.Step(3);
            for (var i = 0; i < 3; i++)   // a monster that hides needs another hit
            {
                // Whatever monsters are in the scene get hit, so helpers called up during the
                // fight are killed too.
                foreach (var one in arena.Game.Runtime.Scenes.FindAll<AMonster>())
                    one.Hit(new HitInfo { Damage = 1000000, Direction = Vector3.UnitX, Force = 1 });
                arena.Game.Step(1);
            }
        }

        var pig = arena.Game.Framework.Take<ATreasurePig>("Monster/treasure-pig")!;
        pig.SetUp(dungeonId: 1, floor: 1, new Vector3(3, 1, 0));
        pig.Spawn();
        arena.Game.Step(3);
        // A light hit comes before the deadly one, so the pig also goes through being hurt and may
        // leave traces of that.
        pig.Hit(new HitInfo { Damage = 1, Direction = Vector3.UnitX, Force = 1 });
        pig.Hit(new HitInfo { Damage = 1000000, Direction = Vector3.UnitX, Force = 1 });
        arena.Game.Step(2);

        // The dummy comes only now, since the rounds above would have killed it along with the
        // others.
        var dummy = arena.PlaceReadyMonster(604, new Vector3(0.8f, 0, 0));
        var guns = tables.GetRows<RowWeaponNew>().Where(row => row is { Id: < 5000, Category: WeaponCategory.Moving or WeaponCategory.Fixed }).ToList();
        foreach (var row in guns)
        {
            // The dummy is brought back to 0.8 beside the hero for each weapon, in case the fight
            // has moved either of them.
            dummy.Transform.Position = arena.Hero.Transform.Position + new Vector3(0.8f, 0, 0);
            arena.Game.Run(arena.Mode.ChangeFixedWeapon(row.Id, 0));
            arena.Game.Step(2);
        }
        // One more change makes the hero lay down the last weapon of the list as well, and the
        // wait lets its shots end before the comparison.
        arena.Game.Run(arena.Mode.ChangeFixedWeapon(2101, 0));
        arena.Game.Step(3);

        var differences = monsters.SelectMany(row => Compare<AMonster>(arena, row.Path)).ToList();
        foreach (var row in monsters.Select(row => tables.FindWeaponNew(row.WeaponId1)).Concat(guns).DistinctBy(row => row.Path))
        {
            differences.AddRange(Compare<AWeapon>(arena, row.Path));
            differences.AddRange(Compare<ADamage>(arena, row.DamagePath));
        }
        differences.AddRange(Compare<ATreasurePig>(arena, "Monster/treasure-pig"));
        // Joining the lines makes a failure print each difference by name. Distinct drops repeats,
        // as several weapons may use the same DamagePath.
        Assert.That(string.Join("\n", differences.Distinct()), Is.Empty);
    }

    private static IEnumerable<string> Compare<T>(Arena arena, string key)
        where T : SceneObject
    {
        // When nothing can be taken for the key, it adds no differences.
        if (arena.Game.Framework.Take<T>(key) is not { } used)
            return [];
        // A new pool set has nothing stored, so its Allocate has to build the object and gives the
        // state to compare with.
        var (before, now) = (Describe(arena.Game.Run(new SceneObjectPoolSet().Allocate<T>(key))!), Describe(used));
        used.Restore();
        // Names from both sides are joined, so a part or field that exists on one side only is
        // reported too, with an empty value on the other.
        return before.Keys.Union(now.Keys)
            .Where(name => before.GetValueOrDefault(name) != now.GetValueOrDefault(name))
            .Select(name => $"{key} {name}: {before.GetValueOrDefault(name)} -> {now.GetValueOrDefault(name)}");
    }

    private static Dictionary<string, string> Describe(SceneObject one)
    {
        var values = new Dictionary<string, string>();
        Add(one.Entity, "");
        return values;

        // Paths are made of child positions, so "/0/1/place" is the placement of the second child
        // of the first child. A child left over from an earlier life therefore appears as
        // additional names. Components that match none of the three checks are passed over.
        void Add(Entity entity, string path)
        {
            var place = entity.Transform;
            values[path + "/place"] = $"{place.LocalPosition} {place.LocalAngle} {place.LocalScale} {entity.Layer} {entity.ActiveSelf}";
            foreach (var component in entity.Components)
            {
                if (component is Collider collider)
                    values[$"{path}/{component.GetType().Name}"] = $"{collider.Enabled}";
                else if (component is Rigidbody body)
                    values[$"{path}/{component.GetType().Name}"] = $"{body.Simulated} {body.Velocity} {body.AngularVelocity} {body.LinearDamping}";
                else if (component is SceneObject)
                    AddFields(component, $"{path}/{component.GetType().Name}", 0);
            }
            for (var i = 0; i < entity.Children.Count; i++)
                Add(entity.Children[i], $"{path}/{i}");
        }

        // The object's own fields have depth 0, and plain objects from Game namespaces are
        // followed down to depth 2, which also stops circular references. Components, entities and
        // delegates are noted only as "there" or "null", since following them would lead out of
        // the object.
        void AddFields(object owner, string path, int depth)
        {
            // The walk goes up type by type because reflection does not return the private fields
            // of a base class with those of the derived one. It stops at the first Engine type.
            for (var type = owner.GetType(); type != null && type.Namespace?.StartsWith("Engine", StringComparison.Ordinal) == false; type = type.BaseType)
            {
                foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                {
                    // Entries match as plain parts of the path and field name, with case.
                    // "AMonsterPattern" thus leaves out whatever lies below a component of that
                    // name, and ".to" also covers fields that only begin with "to".
                    if (passing.Any($"{path}.{field.Name}".Contains))
                        continue;
                    var value = field.GetValue(owner);
                    var name = $"{path}.{field.Name}";
                    // Collections are compared by count alone, so other contents of the same
                    // number are not noticed.
                    if (value is ICollection list)
                        values[name] = $"{list.Count} in it";
                    else if (value is null or ValueType or string)
                        values[name] = value?.ToString() ?? "null";
                    else if (depth < 2 && value is not (Component or Entity or Delegate) && value.GetType().Namespace?.StartsWith("Game", StringComparison.Ordinal) == true)
                        AddFields(value, name, depth + 1);
                    else
                        values[name] = "there";
                }
            }
        }
    }
}
