using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Characters.Figures;

/// <summary>How those look who run at the hero. A charge ends when its way does, long before its clip.</summary>
internal static class MonsterCharges
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;
    private const float Seconds = 3;   // more than any charge takes

    public static readonly Clip Gallop = new Clip(Seconds)
        .Move("", Channel.Angle, Curves.Wave(7, waves: 12))
        .Move("", Channel.ScaleX, Curves.Still(1.14f))
        .Move("", Channel.ScaleY, Curves.Still(0.9f))
        .Move("", Channel.Y, static time => 10 * Unit * MathF.Abs(MathF.Sin(time * MathF.Tau * 6)))
        .Move("foot-front", Channel.X, Curves.Wave(14 * Unit, waves: 12))
        .Move("foot-back", Channel.X, Curves.Wave(14 * Unit, phase: 0.5f, waves: 12));

    /// <summary>On wheels, or on its belly.</summary>
    public static readonly Clip Roll = new Clip(Seconds)
        .Move("", Channel.Angle, static time => -6 + (2 * MathF.Sin(time * MathF.Tau * 24)))
        .Move("", Channel.Y, static time => 3 * Unit * MathF.Abs(MathF.Sin(time * MathF.Tau * 18)));

    public static readonly Clip Dive = new Clip(Seconds)
        .Move("", Channel.Angle, Curves.Still(-14))
        .Move("", Channel.ScaleX, Curves.Still(1.16f))
        .Move("wing-front", Channel.Angle, Curves.Wave(30, waves: 50))
        .Move("wing-back", Channel.Angle, Curves.Wave(30, phase: 0.5f, waves: 50));

    /// <summary>Through the air, until it lands.</summary>
    public static readonly Clip Leap = new Clip(Seconds)
        .Move("", Channel.Y, Curves.Points(Ease.OutQuad, (0, 0), (0.07f, 55 * Unit), (1, 55 * Unit)))
        .Move("", Channel.Angle, Curves.Points((0, 8), (0.15f, -16), (1, -16)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1.25f), (0.1f, 1), (1, 1)));

    /// <summary>One hop after the other, each half a second long.</summary>
    public static readonly Clip Hops = new Clip(Seconds)
        .Move("", Channel.Y, static time => 40 * Unit * Height(time))
        .Move("", Channel.ScaleX, static time => 1.25f - (0.35f * Height(time)))
        .Move("", Channel.ScaleY, static time => 0.7f + (0.45f * Height(time)));

    private static float Height(float time) => MathF.Abs(MathF.Sin(time * MathF.PI * Seconds / 0.5f));
}
