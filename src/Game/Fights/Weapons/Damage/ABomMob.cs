using System.Numerics;

namespace Game.Fights.Weapons.Damage;

/// <summary>The blast of a monster that gives itself up, and what stays in the air or on the floor after it.</summary>
public sealed class ABomMob : ADamage
{
    public string areaDamagePath = "";

    protected override Task OnWarmUp() => WarmUpArea(areaDamagePath);

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        SetWeapon(launcher);
        Transform.Position = launcher?.GetOwner()?.GetCenterPosition() ?? from;
        Transform.LocalScale = new Vector3(launcher?.GetRangeGrowth() ?? 1);
        Explode();
        this.Restore();
    }

    /// <summary>Leaves its pool of fire or poison, which nobody is there to answer for any more.</summary>
    public void LeaveArea(in Legacy strength, Vector3 place)
    {
        if (this.Take<AAreaDamage>(areaDamagePath) is not { } area)
            return;
        area.Outlive(strength);
        area.Spawn(null, place);
    }
}
