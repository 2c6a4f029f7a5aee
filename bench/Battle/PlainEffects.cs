/*
 * Keeps sparks and numbers in arrays of fixed size and reuses a slot as soon as its age reaches
 * one second. Step moves and ages them all, and Emit and Raise refill single slots. The battle
 * must have its monsters before this is constructed, since Raise reads them at once. In this world
 * y points down, so rising means subtracting.
 */
using Microsoft.Xna.Framework;

namespace Battle;

/// <summary>The sparks and rising numbers of the <see cref="PlainWindow"/>.</summary>
internal sealed class PlainEffects
{
    public readonly Spark[] Sparks = new Spark[2000];
    public readonly Number[] Numbers = new Number[Rules.NumberCount];

    private readonly PlainBattle battle;
    /// <summary>
    /// The fixed seed gives the same sparks in each run.
    /// </summary>
    private readonly Random random = new(1);

    public PlainEffects(PlainBattle battle)
    {
        this.battle = battle;
        // Twenty slots belong to one source, and their ages start 0.05 apart, so that sparks come
        // evenly rather than in bursts.
        for (var i = 0; i < Sparks.Length; i++)
            Emit(i, i % 20 / 20f);
        for (var i = 0; i < Numbers.Length; i++)
            Raise(i, i / (float)Numbers.Length);
    }

    public void Step()
    {
        for (var i = 0; i < Sparks.Length; i++)
        {
            ref var spark = ref Sparks[i];
            spark.Place += spark.Speed * Rules.StepTime;
            spark.Age += Rules.StepTime;
            // The excess is handed on: an age of 1.01 starts the next spark at 0.01.
            if (spark.Age >= 1)
                Emit(i, spark.Age - 1);
        }
        for (var i = 0; i < Numbers.Length; i++)
        {
            ref var number = ref Numbers[i];
            number.Place.Y -= Rules.StepTime;
            number.Age += Rules.StepTime;
            if (number.Age >= 1)
                Raise(i, number.Age - 1);
        }
    }

    private void Emit(int i, float age)
    {
        // Slot 745 belongs to source 37, which stands in column 7 of row 3, at (30, 8.4).
        var system = i / 20;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        Sparks[i] = new Spark { Place = new Vector2(2 + (4 * (system % 10)), 1.2f + (2.4f * (system / 10))), Speed = new Vector2(cos, sin), Age = age };
    }

    /// <summary>
    /// Copies the monster's place and health as they are now; the number does not follow them
    /// afterwards.
    /// </summary>
    private void Raise(int i, float age)
    {
        var (place, _, health, _) = battle.MonsterAt(i);
        Numbers[i] = new Number { Place = place - new Vector2(0, 0.8f), Value = health, Age = age };
    }

    internal struct Spark
    {
        public Vector2 Place, Speed;
        public float Age;
    }

    internal struct Number
    {
        public Vector2 Place;
        public int Value;
        public float Age;
    }
}
