using Engine.Animation;
using Engine.Tweens;
using Game.Fights.Characters;
using Game.Fights.Characters.Figures;

namespace Game.Rooms.Pigs;

internal static class PigMotions
{
    private const float DigSec = 10;        // how long the pig digs until it is gone
    private const float ScratchSec = 0.4f;
    private const float Deepest = 0.4f;     // the part of the pig that can still be seen at the end

    public static readonly AnimatorController Pig = new AnimatorController()
        .Parameter(ModelAnimParams.MoveSpeed)
        .Trigger(ModelAnimParams.Attack, ModelAnimParams.AttackFinish, ModelAnimParams.AttackRush, ModelAnimParams.Dead, ModelAnimParams.Spawn)
        .State("Hidden", MonsterMotions.Hidden())
        .State("Spawn", MonsterMotions.Spawn())
        .State("Idle", Strides.Idle())
        .State("Run", Strides.Run(0.3f))
        .State("Dig", Dig())
        .State("Away", SinkIn())
        .State("Dead", Burst())
        .When("", "Dead", "Dead")
        .When("Hidden", "Spawn", "Spawn")
        .Then("Spawn", "Idle")
        .When("Idle", "Dig", "Attack")
        .When("Run", "Dig", "Attack")
        .When("Dig", "Idle", "AttackRush")
        .When("Dig", "Away", "AttackFinish")
        .When("Idle", "Run", new Condition("MoveSpeed", Comparison.Above, 0.1f))
        .When("Run", "Idle", new Condition("MoveSpeed", Comparison.Below, 0.1f));

    // The pig digs itself in, head first and deeper and deeper, so that the player sees how much time is left.
    private static Clip Dig()
    {
        var clip = new Clip(DigSec)
            .Move("", Channel.Angle, static time => -28 + (7 * MathF.Sin(time * MathF.Tau * DigSec / ScratchSec)))
            .Move("", Channel.Y, Curves.Wave(0.04f, waves: 2 * DigSec / ScratchSec))
            .Move("", Channel.ScaleY, Curves.Line(0.95f, Deepest));
        for (var at = ScratchSec / 2; at < DigSec; at += ScratchSec)
            clip.Event("AniEventEffect", "Effect/Smoke", atSecond: at);
        return clip;
    }

    // The dead pig swells and bursts.
    private static Clip Burst() => new Clip(0.85f)
        .Move("", Channel.X, static time => time < 0.6f ? 0.03f * MathF.Sin(time * MathF.Tau * 24) : 0)
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.55f, 1.5f), (0.6f, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.55f, 1.4f), (0.6f, 0)))
        .Event("AniEventEffect", "Effect/Gold_Rain", atSecond: 0.5f)
        .Event("AniEventEffect", "Effect/Pickup", atSecond: 0.5f)
        .Event("AniEventDead");

    private static Clip SinkIn() => new Clip(0.5f)
        .Move("", Channel.ScaleX, Curves.Line(1, 0, Ease.InQuad))
        .Move("", Channel.ScaleY, Curves.Line(Deepest, 0, Ease.InQuad))
        .Event("AniEventPortal");
}
