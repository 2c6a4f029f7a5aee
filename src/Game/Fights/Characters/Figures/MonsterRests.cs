using Engine.Animation;

namespace Game.Fights.Characters.Figures;

/// <summary>What monsters do after an attack: the best moment to shoot at them.</summary>
internal static class MonsterRests
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;

    public static readonly Clip Pant = new Clip(1)
        .Move("", Channel.ScaleX, static time => 1 - (0.06f * MathF.Sin(time * MathF.Tau * 5)))
        .Move("", Channel.ScaleY, static time => 0.92f + (0.06f * MathF.Sin(time * MathF.Tau * 5)))
        .Event("AniEventEffect", "Effect/Sweat", atSecond: 0.1f)
        .Event("AniEventEffect", "Effect/Sweat", atSecond: 0.5f);

    public static readonly Clip Dazed = new Clip(2)
        .Move("", Channel.Angle, Curves.Wave(12, waves: 3))
        .Event("AniEventEffect", "Effect/Dizzy", atSecond: 0)
        .Event("AniEventEffect", "Effect/Dizzy", atSecond: 0.9f);

    /// <summary>The monster lies on its face, and needs a while to get up again.</summary>
    public static readonly Clip FaceDown = new Clip(1.5f)
        .TurnRound(0.4f, Curves.Points((0, 180), (0.8f, 180), (1, 360)))
        .Move("", Channel.ScaleY, Curves.Points((0, 0.6f), (0.1f, 0.85f), (0.8f, 0.8f), (1, 1)))
        .Move("wing-front", Channel.Angle, Curves.Wave(20, waves: 5))
        .Move("wing-back", Channel.Angle, Curves.Wave(20, phase: 0.5f, waves: 5))
        .Event("AniEventEffect", "Effect/Dizzy", atSecond: 0.1f);

    public static readonly Clip Bow = new Clip(1)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.25f, -28), (0.75f, -28), (1, 0)));

    public static readonly Clip TeaBreak = new Clip(1.2f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.2f, 10), (0.85f, 10), (1, 0)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.3f, 14 * Unit), (0.8f, 14 * Unit), (1, 0)))
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0.3f);

    /// <summary>The monster hides and cannot be hurt.</summary>
    public static readonly Clip Hide = new Clip(1.6f)
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.1f, 0.6f), (0.9f, 0.6f), (1, 1)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.1f, 1.12f), (0.9f, 1.12f), (1, 1)))
        .Move("legs", Channel.ScaleY, Curves.Points((0, 1), (0.1f, 0), (0.9f, 0), (1, 1)))
        .Event("AniEventStopTarget", atSecond: 0)
        .Event("AniEventStartTarget");

    public static readonly Clip Slide = new Clip(0.9f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.15f, -78), (0.7f, -78), (1, 0)))
        .Move("", Channel.Y, Curves.Points((0, 0), (0.15f, 12 * Unit), (0.7f, 12 * Unit), (1, 0)))
        .Event("AniEventEffect", "Effect/Fizzle", atSecond: 0.2f)
        .Event("AniEventEffect", "Effect/Fizzle", atSecond: 0.45f);

    /// <summary>The monster yawns, since the hero has woken it.</summary>
    public static readonly Clip Yawn = new Clip(1.5f)
        .Move("head", Channel.Angle, Curves.Points((0, 0), (0.25f, 14), (0.7f, 16), (1, 0)))
        .Move("face", Channel.Angle, Curves.Points((0, 0), (0.25f, 14), (0.7f, 16), (1, 0)))
        .Move("hat", Channel.Angle, Curves.Points((0, 0), (0.25f, 14), (0.7f, 18), (1, 0)))
        .Move("hand-back", Channel.Y, Curves.Points((0, 0), (0.25f, 26 * Unit), (0.7f, 26 * Unit), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.3f, 1.08f), (0.7f, 1.08f), (1, 1)))
        .Event("AniEventStartTarget", atSecond: 0)
        .Event("AniEventEffect", "Effect/Fizzle", atSecond: 0.4f);

    /// <summary>The spring of a clockwork monster has run down and is wound up again.</summary>
    public static readonly Clip RunDown = new Clip(1.4f)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.3f, -16), (0.6f, -16), (1, 0)))
        .Move("", Channel.X, static time => time < 0.6f ? 0 : 3 * Unit * MathF.Sin(time * MathF.Tau * 14))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.3f, -10 * Unit), (0.6f, -10 * Unit), (1, 0)));
}
