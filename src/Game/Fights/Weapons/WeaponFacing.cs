using System.Numerics;

namespace Game.Fights.Weapons;

/// <summary>Keeps shots in front of the character that fires them.</summary>
public static class WeaponFacing
{
    /// <summary>
    /// If the aim differs from the direction in which the owner faces by more than an angle in degrees, the shot goes where the owner faces and starts near
    /// his middle.
    /// </summary>
    public static void AlignShot(AWeapon? weapon, ref Vector3 firePoint, ref Vector3 aimPoint, float maxAngle)
    {
        if (!weapon.Exists() || weapon.GetOwner() is not { } owner)
            return;
        var facing = owner.GetDirection();
        var toMuzzle = Vector3.Distance(owner.GetCenterPosition(), firePoint);
        var length = toMuzzle + Vector3.Distance(aimPoint, firePoint);
        var from = firePoint - (facing * toMuzzle);
        var to = from + (facing * length);
        if (AngleBetween(aimPoint - firePoint, to - from) < maxAngle)
            return;
        (firePoint, aimPoint) = (from, to);
    }

    private static float AngleBetween(Vector3 one, Vector3 other)
    {
        var lengths = MathF.Sqrt(one.LengthSquared() * other.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(one, other) / lengths, -1, 1)) * (180 / MathF.PI);
    }
}
