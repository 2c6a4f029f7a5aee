using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Arsenal;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>A blow that strikes a moment after the clip has raised the arm.</summary>
public sealed class AMelee : AWeapon
{
    public float delaySec;
    public bool beginsWithPart;   // whether the first blow of an attack looks different: it is the part of the weapon's plan

    private readonly Cooldown strike;
    private Vector3 from, to;

    public AMelee() => strike = new Cooldown(Strike);

    public override bool IsUnderWay => HasShotsToCome || strike.IsRunning;

    public override void OnRestore()
    {
        strike.Stop();
        base.OnRestore();
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        (from, to) = (firePoint, aim);
        strike.Start(delaySec);
    }

    /// <summary>Lets the blow of a weapon sweep in a direction. A charge ends with such a blow as well. An ending of the key chooses a blow that looks different.</summary>
    internal static void Strike(AWeapon weapon, Vector3 direction, Vector3 from, Vector3 to, string ending = "")
    {
        if (!weapon.IsActive() || weapon.Take<ADamage>(weapon.GetDamagePath() + ending) is not { } blow)
            return;
        blow.Transform.LocalScale = new Vector3(weapon.GetRangeGrowth());
        blow.SetDirection(direction);
        blow.Transform.Angle = direction.ToAngle();
        blow.Transform.Position = weapon.GetOwner() is { } owner && PointBlank.FindTarget(weapon, owner) != null
            ? owner.GetCenterPosition()
            : weapon.GetFirePointPosition(0);
        blow.LaunchTo(weapon, from, to);
    }

    private void Strike() => Strike(this, (to - Transform.Position).OnFloor().ToUnit(), from, to, beginsWithPart && HasShotsToCome ? WeaponPlan.PartKey : "");
}
