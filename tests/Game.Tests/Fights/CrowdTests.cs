using System.Diagnostics;
using System.Numerics;
using Game.Fights.Weapons.Projectiles;
using Game.Start;
using Game.Start.Practice;
using Game.Tests.Data;

namespace Game.Tests.Fights;

[Category("Slow")]
public sealed class CrowdTests
{
    private const double MostYardsticks = 8;   // a frame usually takes as long as two yardsticks
    private const int Frames = 900;

    // A frame allocates nothing itself, but now and then the save is stored, which does.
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

        var (times, yardsticks) = (new List<double>(2 * Frames), new List<double>(2 * Frames));
        var (next, place) = (MakeYardstick(), 0);
        Fight();
        times.Clear();
        yardsticks.Clear();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Fight();
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
        times.Sort();
        yardsticks.Sort();
        var (frame, yardstick) = (times[Frames / 2], yardsticks[Frames / 2]);
        TestContext.Out.WriteLine($"{frame:0.00} ms, {frame / yardstick:0.0} yardsticks and {bytes:0} bytes a frame with {room.Monsters.Count} monsters");
        Assert.That(room.Monsters, Has.Count.EqualTo(60));
        Assert.That(frame / yardstick, Is.LessThan(MostYardsticks));
        Assert.That(bytes, Is.LessThan(MostBytesInFrame));

        void Fight()
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                KeepUp(room, shots);
                hero.Think();
                times.Add(Measure(() => game.Step()));
                yardsticks.Add(Measure(() =>
                {
                    for (var step = 0; step < 20_000; step++)
                        place = next[place];
                }));
            }
        }
    }

    private static double Measure(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    // Makes a task that takes longer on a slow or busy machine, just like a frame: both mostly wait for memory.
    private static int[] MakeYardstick()
    {
        var places = Enumerable.Range(0, 1 << 18).ToArray();
        new Random(1).Shuffle(places);
        var next = new int[places.Length];
        for (var i = 0; i < places.Length; i++)
            next[places[i]] = places[(i + 1) % places.Length];
        return next;
    }

    // Keeps everybody alive, and replaces each shot that has hit something.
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
