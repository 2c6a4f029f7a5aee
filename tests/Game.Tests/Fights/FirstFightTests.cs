using System.Numerics;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;

namespace Game.Tests.Fights;

public sealed class FirstFightTests
{
    [Test]
    public void The_hero_walks_to_a_monster_and_shoots_it_until_it_is_gone()
    {
        using var arena = new Arena();
        var monster = arena.PlaceReadyMonster(101, new Vector3(6, 0, 0));
        Assert.That(monster.GetHp(), Is.EqualTo(189), "a tenth less in the first stage");

        arena.Hero.SetMoveInput(Vector3.UnitX);
        arena.Game.Step(0.5);
        Assert.That(arena.Hero.Transform.Position.X, Is.EqualTo(arena.Hero.HeroStats.MoveSpeed / 2).Within(0.1));
        Assert.That(arena.Hero.GetFireState(), Is.EqualTo(FireState.MovingFire));

        arena.Hero.SetMoveInput(Vector3.Zero);
        arena.Game.RunUntil(() => arena.Hero.GetFireState() == FireState.FixedFire, 1);
        arena.Game.RunUntil(() => monster.State == MonsterState.Dead, 10);
        arena.Game.RunUntil(() => !monster.IsActive(), 1);
    }
}
