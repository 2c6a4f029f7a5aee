using Engine.Animation;

namespace Game.Fights.Characters.Figures;

/// <summary>How bosses recover from an attack. The clips loop, and can be recognised from the other end of the room as the moment to shoot.</summary>
internal static class BossRests
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;

    /// <summary>The wax king's candles are out, and he looks for a match.</summary>
    public static readonly Clip NoLight = new Clip(1.6f, loops: true)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.15f, 15), (0.4f, 15), (0.6f, -15), (0.9f, -15), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Still(0.86f))
        .Move("hand-front", Channel.X, Curves.Wave(12 * Unit, waves: 3))
        .Move("hand-back", Channel.X, Curves.Wave(-12 * Unit, waves: 3))
        .Move("hand-front", Channel.Y, Curves.Still(-14 * Unit))
        .Move("hand-back", Channel.Y, Curves.Still(-14 * Unit))
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0);

    /// <summary>The mole baron's hat has slipped over his eyes.</summary>
    public static readonly Clip Dazed = new Clip(1.4f, loops: true)
        .Move("", Channel.Angle, Curves.Wave(11, waves: 2))
        .Move("", Channel.ScaleY, Curves.Still(0.9f))
        .Move("hat", Channel.Y, Curves.Still(-30 * Unit))
        .Move("hat", Channel.Angle, Curves.Wave(9, waves: 2))
        .Event("AniEventEffect", "Effect/Sweat", atSecond: 0)
        .Event("AniEventEffect", "Effect/Sweat", atSecond: 0.7f);

    /// <summary>The melting pot lifts its lid and lets off steam.</summary>
    public static readonly Clip LetsOffSteam = new Clip(1.2f, loops: true)
        .Move("", Channel.ScaleY, static time => 0.9f + (0.05f * MathF.Sin(time * MathF.Tau * 2)))
        .Move("", Channel.ScaleX, static time => 1.05f - (0.04f * MathF.Sin(time * MathF.Tau * 2)))
        .Move("hat", Channel.Y, Curves.Points((0, 26 * Unit), (0.5f, 34 * Unit), (1, 26 * Unit)))
        .Move("hat", Channel.Angle, Curves.Wave(8, waves: 2))
        .Move("hand-front", Channel.Y, Curves.Still(-20 * Unit))
        .Move("hand-back", Channel.Y, Curves.Still(-20 * Unit))
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0)
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0.6f);

    /// <summary>Emperor Tiers bows and holds on to his crown.</summary>
    public static readonly Clip Bow = new Clip(2, loops: true)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.2f, -24), (0.8f, -24), (1, 0)))
        .Move("crown", Channel.X, Curves.Points((0, 0), (0.25f, 16 * Unit), (0.8f, 16 * Unit), (1, 0)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.3f, 40 * Unit), (0.8f, 40 * Unit), (1, 0)));

    /// <summary>Baron Rind, a cheese, lies on his flat side and tries to get up.</summary>
    public static readonly Clip OnHisSide = new Clip(1.6f, loops: true)
        .Move("", Channel.Angle, static time => -72 + (7 * MathF.Sin(time * MathF.Tau)))
        .Move("", Channel.Y, Curves.Still(26 * Unit))
        .Event("AniEventEffect", "Effect/Sweat", atSecond: 0)
        .Event("AniEventEffect", "Effect/Sweat", atSecond: 0.8f);

    /// <summary>The Queen of Syrup pulls at her plate, which sticks to the floor.</summary>
    public static readonly Clip Stuck = new Clip(0.8f, loops: true)
        .Move("", Channel.ScaleY, Curves.Points((0, 0.95f), (0.6f, 1.16f), (0.75f, 0.9f), (1, 0.95f)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1.04f), (0.6f, 0.9f), (0.75f, 1.1f), (1, 1.04f)))
        .Move("wing-front", Channel.Angle, Curves.Wave(26, waves: 8))
        .Move("wing-back", Channel.Angle, Curves.Wave(26, phase: 0.5f, waves: 8))
        .Event("AniEventEffect", "Effect/Sweat", atSecond: 0.5f);

    /// <summary>The Sunny Side, a fried egg, lies face down in his pan.</summary>
    public static readonly Clip Flipped = new Clip(1.5f, loops: true)
        .Move("", Channel.Angle, static time => 180 + (4 * MathF.Sin(time * MathF.Tau * 2)))
        .Move("", Channel.Y, Curves.Still(190 * Unit))
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0)
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0.7f);
}
