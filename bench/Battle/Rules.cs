using System.Numerics;

namespace Battle;

/// <summary>The rules of the battle, which are the same in every engine. The arena is 40 × 24 units; its outermost ring is wall.</summary>
internal static class Rules
{
    public const float StepTime = 1 / 60f;
    public const int MonsterCount = 60;
    public const int ShotCount = 300;
    public const int NumberCount = 40;
    public const int ShotLife = 120;
    public const int FullHealth = 100;
    public const float FigureRadius = 0.4f;
    public const float PillarRadius = 0.5f;
    public const float ShotRadius = 0.1f;
    public const float MonsterSpeed = 2;
    public const float ShotSpeed = 10;

    public static readonly Vector2 HeroStart = new(27, 12);

    public static readonly Vector2[] Pillars =
    [
        new(4, 4), new(12, 4), new(20, 3), new(28, 4), new(36, 4), new(16, 9), new(24, 9),
        new(4, 12), new(9, 12), new(18, 12), new(22, 12), new(31, 12), new(36, 12),
        new(16, 15), new(24, 15), new(4, 20), new(12, 20), new(20, 21), new(28, 20), new(36, 20),
    ];

    /// <summary>The middles and sizes of the four walls.</summary>
    public static readonly (Vector2 Center, Vector2 Size)[] Walls =
    [
        (new(20, 0.5f), new(40, 1)), (new(20, 23.5f), new(40, 1)), (new(0.5f, 12), new(1, 24)), (new(39.5f, 12), new(1, 24)),
    ];

    public static Vector2 StartOf(int monster) => new(4.25f + (3.5f * (monster % 10)), 3 + (3.6f * (monster / 10)));

    /// <summary>The hero's velocity in a step. He walks round the middle of the arena.</summary>
    public static Vector2 HeroVelocity(int step)
    {
        var (sin, cos) = MathF.SinCos(step * StepTime * 3 / 7);
        return new Vector2(-sin, cos) * 3;
    }

    /// <summary>The direction of the next shot, from a sequence that is the same in every engine.</summary>
    public static Vector2 NextDirection(ref long random)
    {
        random = random * 16807 % 2147483647;
        var (sin, cos) = MathF.SinCos(random / 2147483647f * MathF.Tau);
        return new Vector2(cos, sin);
    }
}
