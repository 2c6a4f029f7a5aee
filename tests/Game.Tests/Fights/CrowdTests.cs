using System.Diagnostics;
using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Projectiles;
using Game.Start;
using Game.Start.Practice;
using Game.Tests.Data;

namespace Game.Tests.Fights;

[Category("Slow")]
public sealed class CrowdTests
{
    private const double LongestFrameMs = 8;
    private const int Frames = 900;

    // Saving what the player does costs some, but only now and then.
    private const double MostBytesInFrame = 1500;

    [Test]
    public void Sixty_monsters_and_three_hundred_shots_fit_into_a_frame_and_leave_no_garbage()
    {
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path);
        player.Login();
        GameAssets.Register();
        var game = player.Game;
        var room = game.Place(new APracticeRoom
        {
            Choose = _ => new PracticeSetup { Monsters = [101, 201, 304, 402, 502, 504], MonstersInWave = 60 },
        });
        game.RunUntil(() => room.Wave == 1, 30);
        var hero = new ScriptedHero(game, room.Hero!, seed: 1);
        var shots = new AProjectile?[300];

        var times = new List<double>(2 * Frames);
        Fight();
        times.Clear();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Fight();
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
        times.Sort();
        TestContext.Out.WriteLine($"{times[Frames / 2]:0.00} ms and {bytes:0} bytes a frame with {room.Monsters.Count} monsters");
        Assert.That(room.Monsters, Has.Count.EqualTo(60));
        Assert.That(times[Frames / 2], Is.LessThan(LongestFrameMs));
        Assert.That(bytes, Is.LessThan(MostBytesInFrame));

        void Fight()
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                KeepUp(room, shots);
                hero.Think();
                var start = Stopwatch.GetTimestamp();
                game.Step();
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
    }

    // Nobody dies, and for each shot that has hit another one sets out.
    private static void KeepUp(APracticeRoom room, AProjectile?[] shots)
    {
        room.Hero!.SetHealth(1000, 1000, 0);
        for (var i = 0; i < room.Monsters.Count; i++)
            room.Monsters[i].SetHealth(100000, 100000, 0);
        for (var i = 0; i < shots.Length; i++)
        {
            if (shots[i] is { } shot && shot.IsActive())
                continue;
            shots[i] = room.Take<AProjectile>("MonsterDamage/Shoot/skeleton");
            shots[i]!.Launch(null, room.Hero.GetCenterPosition() + (Directions.Scatter() * 4), Vector3.UnitX.Turned(i));
        }
    }
}
