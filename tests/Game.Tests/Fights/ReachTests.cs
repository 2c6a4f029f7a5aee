using System.Numerics;
using Game.Fights.Characters.Heroes;
using Game.Play;

namespace Game.Tests.Fights;

public sealed class ReachTests
{
    [TestCase(false)]
    [TestCase(true)]
    public void Every_gun_hits_whoever_it_may_fire_at(bool hasTalents)
    {
        using var arena = new Arena(seed: 3);
        if (hasTalents)
            ReachFarther(arena);
        var store = arena.Game.Framework.GetTableStore();
        var dummy = arena.PlaceReadyMonster(604, Vector3.Zero);
        var (hero, mode) = (arena.Hero, (DungeonMode)arena.Game.Framework.GetCurrentMode()!);
        var guns = store.GetRows<RowWeaponNew>().Where(row => row.Category is WeaponCategory.Fixed or WeaponCategory.Moving or WeaponCategory.Fever);
        var tooShort = new List<string>();
        (hero.Transform.Position, dummy.Transform.Position) = (new Vector3(-9, 0, 0), new Vector3(-7, 0, 0));
        arena.Game.RunUntil(() => dummy.GetHp() < dummy.GetHpMax(), 10);   // the hero has to see the dummy at which he fires
        foreach (var gun in guns)
        {
            arena.Game.Run(mode.ChangeFixedWeapon(gun.Id, 0));
            hero.Transform.Position = new Vector3(-9, 0, 0);
            dummy.Transform.Position = new Vector3(-7, 0, 0);
            arena.Game.RunUntil(() => hero.GetTarget() != null && hero.GetFireState() == FireState.FixedFire, 5);
            var far = 17f;
            do
            {
                far -= 0.25f;
                dummy.Transform.Position = new Vector3(-9 + far, 0, 0);
            }
            while (!hero.GetFixedWeapon()!.IsInRange(dummy));
            var health = dummy.GetHp();
            for (var i = 0; i < 60 * 6 && dummy.GetHp() == health; i++)
            {
                dummy.Transform.Position = new Vector3(-9 + far, 0, 0);   // puts the dummy back after each push
                if (!hero.IsMoving())
                    hero.Transform.Position = new Vector3(-9, 0, 0);
                arena.Game.Step();
            }
            if (dummy.GetHp() == health)
                tooShort.Add($"{gun.Path} at {far}");
        }
        Assert.That(tooShort, Is.Empty);
    }

    // Gives the hero's guns a larger range: by a star of the hero Granny, and by her companion.
    private static void ReachFarther(Arena arena)
    {
        const int Granny = 4;
        const int Companion = 1135;
        var (data, range) = (DataBase.Current, arena.Hero.GetFixedWeapon()!.GetRange());
        data.GetLobby().GetHeroDatas().GetHero(Granny).SetStar(3);
        data.GetLobby().GetInventory().AddItem(Companion, 1);
        data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, data.GetLobby().GetInventory().FindItem(Companion).GetUid());
        data.GetDungeon().GetHero().SetId(Granny);
        arena.Game.Run(arena.Hero.SetUp(data.GetDungeon().GetHero()));
        Assert.That(arena.Hero.GetFixedWeapon()!.GetRange() / range, Is.EqualTo(1.2f).Within(0.01f));
    }
}
