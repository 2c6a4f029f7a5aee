using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Aims;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A projectile that flies in an arc over all obstacles and explodes where it lands. Some then hop on to another target.</summary>
public class AProjectileParabola : ACurvedProjectile
{
    public float height = 2;

    private Vector3 from;
    private Vector3 to;

    protected override bool CanGraze => false;

    public override void OnAllocate()
    {
        base.OnAllocate();
        height = MathF.Max(height, 0.0001f);
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 start, Vector3 end)
    {
        base.LaunchTo(launcher, start, end);
        (from, to) = (start, end);
        if (GetAim() is AAimParabola arc)
            arc.height = height;
    }

    public float HeightAt(float time) => 4 * height * time * (1 - time);

    public Vector3 PointAt(Vector3 start, Vector3 end, float time) =>
        Vector3.Lerp(start, end, Math.Clamp(time, 0, 1)) + new Vector3(0, HeightAt(Math.Clamp(time, 0, 1)), 0);

    protected override Vector3 FindPlace() => PointAt(from, to, Progress);

    protected virtual void OnLanded() => Explode();

    protected override void Steer(Vector3 point) => to = point.OnFloor();

    protected override void Arrive()
    {
        HitsLeft--;
        OnLanded();
        if (HitsLeft < 1)
            SpawnAreaDamage();
        else if (FindNear(Transform.Position, GetSide() == 1 ? CollisionLayers.MonsterMask : CollisionLayers.PlayerMask) is [var next, ..])
        {
            LaunchTo(GetWeapon(), Transform.Position, next.Entity.Transform.Position);
            return;
        }
        HitsLeft = 0;
        End();
    }
}
