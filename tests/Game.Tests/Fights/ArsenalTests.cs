using System.Numerics;
using Game.Characters;
using Game.Characters.Monsters;

namespace Game.Tests.Fights;

public sealed class ArsenalTests
{
    private const int Dummy = 604;

    [Test]
    public void Every_gun_of_the_hero_hurts_who_stands_before_him_and_who_stands_far_off()
    {
        using var arena = new Arena();
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(2, 0, 0));
        var failures = new List<string>();
        foreach (var row in arena.Game.Framework.GetTableStore().GetRows<RowWeaponNew>().Where(row => row.Id < 5000 && row.Category != WeaponCategory.Throw))
        {
            arena.Game.Run(arena.Mode.ChangeFixedWeapon(row.Id, 0));
            foreach (var distance in new[] { 0.4f, 0.8f * row.Range })
            {
                dummy.SetHealth(1000000, 1000000, 0);
                dummy.Transform.Position = arena.Hero.Transform.Position + new Vector3(distance, 0, 0);
                for (var i = 0; i < 30 && dummy.GetHp() == 1000000; i++)
                    arena.Game.Step(0.1);
                if (dummy.GetHp() == 1000000)
                    failures.Add($"{row.Path} at {distance}");
            }
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
    }

    [Test]
    public void Every_grenade_hurts()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(4, 0, 0));
        var failures = new List<string>();
        foreach (var row in WeaponNewQueries.GetWeaponsByCategory(arena.Game.Framework.GetTableStore(), WeaponCategory.Throw))
        {
            arena.Game.Run(arena.Mode.ChangeThrowWeapon(row.Id, 1));
            dummy.SetHealth(1000000, 1000000, 0);
            arena.Hero.Throw();
            arena.Game.Step(3);
            if (dummy.GetHp() == 1000000)
                failures.Add(row.Path);
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
    }

    [Test]
    public void Every_monster_comes_hurts_and_dies()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var failures = new List<string>();
        foreach (var row in arena.Game.Framework.GetTableStore().GetRows<RowMonsterNew>().Where(row => row.Id < 1000 && row.WeaponId1 > 0))
        {
            arena.Hero.Transform.Position = Vector3.Zero;
            arena.Hero.SetHealth(1000000, 1000000, 0);
            var monster = arena.PlaceReadyMonster(row.Id, new Vector3(3, 1, 0));
            for (var i = 0; i < 300 && arena.Hero.GetHp() == 1000000; i++)   // a ram that begins too close runs past him
            {
                arena.Game.Step(0.1);
                if (!monster.IsActive())
                    monster = arena.PlaceReadyMonster(row.Id, new Vector3(3, 1, 0));   // he evaded the only blast
            }
            if (arena.Hero.GetHp() == 1000000)
                failures.Add($"{row.Path} hurts nobody");
            for (var i = 0; i < 4; i++)
            {
                foreach (var one in arena.Game.Runtime.Scenes.FindAll<AMonster>())   // some have called others, some are hiding
                    one.Hit(new HitInfo { Damage = 1000000 });
                arena.Game.Step(0.8);
            }
            if (monster.IsActive())
                failures.Add($"{row.Path} stays");
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
    }
}
