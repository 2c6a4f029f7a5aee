using Engine.Animation;

namespace Game.Fights.Characters.Figures;

/// <summary>The clips in which figures on two feet stand and walk. Parts that a figure lacks are skipped.</summary>
internal static class Strides
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;

    private static readonly string[] upper = ["body", "head", "face", "ear-back", "ear-front", "weapon", "shield", "hat", "crown", "flame"];

    public static Clip Idle()
    {
        var clip = new Clip(1.2f, loops: true)
            .Move("body", Channel.ScaleY, time => 1 + (0.02f * MathF.Sin(time * MathF.Tau)))
            .Move("hand-front", Channel.Y, Curves.Wave(1 * Unit, phase: 0.25f))
            .Move("hand-back", Channel.Y, Curves.Wave(1 * Unit, phase: 0.25f))
            .Move("tail", Channel.Angle, Curves.Wave(6));
        foreach (var part in upper.Skip(1))
            clip.Move(part, Channel.Y, Curves.Wave(1.5f * Unit));
        return clip;
    }

    public static Clip Run(float seconds)
    {
        var clip = new Clip(seconds, loops: true)
            .Move("", Channel.Angle, Curves.Still(-3))
            .Move("foot-front", Channel.X, Curves.Wave(9 * Unit, phase: -0.25f))
            .Move("foot-front", Channel.Y, Curves.Steps(7 * Unit))
            .Move("foot-back", Channel.X, Curves.Wave(9 * Unit, phase: 0.25f))
            .Move("foot-back", Channel.Y, Curves.Steps(7 * Unit, phase: 0.5f))
            .Move("hand-front", Channel.X, Curves.Wave(4 * Unit, phase: 0.25f))
            .Move("hand-back", Channel.X, Curves.Wave(4 * Unit, phase: -0.25f))
            .Move("tail", Channel.Angle, Curves.Wave(10));
        foreach (var part in upper)
            clip.Move(part, Channel.Y, static time => 4 * Unit * MathF.Abs(MathF.Sin(time * MathF.Tau)));
        return clip;
    }
}
