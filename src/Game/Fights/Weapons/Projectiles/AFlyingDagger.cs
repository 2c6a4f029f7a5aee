using System.Numerics;
using Engine.Tweens;

namespace Game.Fights.Weapons.Projectiles;

public sealed class AFlyingDagger : AProjectileParabola
{
    private const float MostDegreesAside = 40;
    private const float ShortestFlight = 0.01f;

    public Hover hover = new();

    private Tween sequence;
    private float flightDistance = 1;

    public override void OnAllocate()
    {
        base.OnAllocate();
        flightDistance = 1;
    }

    public override void OnRestore()
    {
        base.OnRestore();
        sequence.Kill();
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 start, Vector3 end)
    {
        Begin(launcher, start);
        GetAim()?.Hide();
        Steer(end);
        var away = (start - end).ToUnit().Turned(this.GetRandom().Range(-MostDegreesAside, MostDegreesAside));
        Transform.Angle = away.ToAngle();
        var place = start + away;
        sequence = hover.Begin(Transform, place, end, () =>
        {
            var point = hover.FindAim(GetWeapon(), end);
            flightDistance = MathF.Max(ShortestFlight, Vector3.Distance(start, point));
            base.LaunchTo(GetWeapon(), place, point);
        });
    }

    protected override float GetSpeed() => speed / flightDistance;
}
