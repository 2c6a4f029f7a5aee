/*
 * Builds the clips in which bosses enter, each with its own path and squeeze. Curves use fractions
 * of the clip and events use seconds, so a change of length or of a landing point means working
 * out the event times again. Each clip goes through Splash, which adds the burst at the landing
 * and then AniEventSpawned.
 */
using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Characters.Figures;

/// <summary>How bosses appear while the camera looks at them. Pieces of what a boss is made of fly about.</summary>
internal static class MonsterArrivals
{
    /// <summary>
    /// The boss lands at 0.35 of 1.3 seconds, about 0.45, which is when the splash comes. It is
    /// flattest just after that, at 0.42.
    /// </summary>
    public static Clip Drop(string stuff) => Splash(new Clip(1.3f)
        .Move("", Channel.Y, Curves.Points(Ease.InQuad, (0, 6), (0.35f, 0), (1, 0)))
        .Move("", Channel.ScaleX, Curves.Points((0, 0.8f), (0.35f, 0.9f), (0.42f, 1.35f), (0.6f, 0.93f), (0.75f, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1.2f), (0.35f, 1.1f), (0.42f, 0.62f), (0.6f, 1.1f), (0.75f, 1))), stuff, 0.45f);

    /// <summary>The floor trembles, a heap of earth grows, and the boss comes out.</summary>
    public static Clip Dig(string stuff)
    {
        // A fraction of the clip, not a second: 0.5 of 1.45 is about 0.73 seconds, just before the
        // splash at 0.75.
        const float Out = 0.5f;
        var clip = new Clip(1.45f)
            .Move("mound", Channel.X, static time => time < Out ? 0.05f * MathF.Sin(time * MathF.Tau * 30) : 0)
            .Move("mound", Channel.ScaleX, Curves.Points((0, 0), (0.15f, 0.3f), (0.3f, 0.6f), (0.45f, 0.9f), (0.55f, 1.15f), (0.7f, 1)))
            .Move("mound", Channel.ScaleY, Curves.Points((0, 0), (0.15f, 0.5f), (0.3f, 1), (0.45f, 1.5f), (0.55f, 0.8f), (0.7f, 1)))
            .Move("", Channel.ScaleX, Curves.Points((Out, 1), (0.56f, 0.84f), (0.68f, 1.12f), (0.78f, 0.97f), (0.88f, 1)))
            .Move("", Channel.ScaleY, Curves.Points((Out, 1), (0.56f, 1.25f), (0.68f, 0.86f), (0.78f, 1.04f), (0.88f, 1)))
            .Event("AniEventEffect", "Effect/Thud", atSecond: 0.1f)
            .Event("AniEventEffect", "Effect/Thud", atSecond: 0.4f);
        // The parts are hidden one by one because the mound has to stay visible while the boss is
        // still below. A part that is not listed here would not be hidden.
        foreach (var part in (string[])["hand-back", "body", "jaw", "head", "face", "drill", "hat", "hand-front"])
        {
            // Move changes the clip itself, so its result can be dropped here.
            clip.Move(part, Channel.Alpha, static time => time < Out ? 0 : 1)
                .Move(part, Channel.Y, Curves.Points(Ease.OutQuad, (Out, -1), (0.57f, 0.2f), (0.68f, 0)));
        }
        return Splash(clip, stuff, 0.75f);
    }

    /// <summary>
    /// The boss flies in from the side, overshoots to 1.6 and swings back. It touches down at 0.8,
    /// about 1.16 seconds, close to the splash.
    /// </summary>
    public static Clip Swoop(string stuff) => Splash(new Clip(1.45f)
        .Move("", Channel.X, Curves.Points((0, -7), (0.45f, 1.6f), (0.75f, -0.3f), (0.9f, 0)))
        .Move("", Channel.Y, Curves.Points((0, 3.4f), (0.4f, 0.5f), (0.6f, 1.2f), (0.8f, 0), (1, 0)))
        .Move("", Channel.Angle, Curves.Points((0, -28), (0.4f, 14), (0.65f, -8), (0.85f, 0)))
        .Move("wing-front", Channel.Angle, Curves.Wave(26, waves: 20))
        .Move("wing-back", Channel.Angle, Curves.Wave(26, phase: 0.5f, waves: 20)), stuff, 1.14f);

    /// <summary>The boss falls and bounces, and rings like a bell.</summary>
    public static Clip Bounce(string stuff) => Splash(new Clip(1.4f)
        .Move("", Channel.Y, Curves.Points(Ease.InOutQuad, (0, 6), (0.26f, 0), (0.4f, 0.9f), (0.54f, 0), (0.62f, 0.25f), (0.7f, 0)))
        .Move("", Channel.Angle, static time => time < 0.26f ? 0 : 12 * (1 - time) * MathF.Sin(time * MathF.Tau * 4))
        .Move("", Channel.ScaleX, Curves.Points((0, 0.9f), (0.26f, 1), (0.3f, 1.2f), (0.4f, 0.95f), (0.54f, 1), (0.58f, 1.1f), (0.7f, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1.1f), (0.26f, 1), (0.3f, 0.75f), (0.4f, 1.05f), (0.54f, 1), (0.58f, 0.9f), (0.7f, 1)))
        .Event("AniEventEffect", "Effect/Thud", atSecond: 0.76f), stuff, 0.37f);

    /// <summary>
    /// The caller works out atSecond from its own landing, and both effects share it.
    /// </summary>
    private static Clip Splash(Clip clip, string stuff, float atSecond) => clip
        .Event("AniEventEffect", "Effect/Dust_Blast", atSecond)
        .Event("AniEventEffect", "Effect/Land_" + stuff, atSecond)
        .Event("AniEventSpawned");
}
