using System.Numerics;
using Engine.Tweens;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>How projectiles hover beside their sender before they fly off.</summary>
public sealed record Hover
{
    public float fireTimeRangeMin = 0.5f;   // how long projectiles hover, in seconds: at least this, at most the next value
    public float fireTimeRangeMax = 2;
    public bool isFixTarget;                // flies to the first aim, even if the target has moved on
    public bool adjustRotation;
    public float targetRandomMin;           // how far a projectile may miss, in units
    public float targetRandomMax;

    /// <summary>Moves a projectile to its waiting place, and calls <paramref name="fire"/> when the time is over.</summary>
    public Tween Begin(Transform projectile, Vector3 place, Vector3 to, Action fire)
    {
        var random = Framework.GetInstance().GetRandom();
        var seconds = random.Range(0.2f, 0.3f);
        var sequence = Tween.Sequence().Append(Tween.Move(projectile, place, seconds));
        if (adjustRotation)
        {
            projectile.Angle = to.X > projectile.Position.X ? 0 : 180;
            sequence.Join(Tween.Rotate(projectile, (to - place).ToAngle(), seconds));
        }
        return sequence.Interval(random.Range(fireTimeRangeMin, fireTimeRangeMax)).Call(fire);
    }

    public Vector3 FindAim(AWeapon? weapon, Vector3 to)
    {
        var aim = isFixTarget ? to : weapon?.GetOwner()?.GetTarget()?.GetAimPoint() ?? to;
        var scatter = Directions.Scatter();
        return aim + (scatter.ToUnit() * scatter.LengthSquared() * Framework.GetInstance().GetRandom().Range(targetRandomMin, targetRandomMax));
    }
}
