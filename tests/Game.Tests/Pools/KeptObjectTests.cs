using System.Reflection;
using Engine.Drawing;
using Game.Tests.Rooms;

namespace Game.Tests.Pools;

/// <summary>Checks that objects from a pool are like new when they are used again.</summary>
public sealed class KeptObjectTests
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Members that may differ, because they are set before each use or have no effect.</summary>
    private static readonly HashSet<string> setAnew =
    [
        "SceneObject.allocation", "AAcquireItem.Amount", "AAim.Size", "AHitRay.laneAge", "AHitRay.traceStart", "AMonster.Haste", "AMonsterPattern.isCalm",
        "AShopItem.displayId", "Barrels.speed", "Barrels.spin", "Barrels.way", "HitReaction.isFlashing",
    ];

    [TestCase(3)]
    [TestCase(32, Description = "in the second world, where some fight in another way")]
    [TestCase(42, Description = "where other stones fall from the ceiling")]
    [Category("Slow")]
    public void Nothing_of_its_last_use_is_left_on_what_a_pool_lends_out(int dungeon)
    {
        using var folder = new TemporaryFolder();
        using var played = new PlayedDungeon(folder.Path, dungeon, seed: 1);
        played.Play(seconds: 150);
        var keys = CheckAll(played.Game);
        Assert.That(keys, Has.Some.StartsWith("Monster/").And.Some.StartsWith("MonsterWeapon/").And.Some.StartsWith("Damage/").And.Some.StartsWith("Effect/"));
        Assert.That(keys, Has.None.StartsWith("Hero/"));
    }

    /// <summary>
    /// Compares all numbers, switches, texts and events of whatever waits in a pool now, and returns the names of these pools. If this finds a member of
    /// yours, set it back in <c>OnAllocate</c> or <c>OnRestore</c>.
    /// </summary>
    internal static HashSet<string> CheckAll(TestGame game)
    {
        var keys = game.Runtime.Scenes.Persistent.Roots.Select(static root => root.Name).Where(static name => name.EndsWith(Remains.Waiting, StringComparison.Ordinal))
            .Select(static name => name[..^Remains.Waiting.Length]).ToHashSet();
        Assert.Multiple(() =>
        {
            foreach (var key in keys)
            {
                var used = game.Run(game.Framework.SceneObjectFactory.Allocate<SceneObject>(key))!;
                var fresh = (SceneObject)used.Clone();
                fresh.OnAllocate();
                Compare(used.Entity, fresh.Entity, key);
            }
        });
        return keys;
    }

    private static void Compare(Entity used, Entity fresh, string path)
    {
        foreach (var (one, other) in used.Components.Zip(fresh.Components))
        {
            Assert.That(PicturesOf(one), Is.EqualTo(PicturesOf(other)), $"pictures of {path}");
            for (var type = one.GetType(); type.Assembly != typeof(Component).Assembly; type = type.BaseType!)
            {
                foreach (var field in type.GetFields(Own))
                {
                    var name = $"{type.Name}.{field.Name.Split('<', '>') switch { [_, var property, _] => property, _ => field.Name }}";
                    if ((IsState(field.FieldType) || type.GetEvent(field.Name, Own) != null) && !setAnew.Contains(name))
                        Assert.That(field.GetValue(one), Is.EqualTo(field.GetValue(other)), $"{name} of {path}");
                }
            }
        }
        foreach (var (one, other) in used.Children.Zip(fresh.Children))
            Compare(one, other, $"{path}/{one.Name}");
    }

    private static IEnumerable<Sprite?> PicturesOf(Component part) => part switch
    {
        SpriteRenderer shown => [shown.Sprite],
        ParticleSystem particles => particles.Frames,
        _ => [],
    };

    // Whether a field of this type has to be reset. Points in time and places need not be.
    private static bool IsState(Type type) =>
        type.IsEnum || type == typeof(bool) || type == typeof(int) || type == typeof(float) || type == typeof(string);
}
