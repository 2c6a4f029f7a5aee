using Game.Fights.Characters;

namespace Game.Fights.Weapons.Damage;

/// <summary>The strength of a shot or pool that outlives its sender.</summary>
public readonly record struct Legacy(float AgainstHero, float AgainstMonsters, int WeaponId /* with what it was sent out */)
{
    private const float HeroShare = 0.5f;   // the hero takes only half the damage, since no mark has warned the player of the explosion
    private const float FriendShare = 2;    // other monsters take this many times the health of the dead one, so that the damage grows with theirs

    public static Legacy Of(AWeapon weapon, ACharacter owner) =>
        new(weapon.GetDamage(null) * owner.GetAttackMultiplier() * HeroShare, owner.GetHpMax() * FriendShare, weapon.GetId());
}
