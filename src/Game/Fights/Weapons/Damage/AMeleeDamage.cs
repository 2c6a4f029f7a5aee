using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Damage;

/// <summary>The area of a blow. It hits everybody who is inside while the blow lasts.</summary>
public sealed class AMeleeDamage : ADamage
{
    private Vector3 initialScale;
    private float initialRotation;

    protected override void Init()
    {
        base.Init();
        Assert.IsTrue(Entity.Get<Collider>() != null, "AMeleeDamage: _collider2d");
        (initialScale, initialRotation) = (Transform.LocalScale, Transform.LocalAngle);
    }

    public override void OnRestore()
    {
        base.OnRestore();
        (Transform.LocalScale, Transform.LocalAngle) = (initialScale, initialRotation);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if ((CollisionLayers.GetHitMaskWithWalls(GetSide()) & (1 << other.Entity.Layer)) != 0)
            Hit(other.Entity.Get<IHittable>(), Transform.Position, other.Entity.Transform.Position);
    }

    /// <summary>Only remembers the weapon, which has already put the area into its place.</summary>
    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to) => SetWeapon(launcher);

    public void AnimationCompleted() => End();

    public void OnParticleSystemStopped() => End();

    private void End()
    {
        if (IsActive())
            this.Restore();
    }
}
