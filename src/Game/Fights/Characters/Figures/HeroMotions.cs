/*
 * Defines the hero's animation states, the clips they play and the rules for changing between
 * them. Game code drives it through parameters and triggers, and the clips send back events for
 * steps and effects.
 */
using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Characters.Figures;

internal static class HeroMotions
{
    /// <summary>
    /// Dash and Heal go back to Idle when they are over, while Dead and TakeOff have no way out by
    /// themselves. Heal starts only from Idle. At a MoveSpeed of exactly 0.1 neither rule between
    /// Idle and Run applies, so the state stays as it is.
    /// </summary>
    public static readonly AnimatorController Controller = new AnimatorController()
        .Parameter(ModelAnimParams.MoveSpeed, ModelAnimParams.DashSpeed)
        .Trigger(ModelAnimParams.Dash, ModelAnimParams.Heal, ModelAnimParams.Dead, ModelAnimParams.TakeOff)
        .State("Idle", Strides.Idle())
        .State("Run", Run())
        .State("Dash", Dash(), speedParameter: "DashSpeed")
        .State("Heal", Heal())
        .State("Dead", Dead())
        .State("TakeOff", Strides.Idle())
        .When("Idle", "Run", new Condition("MoveSpeed", Comparison.Above, 0.1f))
        .When("Run", "Idle", new Condition("MoveSpeed", Comparison.Below, 0.1f))
        .When("", "Dead", "Dead")
        .When("", "Dash", "Dash")
        .When("Idle", "Heal", "Heal")
        .When("", "TakeOff", "TakeOff")
        .Then("Dash", "Idle")
        .Then("Heal", "Idle");

    private static Clip Run()
    {
        // One stride holds two steps, so the second sounds at 0.18 seconds. Both the clip and the
        // step use this length and stay in time when it changes.
        const float Seconds = 0.36f;
        return Strides.Run(Seconds).Event("AniEventStep", atSecond: 0).Event("AniEventStep", atSecond: Seconds / 2);
    }

    // The clip is one second long; the animator changes its speed so that it lasts as long as the dash.
    private static Clip Dash() => new Clip(1)
        .Move("", Channel.Angle, Curves.Points((0, 0), (0.15f, -22), (0.8f, -14), (1, 0)))
        .Move("", Channel.ScaleX, Curves.Points((0, 1), (0.15f, 1.2f), (0.8f, 1.08f), (1, 1)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.15f, 0.84f), (0.8f, 0.94f), (1, 1)));

    /// <summary>
    /// The figure is tallest at 0.4 of the clip, which is 0.12 seconds.
    /// </summary>
    private static Clip Heal() => new Clip(0.3f)
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.4f, 1.1f), (1, 1)))
        .Event("AniEventEffect", "Effect/Heal", atSecond: 0);

    // At the end of the clip the hero lies on the ground, and stays there until it is revived.
    private static Clip Dead() => new Clip(0.6f)
        .Move("", Channel.Angle, Curves.Line(0, 90, Ease.OutBounce))
        .Move("", Channel.X, Curves.Line(0, 0.45f, Ease.OutQuad))
        .Move("", Channel.Y, Curves.Points((0, 0), (0.35f, 0.4f), (0.8f, 0.2f), (1, 0.2f)))
        .Event("AniEventEffect", "Effect/Smoke", atSecond: 0.3f);
}
