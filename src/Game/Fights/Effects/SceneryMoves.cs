using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Effects;

/// <summary>How the parts of scenery move: a part of a drawing moves like the word in its name, here or in <see cref="Stirring"/>.</summary>
public static class SceneryMoves
{
    public static void Register(Stirring stirring)
    {
        foreach (var folder in (ReadOnlySpan<string>)["hero/", "monster/", "boss/"])
            stirring.AddHabit(folder, "breathe");
        stirring.AddHabit("ui/rays", "turn");

        // Parts that move within a thing, such as the sails of a mill
        Add("sails", 16, (Channel.Angle, Curves.Line(0, -360)));
        Add("swirl", 9, (Channel.Angle, Curves.Line(0, -360)));
        Add("sail", 4, (Channel.Angle, Curves.Wave(2.5f)));
        Add("dish", 11, (Channel.Angle, Curves.Wave(9)));
        Add("tail", 3.2f, (Channel.Angle, Curves.Wave(7)));
        Add("flag", 2.2f, (Channel.ScaleX, Curves.Wave(0.07f, around: 1)), (Channel.Angle, Curves.Wave(2.5f, 0.2f)));
        Add("flame", 1.5f,
            (Channel.ScaleY, static time => 1 + (0.06f * MathF.Sin(time * MathF.Tau)) + (0.04f * MathF.Sin(time * 3 * MathF.Tau))),
            (Channel.ScaleX, Curves.Wave(-0.05f, waves: 2, around: 1)));
        Add("wings", 0.9f, (Channel.ScaleY, Curves.Points((0, 1), (0.5f, -0.55f), (1, 1))));
        Add("buzz", 0.12f, (Channel.ScaleY, Curves.Wave(0.25f, around: 0.75f)));
        Add("waves", 2.4f, (Channel.Alpha, Curves.Points((0, 0), (0.3f, 1), (0.6f, 0.8f), (1, 0))));
        Add("wash", 6.5f, (Channel.ScaleX, Curves.Line(0.7f, 1.12f)), (Channel.Alpha, Curves.Points((0, 0), (0.35f, 0.9f), (0.6f, 0.7f), (0.9f, 0))));
        Add("spout", 5,
            (Channel.ScaleY, Curves.Points((0, 0.1f), (0.12f, 1.05f), (0.2f, 0.95f), (0.45f, 1), (0.6f, 0.1f))),
            (Channel.Alpha, Curves.Points((0, 0), (0.08f, 1), (0.5f, 1), (0.6f, 0))));

        // Things that rise, drift or hop, with distances in world units
        AddRising("steam", 4.4f, 0.34f);
        AddRising("smoke", 6, 0.6f);
        AddRising("sparks", 2.8f, 0.5f);
        Add("snow", 7, (Channel.X, Curves.Wave(0.08f, waves: 2)), (Channel.Y, Curves.Line(0.4f, -0.5f)), (Channel.Alpha, Curves.Points((0, 0), (0.25f, 1), (0.75f, 1), (1, 0))));
        Add("bubbles", 3.4f, (Channel.Y, Curves.Wave(0.04f)));
        Add("hover", 3, (Channel.Y, Curves.Wave(0.06f)));
        Add("roam", 13, (Channel.X, Curves.Wave(0.5f)), (Channel.Y, Curves.Wave(0.16f, waves: 2)));
        Add("shine", 19, (Channel.X, Curves.Wave(0.22f)), (Channel.Y, Curves.Wave(0.08f, waves: 2)));
        Add("comet", 29,
            (Channel.X, Curves.Points(Ease.Linear, (0, 0), (0.03f, 3))),
            (Channel.Y, Curves.Points(Ease.Linear, (0, 0), (0.03f, -1.1f))),
            (Channel.Alpha, Curves.Points((0, 0), (0.012f, 0.9f), (0.03f, 0))));

        // A jumping fish, and the ring that it leaves on the water
        Add("leap", 8,
            (Channel.X, Curves.Points(Ease.Linear, (0, -0.22f), (0.2f, 0.22f))),
            (Channel.Y, Curves.Points((0, -0.1f), (0.1f, 0.34f), (0.2f, -0.1f))),
            (Channel.Angle, Curves.Points((0, 50), (0.2f, -50))),
            (Channel.Alpha, Curves.Points((0, 0), (0.025f, 1), (0.175f, 1), (0.2f, 0))));
        var ring = Curves.Points((0.18f, 0.5f), (0.4f, 1.3f));
        Add("splash", 8, (Channel.ScaleX, ring), (Channel.ScaleY, ring), (Channel.Alpha, Curves.Points((0.16f, 0), (0.2f, 1), (0.4f, 0))));

        void AddRising(string word, float seconds, float height)
        {
            var size = Curves.Line(0.6f, 1.25f);
            Add(word, seconds, (Channel.Y, Curves.Line(0, height)), (Channel.ScaleX, size), (Channel.ScaleY, size),
                (Channel.Alpha, Curves.Points((0, 0), (0.2f, 1), (0.6f, 0.7f), (1, 0))));
        }

        void Add(string word, float seconds, params (Channel Channel, Curve Curve)[] moves)
        {
            var clip = new Clip(seconds, loops: true);
            foreach (var (channel, curve) in moves)
                clip.Move("", channel, curve);
            stirring.Add(word, clip);
        }
    }
}
