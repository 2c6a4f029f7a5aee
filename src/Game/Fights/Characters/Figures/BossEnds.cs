/*
 * Builds the death clips of the bosses, each from curves that scale, move or turn the figure and
 * from timed effect events. Curves run on a time from 0 to 1 over the whole clip, while events are
 * set in seconds: in a clip of 2 seconds, a landing at 0.85 goes with the thud at 1.7. Begin opens
 * each clip with a tremble that lasts until 0.2. End closes them with a burst and AniEventDead,
 * except in RollAway, which adds closing events of its own. The stuff is joined to effect names,
 * so a new one asks for effects of its own.
 */
using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Characters.Figures;

/// <summary>How bosses die: each in its own way, and then pieces of what it is made of rain down.</summary>
internal static class BossEnds
{
    /// <summary>
    /// Shared by the clips that spin the whole figure through TurnRound, so a change here touches
    /// Deflate, BoilOver, RollAway and Flip alike, whatever the size of the boss. The curves that
    /// go with it are in degrees: 1440 is four full turns, 720 is two and leaves the figure
    /// upright, and 540 is one and a half, which leaves it upside down.
    /// </summary>
    private const float TurnHeight = 1.1f;

    /// <summary>The wax king burns down like a candle.</summary>
    public static Clip BurnDown(string stuff) => End(stuff, Begin(1.9f, stuff)
        .Move("", Channel.ScaleY, Curves.Points(Ease.InQuad, (0, 1), (0.2f, 1.12f), (0.9f, 0.15f), (1, 0)))
        .Move("", Channel.ScaleX, Curves.Points(Ease.InQuad, (0, 1), (0.2f, 0.9f), (0.9f, 1.4f), (1, 0)))
        .Event("AniEventEffect", "Effect/Flare", atSecond: 0.5f)
        .Event("AniEventEffect", "Effect/Land_" + stuff, atSecond: 1.1f));

    /// <summary>The mole baron screws himself into the ground, faster and faster.</summary>
    public static Clip DigAway(string stuff) => End(stuff, Begin(1.9f, stuff)
        .Move("", Channel.ScaleX, static time => time < 0.2f ? 1 : MathF.Cos(MathF.Tau * 8 * (time - 0.2f) * (time - 0.2f) / 0.8f) * (1 - (0.7f * time)))
        .Move("", Channel.ScaleY, Curves.Points(Ease.InQuad, (0, 1), (0.2f, 1.15f), (0.95f, 0), (1, 0)))
        .Event("AniEventEffect", "Effect/Rock_Blast", atSecond: 0.8f)
        .Event("AniEventEffect", "Effect/Land_" + stuff, atSecond: 1.2f));

