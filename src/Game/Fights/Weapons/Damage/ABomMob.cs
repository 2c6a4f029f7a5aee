using System.Numerics;

namespace Game.Fights.Weapons.Damage;

/// <summary>The explosion of a monster that blows itself up, and the pool that it may leave.</summary>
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

    /// <summary>Leaves a pool of fire or poison, which stays although the monster is dead.</summary>
    public void LeaveArea(in Legacy strength, Vector3 place)
    {
        if (this.Take<AAreaDamage>(areaDamagePath) is not { } area)
            return;
        area.Outlive(strength);
        area.Spawn(null, place);
    }
}
