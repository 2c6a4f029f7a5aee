using Game.Fights.Characters;

namespace Game.Fights.Weapons.Damage;

/// <summary>How strong something is that goes on when whoever sent it out is gone.</summary>
public readonly record struct Legacy(float AgainstHero, float AgainstMonsters, int WeaponId /* with what it was sent out */)
{
    private const float HeroShare = 0.5f;   // no mark has warned of it
    private const float FriendShare = 2;    // of the health of the fallen, so that it grows as his friends do

    public static Legacy Of(AWeapon weapon, ACharacter owner) =>
        new(weapon.GetDamage(null) * owner.GetAttackMultiplier() * HeroShare, owner.GetHpMax() * FriendShare, weapon.GetId());
}
