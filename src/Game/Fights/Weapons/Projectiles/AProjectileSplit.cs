using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>Falls into smaller ones, evenly to all sides, however it ends.</summary>
public sealed class AProjectileSplit : AProjectile
{
    public string splitDamagePath = "";
    public int splitCount = 6;

    public override void OnRestore()
    {
        if (IsLaunched)
            Split(GetWeapon(), Transform.Position);
        base.OnRestore();
    }

    private void Split(AWeapon? weapon, Vector3 start)
    {
        for (var i = 0; i < splitCount; i++)
            this.Take<ADamage>(splitDamagePath)?.Launch(weapon, start, Vector3.UnitY.Turned(360f / splitCount * i));
    }
}
