using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;

namespace Game.Places.Summons;

internal static class SummonKit
{
    /// <summary>The monsters that carry items, by the names of their templates.</summary>
    private static readonly Dictionary<string, string> carriers = new()
    {
        ["MonsterDefence01"] = "goblin",
        ["MonsterDefence02"] = "slime",
        ["MonsterDefence03"] = "skeleton",
        ["MonsterDefenceHero"] = "yeti",
    };

    private static readonly AnimatorController swirl = new AnimatorController()
        .Trigger("20Success")
        .State("Swirl", new Clip(6, loops: true).Move("Swirl", Channel.Angle, static time => 360 * time))
        .State("Success", new Clip(1.2f)
            .Move("Swirl", Channel.Angle, static time => 1080 * time)
            .Move("", Channel.ScaleX, static time => 1 + (0.12f * MathF.Sin(time * MathF.PI * 6) * (1 - time)))
            .Move("", Channel.ScaleY, static time => 1 + (0.12f * MathF.Sin(time * MathF.PI * 6) * (1 - time))))
        .When("Swirl", "Success", "20Success")
        .Then("Success", "Swirl");

    /// <param name="name">the part of the key after "MonsterDefence/"</param>
    public static Entity? BuildCarrier(string name)
    {
        if (!carriers.TryGetValue(name, out var monster) || MonsterKit.BuildExtra<AMonsterDefence>(monster, handsUp: true) is not { } carrier)
            return null;
        carrier.Get<AMonsterDefence>()!.aura = AddAura(carrier);
        return carrier;
    }

    /// <summary>Adds figures that wait in the hall until the first summon. The player does not get what they carry.</summary>
    public static Entity AddWaiting(Entity hall, float lane)
    {
        var waiting = new Entity("Waiting", hall);
        foreach (var (name, cargo, x, y, size) in new[] { ("MonsterDefence01", "dungeon/chest-silver", 1.4f, -0.2f, 0.8f), ("MonsterDefence02", "pickup/gift-golden", 2.7f, 0, 0.7f) })
        {
            if (BuildCarrier(name) is not { } carrier)
                continue;
            carrier.SetParent(waiting, keepWorldPlace: false);
            carrier.Transform.SetLocalPlace(new Vector3(x, lane, 0), 0, new Vector3(-1, 1, 1));
            var thing = new Entity(cargo, FindHand(carrier));
            thing.Transform.SetLocalPlace(new Vector3(0, y, 0), 0, new Vector3(size, size, 1));
            thing.Add(new SpriteRenderer()).SetSprite(cargo);
        }
        return waiting;
    }

    private static Entity FindHand(Entity carrier) =>
        carrier.GetAllInChildren<ABone>(includeInactive: true).Find(bone => bone.boneType == BoneType.LeftHand)!.Entity;

    private static AGradeAura AddAura(Entity carrier)
    {
        var aura = new Entity("Aura", FindHand(carrier));
        aura.SetActive(false);
        return aura.Add(new AGradeAura { light = Glow("fx/light", 0.5f), rays = Glow("ui/rays", 0.24f) });

        SpriteRenderer Glow(string sprite, float size)
        {
            var glow = new Entity(sprite, aura);
            glow.Transform.LocalScale = new Vector3(size, size, 1);
            var renderer = glow.Add(new SpriteRenderer { Order = -1, Blend = Blend.Added });
            renderer.SetSprite(sprite);
            return renderer;
        }
    }

    public static Animator AddPortal(Entity hall, Vector2 foot)
    {
        var portal = new Entity("Portal", hall);
        portal.Transform.LocalPosition = new Vector3(foot, 0);
        portal.Add(new SpriteRenderer { Layer = SortingLayer.OnGround }).SetSprite("dungeon/portal");
        return portal.Add(new Animator { Controller = swirl });
    }
}
