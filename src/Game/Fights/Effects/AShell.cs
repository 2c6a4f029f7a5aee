using System.Numerics;
using Engine.Tweens;

namespace Game.Fights.Effects;

/// <summary>An empty shell that a weapon throws out and that lies on the floor for a while.</summary>
public sealed class AShell : SceneObject
{
    private const float LiesSec = 3;

    public float randomRadius = 0.3333f;
    public float power = 0.5f;   // how high the shell jumps, in units
    public int jump = 1;
    public float duration = 0.5f;

    private Tween flight;

    public override void OnRestore()
    {
        base.OnRestore();
        flight.Kill();   // only now, because its end returns the shell too, and the pool would get it twice
    }

    public void Eject(Vector3 from, Vector3 to)
    {
        Transform.ResetLocal();
        Transform.Position = from;
        var scatter = this.GetRandom().InsideUnitCircle();
        var landing = to + new Vector3(scatter * randomRadius, 0);
        flight = Tween.Sequence()
            .Append(Tween.Jump(Transform, landing, power, jump, duration))
            .Join(Tween.Rotate(Transform, scatter.X * 360, duration))
            .Interval(LiesSec)
            .OnEnded(() => this.Restore());   // also when the loading view stops all movements, so that the shell does not lie there for ever
    }
}
