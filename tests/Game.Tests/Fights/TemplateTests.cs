using System.Numerics;
using Engine.Animation;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;

namespace Game.Tests.Fights;

/// <summary>Checks the events of animations. They say when a monster has appeared, when a shot leaves and when a body is gone, and the fight waits for them.</summary>
public sealed class TemplateTests
{
    [Test]
    public void Clips_of_figures_weapons_and_shots_raise_what_the_fight_waits_for_and_somebody_hears_it()
    {
        using var arena = new Arena();
        var tables = arena.Game.Framework.GetTableStore();
        var weapons = tables.GetRows<RowWeaponNew>();
        var keys = tables.GetRows<RowMonsterNew>().Select(row => row.Path).Concat(tables.GetRows<RowTreasurePig>().Select(row => row.Path)).Concat(tables.GetRows<RowHeroNew>().Select(row => row.Path))
            .Concat(weapons.Select(row => row.Path)).Concat(weapons.Select(row => row.DamagePath)).Distinct()
            .Where(key => key is not ("None" or "Boss/giant" or "Boss/feast/giant"));   // the giant consists of several bodies, and has no such events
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

    /// <summary>The name of a mark contains its size, which must not depend on the computer's language.</summary>
    [Test, SetCulture("de-DE")]
    public void Marks_are_as_large_on_computers_that_write_numbers_with_a_comma()
    {
        using var arena = new Arena();
        var marks = arena.Game.Framework.GetTableStore().GetRows<RowWeaponNew>().Select(row => row.Path).Distinct()
            .Select(key => arena.Game.Runtime.Assets.TryBuild(key)?.Get<AWeapon>()?.aimPath ?? "").ToList();
        Assert.That(marks, Has.Some.EqualTo("Aim/Cone/1.9"));
        Assert.That(marks.Where(mark => mark.Contains(',')), Is.Empty);
    }

    [Test]
    public void Whatever_a_monster_does_it_comes_to_an_end_by_itself()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var paths = arena.Game.Framework.GetTableStore().GetRows<RowMonsterNew>().Select(row => row.Path).Distinct().Where(path => path is not ("Boss/giant" or "Boss/feast/giant"));
        var monsters = paths.Select(path => arena.Game.Framework.Take<AMonster>(path)!).ToList();
        monsters.ForEach(monster => monster.Model!.Spawn());   // bosses appear only when they are told to
        arena.Game.Step(1.5);
        var stuck = new List<string>();
        foreach (var state in new[] { "Attack", "Attack1", "Attack2", "Charge", "AttackRush", "Rest", "Enrage" })
        {
            var actors = monsters.Where(monster => monster.Model!.GetAnimator()!.Controller.States.ContainsKey(state)).ToList();
            actors.ForEach(monster => monster.Model!.GetAnimator()!.Play(state));
            actors.ForEach(monster => monster.Model!.AttackFinish());
            arena.Game.Step(6);
            stuck.AddRange(actors.Where(monster => !monster.Model!.IsIdleOrRun() || !monster.IsTargetable()).Select(monster => $"{monster.GetName()} after {state}"));
        }
        Assert.That(stuck, Is.Empty);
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
                foreach (var effect in state.Clip.Events.Where(one => one.Method == "AniEventEffect" && !EffectKit.Names.Contains($"{one.Argument}".Replace("Effect/", ""))))
                    yield return $"{key}: {state.Name} shows {effect.Argument}, which does not exist";
            }
        }
    }

    // The event that the game waits for in this state. Without it a monster would never wake up, a shot never leave, or a body never go.
    private static string? FindNeeded(string key, Entity template, string state) => (key.Split('/')[0], state) switch
    {
        ("Monster" or "Boss", "Spawn") => "AniEventSpawned",
        ("Monster" or "Boss", "Dead") => "AniEventDead",
        ("Monster", "Away") => "AniEventPortal",
        ("Monster", "Rest") when Raises(template, "AniEventStopTarget") => "AniEventStartTarget",
        ("Weapon" or "MonsterWeapon", "Fire") when template.Get<AWeaponThrow>() == null => "AniEventFire",
        (_, "Sweep") when template.Get<AMeleeDamage>() != null => "AnimationCompleted",
        _ => null,
    };

    private static bool Raises(Entity template, string method)
    {
        var animators = new List<Animator>();
        template.GetAllInChildren(animators, includeInactive: true);
        return animators.SelectMany(animator => animator.Controller.States.Values).Any(state => state.Clip.Events.Any(one => one.Method == method));
    }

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
