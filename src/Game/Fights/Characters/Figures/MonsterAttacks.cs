using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Characters.Figures;

/// <summary>
/// How monsters announce their attacks. Each draws back for half a second before its weapon fires, so that new players can see what
/// is coming, and keeps its last pose until the attack is over.
/// </summary>
internal static class MonsterAttacks
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;

    public static readonly Clip Shoot = new Clip(0.8f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.5f, 10), (0.6f, 11), (0.68f, -10), (1, -3)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.55f, 0.9f), (0.68f, 1.14f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.55f, 1.1f), (0.68f, 0.88f), (1, 1)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.55f, 8 * Unit), (0.68f, -2 * Unit), (1, 0)))
        .Event("AniEventEffect", "Effect/Loading", atSecond: 0.2f);

    public static readonly Clip Bite = new Clip(0.8f)
        .Move("", Channel.X, Curves.Points((0, 0), (0.6f, -12 * Unit), (0.78f, 22 * Unit), (1, 0)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.6f, 1.15f), (0.75f, 0.9f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.6f, 0.75f), (0.75f, 1.15f), (1, 1)))
        .Move("head", Channel.Angle, Curves.Points((0, 0), (0.6f, 20), (0.78f, -18), (1, 0)));

    public static readonly Clip Slash = Cuts(0.9f, 0.6f);
    public static readonly Clip TwoSlashes = Cuts(1.5f, 0.6f, 1.1f);

    public static readonly Clip Throw = new Clip(0.9f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.4f, 22), (0.52f, 24), (0.62f, -20), (1, -4)))
        .Move("hand-front", Channel.X, Curves.Points((0, 0), (0.45f, -26 * Unit), (0.62f, 14 * Unit), (1, 0)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.45f, 30 * Unit), (0.62f, 4 * Unit), (1, 0)))
        .Move("weapon", Channel.Y, Curves.Points((0, 0), (0.45f, 30 * Unit), (0.55f, 30 * Unit), (0.7f, 0)));

    public static readonly Clip Charge = new Clip(0.8f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.35f, 12), (0.9f, 15), (1, 4)))
        .Move("", Channel.X, static time => ((-10 * time) + (4 * time * MathF.Sin(time * MathF.Tau * 9))) * Unit)
        .Move("foot-front", Channel.X, Curves.Wave(9 * Unit, waves: 3))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.9f, 0.86f), (1, 1.05f)))
        .Event("AniEventEffect", "Effect/Fizzle", atSecond: 0.2f)
        .Event("AniEventEffect", "Effect/Fizzle", atSecond: 0.5f);

    /// <summary>The monster crouches before a leap.</summary>
    public static readonly Clip Crouch = new Clip(0.8f)
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.4f, 1.2f), (0.9f, 1.28f), (1, 0.9f)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.4f, 0.7f), (0.9f, 0.6f), (1, 1.2f)))
        .Move("", Channel.X, static time => 2 * time * MathF.Sin(time * MathF.Tau * 8) * Unit);

    /// <summary>The monster swells and throbs, faster and faster, until it bursts.</summary>
    public static readonly Clip Swell = new Clip(1.5f)
        .Move("", Channel.ScaleX, static time => 1 + (0.35f * time) + (0.09f * MathF.Sin(time * time * MathF.Tau * 9)))
        .Move("", Channel.ScaleY, static time => 1 + (0.3f * time) - (0.09f * MathF.Sin(time * time * MathF.Tau * 9)))
        .Move("", Channel.X, static time => 4 * time * MathF.Sin(time * MathF.Tau * 22) * Unit);

    /// <summary>The monster jumps up and lands with its full weight after a second.</summary>
    public static readonly Clip Stamp = new Clip(1.3f)
        .Move("", Channel.Y, Curves.Points(Ease.InOutQuad, (0, 0), (0.25f, 0), (0.6f, 45 * Unit), (0.7f, 45 * Unit), (0.78f, 0)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.25f, 1.15f), (0.45f, 0.92f), (0.77f, 0.95f), (0.82f, 1.3f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.25f, 0.8f), (0.45f, 1.12f), (0.77f, 1.08f), (0.82f, 0.7f), (1, 1)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.5f, 30 * Unit), (0.72f, 30 * Unit), (0.78f, -6 * Unit), (1, 0)))
        .Move("hand-back", Channel.Y, Curves.Points((0, 0), (0.5f, 30 * Unit), (0.72f, 30 * Unit), (0.78f, -6 * Unit), (1, 0)));

    /// <summary>The monster opens up, or lifts its arms, and calls other monsters.</summary>
    public static readonly Clip Call = new Clip(1)
        .Move("", Channel.Angle, Curves.Wave(5, waves: 6))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.4f, 1.12f), (0.8f, 1.12f), (1, 1)))
        .Move("door", Channel.ScaleX, Curves.Points((0, 1), (0.3f, 0.25f), (0.8f, 0.25f), (1, 1)))
        .Move("lid", Channel.Angle, Curves.Points((0, 0), (0.3f, 24), (0.8f, 24), (1, 0)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.3f, 34 * Unit), (0.8f, 34 * Unit), (1, 0)))
        .Move("hand-back", Channel.Y, Curves.Points((0, 0), (0.3f, 34 * Unit), (0.8f, 34 * Unit), (1, 0)));

    /// <summary>The monster boils: its lid dances, and steam comes out before the shots do.</summary>
    public static readonly Clip Whistle = new Clip(1.4f)
        .Move("", Channel.X, Curves.Wave(2.5f * Unit, waves: 26))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.35f, 1.14f), (0.85f, 1.1f), (1, 1)))
        .Move("lid", Channel.Y, Curves.Steps(12 * Unit, waves: 9))
        .Move("hat", Channel.Y, Curves.Steps(12 * Unit, waves: 9))
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0)
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0.25f);

    /// <summary>The monster leans back with its mouth open, and spits three times.</summary>
    public static readonly Clip Spit = new Clip(1.6f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.4f, 14), (0.5f, -12), (0.6f, 6), (0.69f, -12), (0.8f, 6), (0.88f, -12), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.4f, 1.12f), (0.5f, 0.9f), (0.6f, 1.06f), (0.69f, 0.9f), (0.8f, 1.06f), (0.88f, 0.9f), (1, 1)))
        .Move("jaw", Channel.Angle, Curves.Points((0, 0), (0.3f, -24), (0.9f, -24), (1, 0)))
        .Event("AniEventEffect", "Effect/Loading", atSecond: 0.3f);

    /// <summary>The monster's alarm clock rings, and the monster sinks into the ground.</summary>
    public static readonly Clip Alarm = new Clip(0.9f)
        .Move("weapon", Channel.X, Curves.Wave(4 * Unit, waves: 16))
        .Move("weapon", Channel.Y, Curves.Steps(14 * Unit, waves: 7))
        .Move("hat", Channel.Y, Curves.Steps(12 * Unit, waves: 5))
        .Move("", Channel.X, Curves.Wave(1.5f * Unit, waves: 14))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.15f, 1.12f), (0.6f, 1.06f), (1, 0.55f)));

    /// <summary>The monster turns upside down like a salt cellar, and shakes.</summary>
    public static readonly Clip Shake = new Clip(1.4f)
        .TurnRound(0.4f, Curves.Points((0, 0), (0.25f, 170), (0.75f, 190), (1, 360)))
        .Move("", Channel.Y, static time => time is > 0.25f and < 0.75f ? 14 * Unit * MathF.Abs(MathF.Sin((time - 0.25f) * MathF.Tau * 4)) : 0);

    /// <summary>Something rattles under the monster's lid, until it flies open.</summary>
    public static readonly Clip LiftLid = new Clip(1.5f)
        .Move("lid", Channel.Angle, static time => time < 0.62f ? 3 * MathF.Abs(MathF.Sin(time * MathF.Tau * 8)) : 0)
        .Move("lid", Channel.Angle, Curves.Points((0, 0), (0.62f, 0), (0.7f, 62), (0.85f, 56), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.5f, 0.86f), (0.62f, 0.84f), (0.7f, 1.12f), (1, 1)));

    /// <summary>The monster takes six quick bites.</summary>
    public static readonly Clip SixBites = new Clip(1.4f)
        .Move("", Channel.X, Curves.Points((0, 0), (0.35f, -12 * Unit), (0.42f, 12 * Unit), (0.9f, 12 * Unit), (1, 0)))
        .Move("head", Channel.Angle, static time => time < 0.38f ? 20 * time / 0.38f : time < 0.9f ? 18 * MathF.Cos((time - 0.38f) * 1.4f / 0.12f * MathF.Tau) : 0)
        .Move("", Channel.Angle, static time => time is > 0.38f and < 0.9f ? 7 * MathF.Cos((time - 0.38f) * 1.4f / 0.12f * MathF.Tau) : 0);

    private static Clip Cuts(float seconds, params float[] blows)
    {
        const float RaiseSec = 0.45f;
        return new Clip(seconds)
            .Move("", Channel.Angle, time => Swing(time * seconds) * 16)
            .Move("", Channel.X, time => Swing(time * seconds) * -10 * Unit)
            .Move("hand-front", Channel.Y, time => MathF.Max(0, Swing(time * seconds)) * 34 * Unit)
            .Move("hand-back", Channel.Y, time => MathF.Max(0, Swing(time * seconds)) * 24 * Unit);

        // The position of the arm at a time of the clip: 1 when it is drawn back, -1 at the blow.
        float Swing(float second)
        {
            foreach (var blow in blows)
            {
                if (second < blow)
                    return MathF.Min(1, MathF.Max(0, second - blow + RaiseSec) / (RaiseSec * 0.8f));
                if (second < blow + 0.06f)
                    return 1 - ((second - blow) / 0.03f);
                if (blow == blows[^1] || second < blow + 0.15f)
                    return MathF.Min(0, ((second - blow - 0.06f) / 0.25f) - 1);
            }
            return 0;
        }
    }
}
