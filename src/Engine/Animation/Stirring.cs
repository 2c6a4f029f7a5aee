namespace Engine.Animation;

/// <summary>
/// The small movements without end that make a place live, each known by a word. A part of a drawing that is called so moves so,
/// and an element of a layout with <c>moves=WORD</c>.
/// </summary>
public static class Stirring
{
    private static float phase;

    private static readonly Dictionary<string, AnimatorController> moves = new()
    {
        // In place: for drawings, figures and views.
        ["breathe"] = Of(new Clip(2.6f, loops: true).Move("", Channel.ScaleY, Around(0.022f)).Move("", Channel.ScaleX, Around(-0.014f))),
        ["sway"] = Turn(5.2f, 1.6f),
        ["nod"] = Turn(3.4f, 4),
        ["glow"] = Of(new Clip(4, loops: true).Move("", Channel.Alpha, Between(0.55f, 1))),
        ["twinkle"] = Of(new Clip(7, loops: true).Move("", Channel.Alpha, Curves.Points((0, 1), (0.4f, 1), (0.5f, 0.15f), (0.6f, 1), (1, 1)))),
        ["call"] = Of(new Clip(3.2f, loops: true).Move("", Channel.ScaleX, Curves.Points((0, 1), (0.06f, 1.16f), (0.13f, 0.96f), (0.19f, 1), (1, 1)))
            .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.06f, 1.16f), (0.13f, 0.96f), (0.19f, 1), (1, 1)))),
        ["turn"] = Of(new Clip(24, loops: true).Move("", Channel.Angle, Curves.Line(0, -360))),
        ["blink"] = Of(new Clip(4.6f, loops: true).Move("", Channel.Alpha, time => time > 0.965f ? 1 : 0)),

        // Parts of things.
        ["sails"] = Of(new Clip(16, loops: true).Move("", Channel.Angle, Curves.Line(0, -360))),
        ["swirl"] = Of(new Clip(9, loops: true).Move("", Channel.Angle, Curves.Line(0, -360))),
        ["flame"] = Of(new Clip(1.5f, loops: true)
            .Move("", Channel.ScaleY, time => 1 + (0.06f * MathF.Sin(time * MathF.Tau)) + (0.04f * MathF.Sin(time * 3 * MathF.Tau)))
            .Move("", Channel.ScaleX, time => 1 - (0.05f * MathF.Sin(time * 2 * MathF.Tau)))),
        ["flag"] = Of(new Clip(2.2f, loops: true).Move("", Channel.ScaleX, Around(0.07f)).Move("", Channel.Angle, Curves.Wave(2.5f, 0.2f))),
        ["sail"] = Turn(4, 2.5f),
        ["dish"] = Turn(11, 9),
        ["waves"] = Of(new Clip(2.4f, loops: true).Move("", Channel.Alpha, Curves.Points((0, 0), (0.3f, 1), (0.6f, 0.8f), (1, 0)))),
        ["spout"] = Of(new Clip(5, loops: true)
            .Move("", Channel.ScaleY, Curves.Points((0, 0.1f), (0.12f, 1.05f), (0.2f, 0.95f), (0.45f, 1), (0.6f, 0.1f), (1, 0.1f)))
            .Move("", Channel.Alpha, Curves.Points((0, 0), (0.08f, 1), (0.5f, 1), (0.6f, 0), (1, 0)))),
        ["tail"] = Turn(3.2f, 7),
        ["wings"] = Of(new Clip(0.9f, loops: true).Move("", Channel.ScaleY, Curves.Points((0, 1), (0.5f, -0.55f), (1, 1)))),
        ["buzz"] = Of(new Clip(0.12f, loops: true).Move("", Channel.ScaleY, Between(0.5f, 1))),

        ["wash"] = Of(new Clip(6.5f, loops: true)
            .Move("", Channel.ScaleX, Curves.Line(0.7f, 1.12f)).Move("", Channel.Alpha, Curves.Points((0, 0), (0.35f, 0.9f), (0.6f, 0.7f), (0.9f, 0), (1, 0)))),

        // What rises, drifts or hops, in the units of the world.
        ["steam"] = Rise(4.4f, 0.34f),
        ["smoke"] = Rise(6, 0.6f),
        ["sparks"] = Rise(2.8f, 0.5f),
        ["snow"] = Of(new Clip(7, loops: true).Move("", Channel.Y, Curves.Line(0.4f, -0.5f)).Move("", Channel.X, Curves.Wave(0.08f, waves: 2))
            .Move("", Channel.Alpha, Curves.Points((0, 0), (0.25f, 1), (0.75f, 1), (1, 0)))),
        ["bubbles"] = Of(new Clip(3.4f, loops: true).Move("", Channel.Y, Curves.Wave(0.04f))),
        ["hover"] = Of(new Clip(3, loops: true).Move("", Channel.Y, Curves.Wave(0.06f))),
        ["roam"] = Of(new Clip(13, loops: true).Move("", Channel.X, Curves.Wave(0.5f)).Move("", Channel.Y, Curves.Wave(0.16f, waves: 2))),
        ["comet"] = Of(new Clip(29, loops: true).Move("", Channel.X, Curves.Points(Tweens.Ease.Linear, (0, 0), (0.03f, 3), (1, 3)))
            .Move("", Channel.Y, Curves.Points(Tweens.Ease.Linear, (0, 0), (0.03f, -1.1f), (1, -1.1f)))
            .Move("", Channel.Alpha, Curves.Points((0, 0), (0.012f, 0.9f), (0.03f, 0), (1, 0)))),
        ["leap"] = Of(new Clip(8, loops: true)
            .Move("", Channel.Y, Curves.Points((0, -0.1f), (0.1f, 0.34f), (0.2f, -0.1f), (1, -0.1f)))
            .Move("", Channel.X, Curves.Points(Tweens.Ease.Linear, (0, -0.22f), (0.2f, 0.22f), (1, 0.22f)))
            .Move("", Channel.Angle, Curves.Points((0, 50), (0.2f, -50), (1, -50)))
            .Move("", Channel.Alpha, Curves.Points((0, 0), (0.025f, 1), (0.175f, 1), (0.2f, 0), (1, 0)))),
        ["splash"] = Of(new Clip(8, loops: true)
            .Move("", Channel.ScaleX, Curves.Points((0, 0.5f), (0.18f, 0.5f), (0.4f, 1.3f), (1, 1.3f)))
            .Move("", Channel.ScaleY, Curves.Points((0, 0.5f), (0.18f, 0.5f), (0.4f, 1.3f), (1, 1.3f)))
            .Move("", Channel.Alpha, Curves.Points((0, 0), (0.16f, 0), (0.2f, 1), (0.4f, 0), (1, 0)))),
    };

    public static bool Knows(string word) => moves.ContainsKey(word);

    /// <summary>Gives it the movement of that word; those with the same phase, from 0 to 1, keep step.</summary>
    public static void Add(Entity entity, string word, float phase) => entity.Add(new Animator { Controller = moves[word], Phase = phase });

    /// <summary>A phase far from those before it.</summary>
    public static float NextPhase() => phase = (phase + 0.618f) % 1;

    private static AnimatorController Of(Clip clip) => new AnimatorController().State("Stir", clip);

    private static AnimatorController Turn(float seconds, float degrees) =>
        Of(new Clip(seconds, loops: true).Move("", Channel.Angle, Curves.Wave(degrees)));

    private static AnimatorController Rise(float seconds, float height) => Of(new Clip(seconds, loops: true)
        .Move("", Channel.Y, Curves.Line(0, height))
        .Move("", Channel.ScaleX, Curves.Line(0.6f, 1.25f))
        .Move("", Channel.ScaleY, Curves.Line(0.6f, 1.25f))
        .Move("", Channel.Alpha, Curves.Points((0, 0), (0.2f, 1), (0.6f, 0.7f), (1, 0))));

    private static Curve Around(float part) => time => 1 + (part * MathF.Sin(time * MathF.Tau));

    private static Curve Between(float from, float to) => time => from + ((to - from) * (0.5f - (0.5f * MathF.Cos(time * MathF.Tau))));
}
