using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Aims;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>Is lobbed over everything, and explodes where it lands. It may hop on to somebody else.</summary>
public class AProjectileParabola : AProjectile
{
    public float height = 2;

    private Vector3 from;
    private Vector3 to;
    private float progress;
    private bool stopped = true;

    protected override bool CanGraze => false;

    public override void OnAllocate()
    {
        base.OnAllocate();
        (progress, stopped) = (0, true);
        height = MathF.Max(height, 0.0001f);
    }

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        if (stopped)
            return;
        if (progress > 1)
        {
            Land();
            return;
        }
        progress += Clock.StepTime * GetSpeed();
        var place = PointAt(from, to, progress);
        TurnTo((place - Transform.Position).OnFloor().ToUnit());
        Transform.Position = place;
        ShowProgress(progress);
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 start, Vector3 end)
    {
        Begin(launcher, start);
        (from, to, progress, stopped) = (start, end, 0, false);
        var way = (end - start).OnFloor().ToUnit();
        SetDirection(way);
        TurnTo(way);
        if (GetAim() is not { } marker)
            return;
        marker.SetPoints(start, end);
        marker.ResetGauge();
        if (marker is AAimParabola arc)
            arc.height = height;
    }

    public float HeightAt(float time) => 4 * height * time * (1 - time);

    public Vector3 PointAt(Vector3 start, Vector3 end, float time) =>
        Vector3.Lerp(start, end, Math.Clamp(time, 0, 1)) + new Vector3(0, HeightAt(Math.Clamp(time, 0, 1)), 0);

    protected virtual void OnLanded() => Explode();

    protected override void Steer(Vector3 point) => to = point.OnFloor();

    private void Land()
    {
        HitsLeft--;
        OnLanded();
        if (HitsLeft < 1)
        {
            SpawnAreaDamage();
            stopped = true;
            End();
            return;
        }
        var near = FindNear(Transform.Position, GetSide() == 1 ? CollisionLayers.MonsterMask : CollisionLayers.PlayerMask);
        if (near.Count > 0)
        {
            LaunchTo(GetWeapon(), Transform.Position, near[0].Entity.Transform.Position);
            return;
        }
        (HitsLeft, stopped) = (0, true);
        End();
    }
}
