using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Places.Summons;

namespace Game.Tests.Fights;

/// <summary>Tests the monsters of cut scenes and quick runs, which fall after as many hits as the scene wants.</summary>
public sealed class ExtraTests
{
    private static readonly HitInfo scratch = new() { Damage = 1, Direction = Vector3.UnitX };

    [Test]
    public void The_welcome_falls_on_the_third_or_fourth_hit()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var monster = Place<AMonsterCutScene>(arena);
        monster.SetUp();
        Assert.That(CountHits(monster), Is.InRange(3, 4));
    }

    [TestCase(1)]
    [TestCase(12)]
    public void In_a_quick_run_each_takes_one_magazine_and_can_come_again(int hits)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var monster = Place<AMonsterQuickDungeon>(arena);
        for (var i = 0; i < 2; i++)
        {
            monster.SetUp(new Vector3(5, 1, 0), new Vector3(2, 1, 0), hits);
            arena.Game.Step(0.5);
            Assert.That(monster.Transform.Position.X, Is.EqualTo(4.25f).Within(0.1f));
            Assert.That(CountHits(monster), Is.EqualTo(hits));
        }
    }

    [Test]
    public void Who_carries_a_prize_falls_in_time_and_who_carries_none_gets_away()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var (prize, filler) = (PlaceCarrier(arena, isReward: true), PlaceCarrier(arena, isReward: false));
        var (caught, missed) = (0, 0);
        prize.OnCatch += _ => caught++;
        prize.OnMiss += _ => missed++;
        filler.OnMiss += _ => missed++;
        for (var i = 0; i < 20; i++)
            filler.Hit(scratch);
        prize.MarkOneHitKill();
        prize.Hit(scratch);
        arena.Game.Step(4);
        Assert.That((caught, missed, filler.IsActive()), Is.EqualTo((1, 1, false)));
    }

    private static AMonsterDefence PlaceCarrier(Arena arena, bool isReward)
    {
        var monster = arena.Game.Framework.Take<AMonsterDefence>("MonsterDefence/MonsterDefence01")!;
        monster.SetUp(new SummonSlot(new Drop(1102, 1, 1, false), isReward), new Vector3(6, 1, 0), new Vector3(2, 1, 0), new Vector3(3, 1, 0));
        return monster;
    }

    private static T Place<T>(Arena arena)
        where T : AMonsterExtra, new()
    {
        arena.Game.Runtime.Assets.AddTemplate("Extra/" + typeof(T).Name, () => MonsterKit.BuildExtra<T>("goblin")!);
        return arena.Game.Framework.Take<T>("Extra/" + typeof(T).Name)!;
    }

    private static int CountHits(AMonsterExtra monster)
    {
        var hits = 0;
        for (; !monster.IsDead() && hits < 100; hits++)
            monster.Hit(scratch);
        return hits;
    }
}
