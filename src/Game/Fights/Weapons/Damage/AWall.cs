using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Weapons.Damage;

/// <summary>An obstacle that shots hit without harming it.</summary>
public sealed class AWall : SceneObject, IHittable
{
    private const float Unbroken = 1000;

    public string hitEffectPath = "Effect/Concrete_Hit";

    public void Hit(HitInfo hitInfo)
    {
        AEffect.Show(this, hitEffectPath, hitInfo.HitPoint, (-hitInfo.Direction).ToAngle());
        AHitSound.Instance?.PlayWall(hitInfo.HitPoint);
    }

    public float GetHp() => Unbroken;

    public float GetHpMax() => Unbroken;

    public float GetEvadeChance() => 0;

    public int GetDamageReduction() => 0;

    public HitterType GetHitterType() => HitterType.Wall;

    public bool IsHittable() => true;

    public override Vector3 GetPosition() => Transform.Position;
}
