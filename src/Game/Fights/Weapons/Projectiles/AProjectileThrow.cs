using System.Numerics;
using Engine.Physics;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A grenade that rolls, bounces off walls and explodes when its time is over.</summary>
public class AProjectileThrow : AProjectile
{
    private const float Spin = 0.1f;

    private Vector2 lastVelocity;

    protected override bool CanGraze => false;

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        Begin(launcher, from);
        Transform.Angle = this.GetRandom().Range(0f, 360f);
        SetForce(to - from, ForceMode.Impulse);
        SetTorque(Spin, ForceMode.Impulse);
        GetAim()?.SetPoints(from, from);
        GetAim()?.Announce(lifeTime);
    }

    protected override void OnTick(float deltaTime)
    {
        if (IsAlive())
        {
            lastVelocity = GetVelocity().Flat();
            GetAim()?.SetPoints(Transform.Position, Transform.Position);
            return;
        }
        Explode();
        SpawnAreaDamage();
        End();
    }

    protected override void OnCollisionEnter(in Contact contact)
    {
        var flight = new Vector3(lastVelocity, 0).ToUnit().Flat();
        var back = contact.Normal - (2 * Vector2.Dot(contact.Normal, flight) * flight);
        SetForce(new Vector3(back * Vector2.Abs(lastVelocity) * 0.5f, 0), ForceMode.Impulse);
    }
}

public sealed class AProjectileGrenade : AProjectileThrow;
