using System.Numerics;
using Game.Fights.Characters;
using Game.Sound;
using Game.Stats;

namespace Game.Fights.Weapons.Damage;

/// <summary>
/// Base of everything that a weapon sends out: rays, balls, blasts and blows. It finds whom it touches and turns each touch into one
/// hit.
/// </summary>
public abstract class ADamage : RigidActor2D
{
    private const int AreasAtOnce = 3;

    public float _damageMultiplier = 1;
    public float force = 1;             // how hard a target is pushed
    public float knockBack;             // how hard the hero is thrown back
    public float knockBackSec = 0.2f;
    public AAfxSound? hitSound;

    private AExplosion? explosion;
    private AWeapon? weapon;
    private ACharacter? sender;
    private bool hasFailed;
    private Legacy? legacy;

    protected override void Init()
    {
        base.Init();
        explosion = Entity.Get<AExplosion>();
    }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (weapon, sender, hasFailed, legacy) = (null, null, false, null);
        Transform.ResetLocal();
    }

    public override void OnRestore()
    {
        GetWeapon()?.OnShotEnded(this);
        base.OnRestore();
    }

    public Task WarmUp() => Task.WhenAll(explosion?.WarmUp() ?? Task.CompletedTask, OnWarmUp());

    /// <summary>Sends the shot off in a direction, for shots that fly on until something stops them.</summary>
    public virtual void Launch(AWeapon? launcher, Vector3 position, Vector3 direction) =>
        throw new NotImplementedException($"{GetType().Name} needs a point to go to");

    /// <summary>Sends the shot off to a point, for shots that end where they were aimed.</summary>
    public virtual void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to) =>
        throw new NotImplementedException($"{GetType().Name} needs a direction");

    /// <summary>Keeps the shot dangerous after its sender has gone: with the sender's strength, and against both sides.</summary>
    public void Outlive(in Legacy strength) => legacy = strength;

    /// <summary>The side for which the shot fights; null without a sender, and then the shot hurts everybody.</summary>
    public int? GetSide() => GetWeapon()?.GetOwnerSide();

    public float GetForce() => force;

    public AExplosion? GetExplosion() => explosion;

    public AWeapon? GetWeapon() => weapon.Exists() ? weapon : null;

    public void SetWeapon(AWeapon? launcher)
    {
        (weapon, sender) = (launcher, launcher?.GetOwner());
        if (IsAnnounced)
            launcher?.OnShotLaunched(this);
    }

    /// <summary>Whether the mark of the weapon on the floor warns of this: until it has ended the mark stays.</summary>
    protected virtual bool IsAnnounced => true;

    /// <summary>Whether the sender has gone. The shot then hurts nobody, unless <see cref="Outlive"/> was called.</summary>
    protected bool IsOrphan => legacy == null && sender != null && GetWeapon()?.GetOwner() != sender;

    public float GetExplosionRadius() => explosion?.GetRadius() ?? 1;

    public void Explode() => explosion?.Explode();

    /// <summary>Deals one hit. Returns false when the target cannot be hit.</summary>
    public virtual bool Hit(IHittable? target, Vector3 startPosition, Vector3 hitPosition)
    {
        if (target?.IsHittable() != true)
            return false;
        try
        {
            var attacker = GetWeapon()?.GetOwner();
            if (attacker != null)
                startPosition = attacker.GetCenterPosition();
            var hitType = GetWeapon()?.RollHitType(target) ?? HitType.Normal;
            target.Hit(new HitInfo
            {
                Attacker = attacker,
                Weapon = GetWeapon(),
                WeaponId = GetWeapon()?.GetId() ?? legacy?.WeaponId ?? 0,
                HitPoint = hitPosition,
                Direction = (hitPosition - startPosition).OnFloor().ToUnit(),
                Force = force,
                Damage = ComputeDamage(target, hitType),
                HitType = hitType,
                KnockBack = knockBack,
                KnockBackSec = knockBackSec,
            });
            hitSound?.PlaySound(true);
            return true;
        }
        catch (Exception exception)
        {
            if (!hasFailed)
                Log.Error($"A hit of {GetName()}", exception);
            hasFailed = true;
            return false;
        }
    }

    public float ComputeDamage(IHittable? target, HitType hitType)
    {
        if (target != null && legacy is { } left)
            return (target.GetHitterType() == HitterType.Player ? left.AgainstHero : left.AgainstMonsters) * _damageMultiplier;
        if (target == null || GetWeapon() is not { } own || own.GetOwner() is not { } attacker
            || hitType is HitType.Miss or HitType.Evade)
            return 0;
        var factor = hitType switch
        {
            HitType.HeadShot => 2,
            HitType.Critical => StatsPlayer.CriticalFactor + own.GetBonusCriticalDamage(),
            _ => 1,
        };
        var damage = own.GetDamage(target);
        damage += attacker.GetHitBonus(target, hitType, damage);
        return (damage - target.GetDamageReduction()) * factor * (_damageMultiplier * attacker.GetAttackMultiplier());
    }

    /// <summary>Loads what the shot needs before the fight, so that the first one need not wait.</summary>
    protected virtual Task OnWarmUp() => Task.CompletedTask;

    /// <summary>Loads the pool, such as fire, that the shot will leave on the floor.</summary>
    protected async Task WarmUpArea(string path)
    {
        this.GetSceneObjectFactory().Reserve<AAreaDamage>(path, AreasAtOnce);
        if (this.Take<AAreaDamage>(path) is not { } area)
            return;
        await area.WarmUp();
        area.Restore();
    }
}
