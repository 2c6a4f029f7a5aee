using System.Numerics;
using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Characters.Figures;

/// <summary>How monsters die, depending on what they are made of. The last event of each clip gives the monster back to its pool.</summary>
internal static class MonsterDeaths
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;

    // The parts that a figure may have, and how each flies off when the monster falls apart. No figure has all of them.
    private static readonly (string Part, Vector2 Flight, float Turn)[] pieces =
    [
        ("head", new(-24, 52), 0), ("face", new(-24, 52), 0), ("hair", new(-24, 52), 0), ("jaw", new(22, 26), -90), ("collar", new(0, 20), 60),
        ("hat", new(-36, 70), 200), ("crown", new(-36, 70), 200), ("lid", new(-40, 46), 260), ("door", new(44, 30), -220), ("chimney", new(18, 62), 260),
        ("body", new(4, 8), 40), ("pot", new(4, 8), 40), ("legs", new(0, 4), 0), ("base", new(0, 3), 10), ("mound", new(0, 0), 0), ("chain", new(-46, 20), 160),
        ("shield", new(48, 26), -160), ("weapon", new(40, 52), 300), ("sword", new(40, 52), 300), ("drill", new(50, 44), 300), ("gun", new(20, 50), 240),
        ("hand-front", new(58, 50), 200), ("hand-back", new(-60, 46), -200), ("arms", new(-30, 44), 200), ("foot-front", new(46, 26), 160),
        ("foot-back", new(-44, 28), -160), ("tail", new(-48, 30), 240), ("leg", new(34, 44), 300), ("wing-front", new(50, 50), 120), ("wing-back", new(-50, 50), -120),
    ];

    /// <summary>The monster turns over and disappears in smoke.</summary>
    public static readonly Clip Tumble = End(new Clip(0.5f)
        .Move("", Channel.Angle, Curves.Line(0, 90, Ease.OutQuad))
        .Move("", Channel.X, Curves.Line(0, 0.4f, Ease.OutQuad))
        .Move("", Channel.Y, Curves.Points((0, 0), (0.45f, 0.45f), (1, 0.15f)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1.1f), (0.8f, 1), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 0.9f), (0.8f, 1), (1, 0))), "Smoke");

    public static readonly Clip FallApart = End(Scatter(new Clip(0.75f)), "Smoke");

    /// <summary>Of a ghost only the sheet is left, and flutters away.</summary>
    public static readonly Clip FlutterAway = End(new Clip(0.9f)
        .Move("", Channel.Y, Curves.Line(0, 1.1f, Ease.OutQuad))
        .Move("", Channel.X, Curves.Wave(0.2f, waves: 1.5f))
        .Move("", Channel.Angle, Curves.Wave(24, waves: 1.5f))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.3f, 0.8f), (0.6f, 1.05f), (1, 0.3f)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.7f, 1.1f), (1, 0.4f))), "Fizzle");

    /// <summary>The monster bursts like a balloon full of jelly and spreads over the floor.</summary>
    public static readonly Clip Splat = End(new Clip(0.7f)
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.12f, 0.75f), (0.3f, 1.7f), (0.7f, 1.9f), (1, 1.6f)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.12f, 1.35f), (0.3f, 0.3f), (0.7f, 0.16f), (1, 0)))
        .Event("AniEventEffect", "Effect/Splat", atSecond: 0.12f));

    public static readonly Clip OnItsBack = End(new Clip(0.95f)
        .Move("", Channel.Angle, Curves.Points(Ease.OutQuad, (0, 0), (0.3f, 180), (1, 180)))
        .Move("", Channel.Y, Curves.Points((0, 0), (0.18f, 0.55f), (0.34f, 0.42f), (1, 0.42f)))
        .Move("", Channel.X, static time => time < 0.35f ? 0 : 3 * Unit * MathF.Sin(time * MathF.Tau * 10))
        .Move("legs", Channel.Angle, Curves.Wave(20, waves: 9))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.9f, 1), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.9f, 1), (1, 0))), "Smoke");

    /// <summary>A flying monster falls to the ground, spinning.</summary>
    public static readonly Clip SpinDown = End(new Clip(0.65f)
        .TurnRound(0.35f, Curves.Line(0, 900, Ease.OutQuad))
        .Move("", Channel.Y, Curves.Points(Ease.InQuad, (0, 0), (0.2f, 0.25f), (0.85f, -0.3f), (1, -0.3f)))
        .Move("", Channel.X, Curves.Wave(0.2f, waves: 1.5f))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.85f, 0.75f), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.85f, 0.75f), (1, 0))), "Smoke");

    public static readonly Clip Topple = End(new Clip(1)
        .Move("", Channel.Angle, Curves.Points(Ease.InQuad, (0, 0), (0.2f, -7), (0.35f, 4), (0.65f, 90), (0.72f, 84), (0.8f, 90), (1, 90)))
        .Move("", Channel.Y, Curves.Points((0, 0), (0.65f, 0.2f), (1, 0.2f)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.9f, 1), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.9f, 1), (1, 0)))
        .Event("AniEventEffect", "Effect/Thud", atSecond: 0.65f), "Smoke");

    /// <summary>The monster melts to a puddle, into which its clothes sink.</summary>
    public static readonly Clip Melt = End(new Clip(0.85f)
        .Move("", Channel.ScaleY, Curves.Points(Ease.InQuad, (0, 1), (0.1f, 1.1f), (0.85f, 0.14f), (1, 0)))
        .Move("", Channel.ScaleX, Curves.Points(Ease.InQuad, (0, 1), (0.1f, 0.92f), (0.85f, 1.5f), (1, 1.6f)))
        .Event("AniEventEffect", "Effect/Splash", atSecond: 0.5f));

    /// <summary>The monster shoots upwards like a kettle under too much pressure.</summary>
    public static readonly Clip TakeOff = End(new Clip(0.9f)
        .Move("", Channel.X, static time => time < 0.35f ? 4 * Unit * MathF.Sin(time * MathF.Tau * 30) : 0)
        .Move("", Channel.Y, Curves.Points(Ease.InQuad, (0, 0), (0.35f, 0), (1, 9)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.33f, 1.2f), (0.4f, 0.85f), (1, 0.8f)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.33f, 0.8f), (0.4f, 1.25f), (1, 1.2f)))
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0)
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0.3f));

    public static readonly Clip BurnOut = End(new Clip(0.7f)
        .Move("", Channel.X, Curves.Wave(2 * Unit, waves: 12))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.3f, 1.15f), (0.75f, 0.2f), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.3f, 0.8f), (0.75f, 1.7f), (1, 0)))
        .Event("AniEventEffect", "Effect/Flare", atSecond: 0.1f)
        .Event("AniEventEffect", "Effect/Flare", atSecond: 0.35f), "Smoke");

    /// <summary>The monster disappears at once; the effects show the explosion.</summary>
    public static readonly Clip Burst = End(new Clip(0.4f)
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.3f, 1.5f), (0.32f, 0), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.3f, 1.5f), (0.32f, 0), (1, 0))));

    private static Clip End(Clip clip, string effect = "")
    {
        if (effect != "")
            clip.Event("AniEventEffect", "Effect/" + effect, clip.Seconds - 0.08f);
        return clip.Event("AniEventDead");
    }

    // Each part flies off, bounces once and stays there until all disappear together.
    private static Clip Scatter(Clip clip)
    {
        foreach (var (part, flight, turn) in pieces)
        {
            clip.Move(part, Channel.X, Curves.Line(0, flight.X * Unit, Ease.OutQuad))
                .Move(part, Channel.Y, Curves.Points(
                    (0, 0), (0.3f, flight.Y * Unit), (0.62f, -12 * Unit), (0.72f, -4 * Unit), (0.82f, -12 * Unit), (1, -12 * Unit)))
                .Move(part, Channel.Angle, Curves.Line(0, turn, Ease.OutQuad));
        }
        return clip
            .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.88f, 1), (1, 0)))
            .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.88f, 1), (1, 0)));
    }
}
