using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Characters.Figures;

/// <summary>How monsters look while they run at the hero. The clips are longer than any charge, and end when the monster has arrived.</summary>
internal static class MonsterCharges
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;
    private const float Seconds = 3;   // longer than any charge takes, since the clip must not end before the charge
    private const float LeapSec = 0.65f;

    public static readonly Clip Gallop = new Clip(Seconds)
        .Move("", Channel.Angle, Curves.Wave(7, waves: 12))
        .Move("", Channel.ScaleX, Curves.Still(1.14f))
        .Move("", Channel.ScaleY, Curves.Still(0.9f))
        .Move("", Channel.Y, static time => 10 * Unit * MathF.Abs(MathF.Sin(time * MathF.Tau * 6)))
        .Move("foot-front", Channel.X, Curves.Wave(14 * Unit, waves: 12))
        .Move("foot-back", Channel.X, Curves.Wave(14 * Unit, phase: 0.5f, waves: 12));

    /// <summary>The monster rolls on wheels or slides on its belly.</summary>
    public static readonly Clip Roll = new Clip(Seconds)
        .Move("", Channel.Angle, static time => -6 + (2 * MathF.Sin(time * MathF.Tau * 24)))
        .Move("", Channel.Y, static time => 3 * Unit * MathF.Abs(MathF.Sin(time * MathF.Tau * 18)));

    public static readonly Clip Dive = new Clip(Seconds)
        .Move("", Channel.Angle, Curves.Still(-14))
        .Move("", Channel.ScaleX, Curves.Still(1.16f))
        .Move("wing-front", Channel.Angle, Curves.Wave(30, waves: 50))
        .Move("wing-back", Channel.Angle, Curves.Wave(30, phase: 0.5f, waves: 50));

    public static readonly Clip Leap = new Clip(Seconds)
        .Move("", Channel.Y, Curves.Points(Ease.OutQuad, (0, 0), (0.07f, 55 * Unit), (1, 55 * Unit)))
        .Move("", Channel.Angle, Curves.Points((0, 8), (0.15f, -16), (1, -16)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1.25f), (0.1f, 1), (1, 1)));

    public static readonly Clip Somersault = new Clip(Seconds)
        .Move("", Channel.Y, static time => 130 * Unit * Arc(time))
        .TurnRound(0.4f, static time => -360 * Flown(time));

    /// <summary>The monster moves below the floor, where nothing can hit it: only the earth above it moves.</summary>
    public static readonly Clip Burrow = Buried(new Clip(0.4f, loops: true)
        .Move("mound", Channel.ScaleX, static time => 1.1f + (0.12f * MathF.Sin(time * MathF.Tau)))
        .Move("mound", Channel.ScaleY, static time => 1.3f - (0.35f * MathF.Sin(time * MathF.Tau)))
        .Event("AniEventStopTarget", atSecond: 0)
        .Event("AniEventEffect", "Effect/Fizzle", atSecond: 0.1f)
        .Event("AniEventEffect", "Effect/Fizzle", atSecond: 0.3f));

    /// <summary>The monster hops again and again, each time for half a second.</summary>
    public static readonly Clip Hops = new Clip(Seconds)
        .Move("", Channel.Y, static time => 40 * Unit * Height(time))
        .Move("", Channel.ScaleX, static time => 1.25f - (0.35f * Height(time)))
        .Move("", Channel.ScaleY, static time => 0.7f + (0.45f * Height(time)));

    private static float Arc(float time) => 4 * Flown(time) * (1 - Flown(time));

    private static float Flown(float time) => MathF.Min(1, time * Seconds / LeapSec);

    private static Clip Buried(Clip clip)
    {
        foreach (var part in new[] { "hand-back", "body", "head", "face", "hat", "weapon", "hand-front" })
            clip.Move(part, Channel.ScaleX, Curves.Still(0)).Move(part, Channel.ScaleY, Curves.Still(0));
        return clip;
    }

    private static float Height(float time) => MathF.Abs(MathF.Sin(time * MathF.PI * Seconds / 0.5f));
}
