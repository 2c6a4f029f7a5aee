using Game.Fights.Characters.Monsters;
using Game.Start;
using Game.Start.Practice;
using Game.Tests.Data;
using Game.Tests.Fights;

namespace Game.Tests.Start;

[Category("Slow")]
public sealed class PracticeRoomTests
{
    private const int Waves = 10;
    private const double LongestPauseSec = 400;   // the longest time without damage to the wave; monsters that it has called may keep the hero busy

    private static readonly int seeds = TestRun.IsLong ? 1000 : 20;

    [Test]
    public void Ten_waves_of_anybody_against_any_hero_and_weapon_end_without_an_error_or_somebody_stuck()
    {
        var failures = new List<string>();
        for (var seed = 1; seed <= seeds; seed++)
        {
            if (Fight(seed) is { } failure)
                failures.Add($"seed {seed}: {failure}");
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
    }

    private static string? Fight(int seed)
    {
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path, seed: seed);
        player.Login();
        GameAssets.Register();
        var game = player.Game;
        var room = game.Place(new APracticeRoom { Choose = tables => Choose(tables, new Random(seed)) });
        game.RunUntil(() => room.Wave == 1, 30);
        var hero = new ScriptedHero(game, room.Hero!, seed);
        var (health, lastHit) = (0f, game.Runtime.Clock.GameTime);
        while (room.Wave <= Waves)
        {
            hero.Think();
            game.Step();
            if (game.Errors.Count > 0)
            {
                var error = game.Errors[0];
                game.ExpectError(error[..Math.Min(error.Length, 40)]);
                return error;
            }
            var now = game.Runtime.Clock.GameTime;
            if (FindHealth(room) is var left && left != health)
                (health, lastHit) = (left, now);
            if (now > lastHit + LongestPauseSec)
                return $"wave {room.Wave} does not end: " + string.Join(", ", room.Monsters.Select(Describe))
                    + $"; the hero at {room.Hero!.Transform.Position} has {room.Hero.GetHp()} and is {(room.Hero.IsLocked ? "locked" : "free")}";
        }
        return null;
    }

    private static float FindHealth(APracticeRoom room)
    {
        var health = 0f;
        foreach (var monster in room.Monsters)
            health += monster.GetHp();
        return health;
    }

    private static string Describe(AMonster monster) =>
        $"{monster.Entity.Name} {monster.State} {monster.GetHp()}/{monster.GetHpMax()} at {monster.Transform.Position}";

    private static PracticeSetup Choose(ITableStore tables, Random random)
    {
        var monsters = tables.GetRows<RowMonsterNew>().Where(row => row is { Id: < 1000, Type: not MonsterType.Boss, WeaponId1: > 0 }).ToArray();
        return new PracticeSetup
        {
            HeroId = Pick(tables.GetRows<RowHeroNew>().Select(row => row.Id)),
            MovingWeapon = Pick(Weapons(WeaponCategory.Moving)),
            FixedWeapon = Pick(Weapons(WeaponCategory.Fixed)),
            ThrowWeapon = Pick(Weapons(WeaponCategory.Throw)),
            Monsters = [.. Enumerable.Range(0, 4).Select(_ => monsters[random.Next(monsters.Length)].Id)],
            MonstersInWave = random.Next(3, 10),
        };

        IEnumerable<int> Weapons(WeaponCategory category) => WeaponNewQueries.GetWeaponsByCategory(tables, category).Select(row => row.Id);

        int Pick(IEnumerable<int> ids) => ids.ElementAt(random.Next(ids.Count()));
    }
}
