using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Weapons.Damage;

/// <summary>The explosion of a shot. It hits everybody within its radius with full damage, unless a wall is between.</summary>
public sealed class AExplosion : SceneObject
{
    private const int EffectsAtOnce = 3;

    public float radius = 1;
    public float cameraShake;
    public string effectPath = "";
    public AAfxSound? sound;

    private readonly List<Collider> reached = [];
    private ADamage? damage;

    protected override void Init()
    {
        damage = Entity.Get<ADamage>();
        Assert.IsTrue(damage != null, "Damage is not attached");
    }

    public float GetRadius() => radius;

    public string GetEffectPath() => effectPath;

    public Task WarmUp()
    {
        this.GetSceneObjectFactory().Reserve<AEffect>(effectPath, EffectsAtOnce);
        return Task.CompletedTask;
    }

    public void Explode()
    {
        sound?.PlaySound(true);
        var (center, reach) = (Transform.Position, radius * Transform.LocalScale.X);
        var mask = CollisionLayers.GetHitMask(damage?.GetSide()) | CollisionLayers.ObjectMask;
        Runtime.Current.Physics.OverlapCircle(center.Flat(), reach, mask, reached);
        for (var i = 0; i < reached.Count; i++)
        {
            var entity = reached[i].Entity;
            var point = entity.Get<ITargetable>()?.GetAimPoint() ?? entity.Transform.Position;
            if (!CollisionLayers.IsWallBetween(center.Flat(), point.Flat()))
                damage?.Hit(entity.Get<IHittable>(), center, point.OnFloor());
        }
        reached.Clear();
        AEffect.Show(this, effectPath, center, size: reach);
        this.GetCamera()?.ShakeAt(center, cameraShake);
    }
}
