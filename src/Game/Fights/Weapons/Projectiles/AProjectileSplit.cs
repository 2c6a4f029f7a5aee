using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A projectile that splits at the end of its flight into smaller ones, which fly evenly in all directions.</summary>
public sealed class AProjectileSplit : AProjectile
{
    public string splitDamagePath = "";
    public int splitCount = 6;

    public override void OnRestore()
    {
        if (IsLaunched && !IsOrphan)
            Split(GetWeapon(), Transform.Position);
        base.OnRestore();
    }

    private void Split(AWeapon? weapon, Vector3 start)
    {
        for (var i = 0; i < splitCount; i++)
            this.Take<ADamage>(splitDamagePath)?.Launch(weapon, start, Vector3.UnitY.Turned(360f / splitCount * i));
    }
}