    /// <summary>The honey queen flies about like a balloon that loses its air.</summary>
    public static Clip Deflate(string stuff) => End(stuff, Begin(2, stuff).TurnRound(TurnHeight, Curves.Points((0, 0), (0.2f, 0), (1, 1440)))
        .Move("", Channel.X, static time => time < 0.2f ? 0 : 2.6f * MathF.Sin(MathF.Tau * 1.5f * (time - 0.2f)))
        .Move("", Channel.Y, static time => time < 0.2f ? 0 : 1.4f * MathF.Abs(MathF.Sin(MathF.Tau * 1.9f * (time - 0.2f))))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.18f, 1.25f), (1, 0.12f)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.18f, 1.25f), (1, 0.12f)))
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0.4f));

    /// <summary>The melting pot boils over: it goes up like a rocket and lands upside down.</summary>
    public static Clip BoilOver(string stuff) => End(stuff, Begin(2, stuff).TurnRound(TurnHeight, Curves.Points((0, 0), (0.3f, 0), (0.85f, 540), (1, 540)))
        .Move("", Channel.Y, static time => time is < 0.25f or > 0.85f ? 0 : 6 * Arc((time - 0.25f) / 0.6f))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.2f, 1.3f), (0.27f, 0.85f), (0.84f, 1), (0.88f, 1.3f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.2f, 0.75f), (0.27f, 1.25f), (0.84f, 1), (0.88f, 0.7f), (1, 1)))
        .Event("AniEventEffect", "Effect/Steam", atSecond: 0.3f)
        .Event("AniEventEffect", "Effect/Flare", atSecond: 0.5f)
        .Event("AniEventEffect", "Effect/Thud", atSecond: 1.7f));

    /// <summary>Emperor Tiers, a cake, slips apart tier by tier.</summary>
    public static Clip SlipApart(string stuff) => End(stuff, Begin(1.9f, stuff)
        .Move("crown", Channel.X, Slip(0.2f, 1.6f)).Move("crown", Channel.Y, Slip(0.25f, -1.6f)).Move("crown", Channel.Angle, Slip(0.2f, -80))
        .Move("head", Channel.X, Slip(0.4f, -1.3f)).Move("head", Channel.Y, Slip(0.45f, -0.9f)).Move("head", Channel.Angle, Slip(0.4f, 50))
        .Move("face", Channel.X, Slip(0.4f, -1.3f)).Move("face", Channel.Y, Slip(0.45f, -0.9f)).Move("face", Channel.Angle, Slip(0.4f, 50))
        .Move("jaw", Channel.X, Slip(0.4f, -1.3f)).Move("jaw", Channel.Y, Slip(0.45f, -0.9f)).Move("jaw", Channel.Angle, Slip(0.4f, 50))
        .Move("body", Channel.ScaleY, Curves.Points(Ease.InQuad, (0, 1), (0.6f, 1), (1, 0.3f)))
        .Event("AniEventEffect", "Effect/Cream_Blast", atSecond: 0.8f)
        .Event("AniEventEffect", "Effect/Cream_Blast", atSecond: 1.3f));

    /// <summary>Baron Rind, a cheese, rolls away like a wheel.</summary>
    public static Clip RollAway(string stuff) => Begin(2, stuff).TurnRound(TurnHeight, Curves.Points(Ease.InQuad, (0, 0), (0.15f, 12), (0.25f, 0), (1, -900)))
        .Move("", Channel.X, Curves.Points(Ease.InQuad, (0, 0), (0.15f, -0.2f), (0.25f, 0), (1, 6)))
        .Move("", Channel.Y, static time => time < 0.25f ? 0 : 0.5f * MathF.Abs(MathF.Sin(MathF.Tau * 2 * time)))
        .Event("AniEventEffect", "Effect/Thud", atSecond: 0.5f)
        .Event("AniEventEffect", "Effect/Land_" + stuff, atSecond: 0.9f)
        .Event("AniEventEffect", "Effect/Land_" + stuff, atSecond: 1.92f)
        .Event("AniEventDead");

    /// <summary>The Queen of Syrup melts to a puddle and waves until the end.</summary>
    public static Clip WaveGoodbye(string stuff) => End(stuff, Begin(2, stuff)
        .Move("", Channel.ScaleY, Curves.Points(Ease.InQuad, (0, 1), (0.9f, 0.2f), (1, 0)))
        .Move("", Channel.ScaleX, Curves.Points(Ease.InQuad, (0, 1), (0.9f, 1.6f), (1, 1.7f)))
        .Move("hand-front", Channel.Y, Curves.Points((0, 0), (0.2f, 0.9f), (1, 3)))
        .Move("hand-front", Channel.ScaleY, Curves.Points(Ease.InQuad, (0, 1), (0.9f, 4), (1, 4)))
        .Move("hand-front", Channel.Angle, Curves.Wave(35, waves: 5))
        .Event("AniEventEffect", "Effect/Syrup_Blast", atSecond: 1));

    /// <summary>The Sunny Side, a fried egg, is turned over once more.</summary>
    public static Clip Flip(string stuff) => End(stuff, Begin(2, stuff).TurnRound(TurnHeight, Curves.Points((0, 0), (0.2f, 0), (0.65f, 720), (1, 720)))
        .Move("", Channel.Y, static time => time is < 0.2f or > 0.65f ? 0 : 3.5f * Arc((time - 0.2f) / 0.45f))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.15f, 1.2f), (0.22f, 0.9f), (0.64f, 1), (0.7f, 1.7f), (1, 1.6f)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.15f, 0.8f), (0.22f, 1.2f), (0.64f, 1), (0.7f, 0.3f), (0.78f, 0.42f), (1, 0.38f)))
        .Event("AniEventEffect", "Effect/Cream_Blast", atSecond: 1.35f));

    // The beginning of all these clips: the boss trembles under the last blow.
    private static Clip Begin(float seconds, string stuff) => new Clip(seconds)
        .Move("", Channel.X, static time => time < 0.2f ? 0.07f * MathF.Sin(time * MathF.Tau * 30) : 0)
        .Event("AniEventEffect", "Effect/Small_Explosion", atSecond: 0.05f)
        .Event("AniEventEffect", "Effect/Land_" + stuff, atSecond: 0.3f);

    /// <summary>
    /// Takes the finished clip and reads its length, so that the burst follows when a clip is made
    /// longer or shorter: 1.82 seconds for a clip of 1.9, and 1.92 for one of 2. The effect and
    /// AniEventBlast share that moment, just before the end, when the figure has played nearly all
    /// of its movement. AniEventDead is added last and without a second. A clip that skips this
    /// method has to add AniEventDead itself, as RollAway does.
    /// </summary>
    private static Clip End(string stuff, Clip clip) => clip
        .Event("AniEventEffect", "Effect/End_" + stuff, clip.Seconds - 0.08f)
        .Event("AniEventBlast", atSecond: clip.Seconds - 0.08f)
        .Event("AniEventDead");

    /// <summary>
    /// Holds a part still until from, then moves it by way within 0.35 of the clip and keeps it
    /// there. Slip(0.2f, 1.6f) rests until 0.2, arrives at 1.6 at 0.55 and stays. The way is a
    /// distance for X and Y but degrees for Angle. Min keeps the points in order and within the
    /// clip when from is above 0.65. Head, face and jaw get equal values, or the face would drift
    /// off the head.
    /// </summary>
    private static Curve Slip(float from, float way) => Curves.Points(Ease.InQuad, (0, 0), (from, 0), (MathF.Min(1, from + 0.35f), way), (1, way));

    /// <summary>
    /// A parabola for jumps: 0 at time 0, 1 at 0.5 and 0 again at 1. Callers first map their part
    /// of the clip to that range: BoilOver is at its top of 6 at 0.55, since (0.55 - 0.25) / 0.6 is
    /// 0.5. Outside the range the result is negative and would push the figure below the floor, so
    /// they return 0 there.
    /// </summary>
    private static float Arc(float time) => 4 * time * (1 - time);
}
