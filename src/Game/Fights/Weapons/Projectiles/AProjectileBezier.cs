using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A projectile that flies along a curve and explodes at its end, or at what it touches in the second half of the way.</summary>
public class AProjectileBezier : ACurvedProjectile
{
    public Vector2 handleA;   // how far the curve may swing out to the side at its beginning
    public Vector2 handleB;   // how far the curve may swing out to the side at its end

    private const float WallGap = 0.2f;   // how far the curve stays away from walls: more than the radius of a shot

    private readonly Vector2[] controlPoints = new Vector2[4];

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        base.LaunchTo(launcher, from, to);
        SetColliderEnabled(false);
        controlPoints[0] = from.Flat();
        controlPoints[1] = RandomHandle(from.Flat(), handleA);
        controlPoints[2] = RandomHandle(to.Flat(), handleB);
        controlPoints[3] = to.Flat();
        if (followTarget)
            (controlPoints[1], controlPoints[2]) = (BeforeWall(controlPoints[1]), BeforeWall(controlPoints[2]));
    }

    public static Vector2 RandomHandle(Vector2 point, Vector2 handle)
    {
        var random = Framework.GetInstance().GetRandom();
        var (a, b) = (random.Range(0, 359) * MathF.PI / 180, random.Range(0, 359) * MathF.PI / 180);
        return point + new Vector2(handle.X * MathF.Cos(a), handle.Y * MathF.Sin(b));
    }

    public float CurveValue(float a, float b, float c, float d)
    {
        var (time, left) = (Progress, 1 - Progress);
        return (left * left * left * a) + (3 * left * left * time * b) + (3 * left * time * time * c) + (time * time * time * d);
    }

    protected override Vector3 FindPlace() => new(
        CurveValue(controlPoints[0].X, controlPoints[1].X, controlPoints[2].X, controlPoints[3].X),
        CurveValue(controlPoints[0].Y, controlPoints[1].Y, controlPoints[2].Y, controlPoints[3].Y), 0);

    protected override void OnProgress()
    {
        base.OnProgress();
        SetColliderEnabled(Progress > 0.5f);
    }

    protected override void Steer(Vector3 point) => controlPoints[3] = point.Flat();

    protected override void OnContact(Collider other, Vector3 point)
    {
        if ((CollisionLayers.GetHitMaskWithWalls(GetSide()) & (1 << other.Entity.Layer)) != 0)
            EndWay();
    }

    protected override void Arrive()
    {
        Explode();
        SpawnAreaDamage();
        End();
    }

    // Keeps the curve from swinging out into a wall.
    private Vector2 BeforeWall(Vector2 handle)
    {
        var (from, length) = (controlPoints[0], Vector2.Distance(controlPoints[0], handle));
        return Runtime.Current.Physics.Raycast(from, handle - from, length + WallGap, CollisionLayers.WallMask, out var wall)
            ? Vector2.Lerp(from, handle, MathF.Max(0, wall.Distance - WallGap) / MathF.Max(length, WallGap))
            : handle;
    }
}
