using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>Lets a boss follow its target for a while and then come down on it.</summary>
public sealed class ABossWeaponCrusher : AWeapon
{
    private const string Crusher = "Crusher";

    public float speed = 1;
    public float lifeSec = 1;
    public float stillSec;   // how long before its blow the boss stops following, so that the player can step aside

    public bool isBelow;     // whether the boss comes from below the floor, where nothing blocks its way

    private double endTime = float.MaxValue;
    private bool active;

    public override bool IsUnderWay => active;

    protected override float BlowSec => base.BlowSec + lifeSec;

    protected override void Tick(float deltaTime)
    {
        if (!active || GetOwner() is not { } owner)
            return;
        SetAim(owner.GetCenterPosition());   // the mark on the floor follows the boss, since the blow falls where the boss is
        if (Now > endTime)
        {
            Stop();
            owner.SetVelocity(Vector3.Zero);
            var place = owner.Transform.Position;
            this.Take<ADamage>(GetDamagePath())?.LaunchTo(this, place, place);
        }
        else if (Now > endTime - stillSec)
        {
            owner.SetVelocity(Vector3.Zero);
        }
        else if (owner.GetTarget() is { } target)
        {
            var way = target.GetAimPoint() - owner.GetCenterPosition();
            owner.SetVelocity(way.LengthSquared() <= 0.01f ? Vector3.Zero : way.ToUnit() * speed);
        }
    }

    public override void OnRestore()
    {
        Stop();
        base.OnRestore();
    }

    public override void Unequip()
    {
        base.Unequip();
        Stop();
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        (endTime, active) = (Now + lifeSec, true);
        GetOwner()?.Model?.GetAnimator()?.SetBool(Crusher, true);
        GetOwner()?.LeaveFloor(isBelow);
    }

    private void Stop()
    {
        if (active)
            GetOwner()?.LeaveFloor(false);
        (endTime, active) = (float.MaxValue, false);
        GetOwner()?.Model?.GetAnimator()?.SetBool(Crusher, false);
    }
}
