using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A grenade that rolls, bounces off walls and explodes when its time is over.</summary>
public class AProjectileThrow : AProjectile
{
    private const float Spin = 0.1f;
    private const float BounceShare = 0.5f;   // how much of its speed the grenade keeps when it bounces

    private Vector2 lastVelocity;

    protected override bool CanGraze => false;

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        var feet = launcher?.GetOwner()?.GetGroundPosition() ?? from;
        Begin(launcher, CollisionLayers.IsWallBetween(feet.Flat(), from.Flat()) ? feet : from);   // who stands at a wall may have his hand in it, or behind it
        Transform.Angle = this.GetRandom().Range(0f, 360f);
        SetForce(to - from, ForceMode.Impulse);
        lastVelocity = GetVelocity().Flat();
        SetTorque(Spin, ForceMode.Impulse);
        GetAim()?.SetPoints(from, from);
        GetAim()?.ResetGauge();
    }

    protected override void OnTick(float deltaTime)
    {
        if (IsAlive())
        {
            lastVelocity = GetVelocity().Flat();
            GetAim()?.SetPoints(Transform.Position, Transform.Position);
            GetAim()?.SetGauge(Age);
            return;
        }
        Explode();
        SpawnAreaDamage();
        End();
    }

    protected override void OnCollisionEnter(in Contact contact)
    {
        if (Vector2.Dot(lastVelocity, contact.Normal) >= 0)
            return;   // already on its way back from another part of the wall
        lastVelocity = Vector2.Reflect(lastVelocity, contact.Normal) * BounceShare;   // in a corner the other wall comes next
        SetVelocity(new Vector3(lastVelocity, 0));
    }
}

public sealed class AProjectileGrenade : AProjectileThrow;
