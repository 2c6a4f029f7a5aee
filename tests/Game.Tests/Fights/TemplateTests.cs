using System.Numerics;
using Engine.Animation;
using Game.Effects;
using Game.Weapons;

namespace Game.Tests.Fights;

/// <summary>Clips say when a monster is there, when a shot leaves and when a body is gone: without an event the game stands still.</summary>
public sealed class TemplateTests
{
    [Test]
    public void Clips_of_figures_weapons_and_shots_raise_what_the_fight_waits_for_and_somebody_hears_it()
    {
        using var arena = new Arena();
        var tables = arena.Game.Framework.GetTableStore();
        var weapons = tables.GetRows<RowWeaponNew>();
        var keys = tables.GetRows<RowMonsterNew>().Select(row => row.Path).Concat(tables.GetRows<RowHeroNew>().Select(row => row.Path))
            .Concat(weapons.Select(row => row.Path)).Concat(weapons.Select(row => row.DamagePath)).Distinct()
            .Where(key => key is not ("None" or "Boss/giant"));   // the giant is made of several bodies
        var failures = new List<string>();
        foreach (var key in keys)
        {
            if (arena.Game.Runtime.Assets.TryBuild(key) is { } template)
                failures.AddRange(Check(key, template));
            else
                failures.Add($"{key} cannot be built");
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
    }

    [Test]
    public void Every_effect_ends_and_goes_back_to_its_pool()
    {
        using var arena = new Arena();
        var effects = EffectKit.Names.Select(name => AEffect.Show(arena.Hero, "Effect/" + name, Vector3.One)!).ToList();
        arena.Game.Step(3);
        Assert.That(effects.Where(effect => effect.IsActive()).Select(effect => effect.GetName()), Is.Empty);
    }

    private static IEnumerable<string> Check(string key, Entity template)
    {
        var animators = new List<Animator>();
        template.GetAllInChildren(animators, includeInactive: true);
        foreach (var animator in animators)
        {
            foreach (var state in animator.Controller.States.Values)
            {
                var raised = state.Clip.Events.Select(one => one.Method).ToList();
                foreach (var method in raised.Where(method => !IsHeard(animator.Entity, method)))
                    yield return $"{key}: nobody hears {method} of {state.Name}";
                if (FindNeeded(key, template, state.Name) is { } needed && !raised.Contains(needed))
                    yield return $"{key}: {state.Name} does not raise {needed}";
            }
        }
    }

    private static string? FindNeeded(string key, Entity template, string state) => (key.Split('/')[0], state) switch
    {
        ("Monster" or "Boss", "Spawn") => "AniEventSpawned",
        ("Monster" or "Boss", "Dead") => "AniEventDead",
        ("Weapon" or "MonsterWeapon", "Fire") when template.Get<AWeaponThrow>() == null => "AniEventFire",
        _ => null,
    };

    private static bool IsHeard(Entity entity, string method)
    {
        for (var above = entity; above != null; above = above.Parent)
        {
            if (above.Hears(method))
                return true;
        }
        return false;
    }
}
