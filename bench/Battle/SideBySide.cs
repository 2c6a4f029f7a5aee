/*
 * Joins several battles into one that is stepped and counted as a whole. The factories choose how
 * a step is done and pass it in as an action.
 */
using Engine;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;

namespace Battle;

/// <summary>Several battles in one world, to see what a larger one costs.</summary>
internal sealed class SideBySide : IBattle
{
    private readonly IReadOnlyList<IBattle> battles;
    private readonly Action step;

    private SideBySide(IReadOnlyList<IBattle> battles, Action step) => (this.battles, this.step) = (battles, step);

    /// <summary>
    /// The battles advance together, so the first speaks for all; there must be at least one.
    /// </summary>
    public int Steps => battles[0].Steps;

    public (int MonsterHits, int WallHits, int Sightings) Work => (
        battles.Sum(battle => battle.Work.MonsterHits), battles.Sum(battle => battle.Work.WallHits), battles.Sum(battle => battle.Work.Sightings));

    public static SideBySide OnEngine(Runtime runtime, int count) =>
        new([.. Enumerable.Range(0, count).Select(i => new EngineBattle(runtime, number: i))], () => runtime.RunFrame(Rules.StepTime));

    public static SideBySide Plain(int count)
    {
        var (world, sight) = (new World(Vector2.Zero), new World(Vector2.Zero));
        var battles = Enumerable.Range(0, count).Select(i => new PlainBattle(world, sight, i)).ToArray();
        return new SideBySide(battles, () =>
        {
            // All battles set their velocities before the shared world moves, and test their shots
            // after it. Calling Step on each battle instead would move the world once for every
            // battle.
            foreach (var battle in battles)
                battle.BeginStep();
            world.Step(Rules.StepTime);
            foreach (var battle in battles)
                battle.EndStep();
        });
    }

    public void Step() => step();
}
