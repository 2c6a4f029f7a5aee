using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A projectile that heals everybody who stands where it lands, monsters and hero alike.</summary>
public sealed class ABandage : AProjectileParabola
{
    private const float Radius = 1;

    public float monsterShare = 0.6f;   // how much a monster is healed, as a part of its full health
    public float heroShare = 0.06f;

    private readonly List<Collider> reached = [];

    protected override void OnLanded()
    {
        Runtime.Current.Physics.OverlapCircle(Transform.Position.Flat(), Radius, CollisionLayers.CharacterMask, reached);
        foreach (var collider in reached)
        {
            if (collider.Entity.Get<AMonster>() is { } monster)
                monster.Heal(monsterShare);
            else if (collider.Entity.Get<APlayer>() is { } hero)
                hero.Heal(heroShare);
        }
        reached.Clear();
    }
}
