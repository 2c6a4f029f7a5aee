using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters.Figures;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Sound;

namespace Game.Fights.Characters;

/// <summary>
/// Base of all who fight. A character has health and a shield, bones, up to seven weapons and a target, and reacts to being hit and
/// to dying.
/// </summary>
public abstract class ACharacter : RigidActor2D, ITargetable, IHittable
{
    private const int WeaponSlots = 7;
    private const int NoSlot = -1;
    private const float TurnRate = 30;
    private const int EffectsAtOnce = 4;
    private const float DeadPush = 5;
    private const float DeadSpin = 0.2f;
    private const string HardHitEffect = "Effect/Critical_Hit";

    public Entity? shadow;
    public AAfxSound? hitSound;
    public AAfxSound? deadSound;
    public bool isDeadRotate = true;   // whether the figure spins when it dies
    public string hitEffectPath = "Effect/Skin_Hit";   // shown at each hit that the character takes
    public string deadEffectPath = "";

    private readonly List<ABone> bones = [];
    private readonly AWeapon?[] weapons = new AWeapon?[WeaponSlots];
    private readonly int[] weaponLoads = new int[WeaponSlots];   // counts the loads of each weapon slot, so that a load notices when a newer one has overtaken it
    private ITargetable? target;
    private ICharacterHud? hud;
    private HealthInfo health;
    private int homeLayer;
    private int currentSlot = NoSlot;
    private float turnRate = TurnRate;

    /// <summary>Raised after each hit that the character survives.</summary>
    public event Action<ACharacter>? CallHit;

    public event Action<ACharacter>? CallDead;

    public AModel? Model { get; set; }

    /// <summary>The display above the character; null until the view that makes these displays is there.</summary>
    protected internal ICharacterHud? Hud => hud ??= this.GetUIManager().FindIfThere<ICharacterHuds>()?.Make(this);

    protected override void Init()
    {
        base.Init();
        Entity.GetAllInChildren(bones, includeInactive: true);
        health = new HealthInfo(100, 100, 0);
        Model = Entity.GetInChildren<AModel>(includeInactive: true);
        homeLayer = Entity.Layer;
    }

    /// <summary>Prepares the effects and views that a fight with this character will need, so that the fight need not wait for them.</summary>
    public void WarmUp()
    {
        Hud?.Reserve();
        this.GetSceneObjectFactory().Reserve<AEffect>(hitEffectPath, EffectsAtOnce);
        this.GetSceneObjectFactory().Reserve<AEffect>(deadEffectPath, EffectsAtOnce);
        Entity.GetInChildren<AAniEffect>(includeInactive: true)?.WarmUp();
    }

    public override void OnAllocate()
    {
        base.OnAllocate();
        ResetLayer();
        (currentSlot, target, turnRate) = (NoSlot, null, TurnRate);
        GetBone(BoneType.Center)?.SetDirection(Vector3.UnitX);
    }

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (FacesMovement() && GetBone(BoneType.Center) is { } center)
            Face(center, deltaTime);
        Model?.SetMoveSpeed(IsMoving() || GetVelocity() != Vector3.Zero ? 1 : 0);
    }

    public override void OnRestore()
    {
        Disarm();
        (CallHit, CallDead) = (null, null);
        hud?.Release();
        base.OnRestore();
    }

    protected override void Release()
    {
        hud?.Release();
        base.Release();
        Model = null;
    }

    /// <summary>Sets the target and returns it. A target that cannot be aimed at becomes null.</summary>
    public virtual ITargetable? SetTarget(ITargetable? newTarget) => target = newTarget?.IsTargetable() == true ? newTarget : null;

    public ITargetable? GetTarget() => target?.IsTargetable() == true ? target : null;

    public bool HasTarget() => GetTarget() != null;

    public virtual bool IsTargetable() => IsActive() && health.IsAlive();

    public virtual float GetRadius() => 0;

    public virtual void SetHealth(float hp, float hpMax, float shield) => health = new HealthInfo(hp, hpMax, shield);

    public virtual bool IsInvincible() => false;

    /// <summary>The side for which the character fights: 1 is the hero's, 2 the monsters'.</summary>
    public abstract int GetSide();

    /// <summary>All damage that this character deals is multiplied by this in the end, after all bonuses.</summary>
    public virtual float GetAttackMultiplier() => 1;

    public virtual float GetCriticalChanceBonus() => 0;

    public virtual float GetRangeBonus() => 0;

    public virtual float GetFireRateBonus() => 0;

    public virtual float GetDamageBonus() => 0;

    /// <summary>The extra damage of a hit that this character deals. Called once for each hit.</summary>
    public virtual float GetHitBonus(IHittable struck, HitType hitType, float damage) => 0;

    /// <summary>The values of a weapon in the hands of this character.</summary>
    public virtual StatsWeapon GetWeaponStats(in RowWeaponNew row, int level, int enforce) => WeaponNewQueries.GetStatsWeapon(this.GetTableStore(), row.Id);

    /// <summary>By how much a perfectly reloaded magazine raises the chance of critical hits, and their damage.</summary>
    public virtual (float Chance, float Damage) GetPerfectReloadBonus() => (0, 0);

    public virtual float GetAccuracy() => 1;

    public virtual void Hit(HitInfo hitInfo)
    {
        if (IsInvincible() || health.IsDead())
            return;
        ShowImpact(hitInfo);
        health.ApplyDamage(hitInfo.Damage);
        if (health.IsAlive())
            OnDamaged(hitInfo);
        else
            OnDead(hitInfo);
    }

    public float GetHp() => health.GetHp();

    public float GetShield() => health.GetShield();

    public virtual float GetHpMax() => health.GetHpMax();

    public virtual float GetEvadeChance() => 0;

    public virtual int GetDamageReduction() => 0;

    public abstract HitterType GetHitterType();

    public virtual bool IsHittable() => true;

    /// <summary>
    /// The middle of the body, not the place where the character stands. That is <c>Transform.Position</c>, from which distances between scene objects are
    /// measured.
    /// </summary>
    public new virtual Vector3 GetPosition() => GetCenterPosition();

    public Vector3 GetCenterPosition() => GetBone(BoneType.Center)?.Transform.Position ?? Transform.Position;

    public Vector3 GetAimPoint() => GetCenterPosition();

    public Vector3 GetGroundPosition() => GetBone(BoneType.Ground)?.Transform.Position ?? Transform.Position;

    public ABone? GetBone(BoneType type)
    {
        for (var i = 0; i < bones.Count; i++)
        {
            if (bones[i].boneType == type)
                return bones[i];
        }
        return null;
    }

    /// <summary>
    /// Puts a weapon into a slot, ready to fire. Returns null when there is no such weapon, or when the slot was given another weapon while this one was
    /// loading.
    /// </summary>
    public async Task<AWeapon?> Arm(int slot, int weaponId, int level = 1, int enforce = 0)
    {
        var row = this.GetTableStore().FindWeaponNew(weaponId);
        if (!row.IsValid() || await LoadWeapon(slot, row.Path) is not { } weapon)
            return null;
        weapon.SetUp(this, weaponId, level, enforce, lobbyWeapon: false);
        return weapon;
    }

    /// <summary>
    /// Loads a weapon for a slot and puts it into the hand, still hidden. Returns null when the slot was given another weapon while this one was loading.
    /// </summary>
    public async Task<AWeapon?> LoadWeapon(int slot, string path)
    {
        weapons[slot].Restore();
        weapons[slot] = null;
        var load = ++weaponLoads[slot];
        var weapon = await this.GetSceneObjectFactory().Allocate<AWeapon>(path)
            ?? throw new KeyNotFoundException($"There is no weapon '{path}'");
        if (load != weaponLoads[slot])
        {
            weapon.Restore();
            return null;
        }
        weapon.Entity.SetParent((GetBone(BoneType.LeftHand) ?? throw new InvalidOperationException($"{GetName()} has no hand")).Entity);
        weapon.Transform.ResetLocal();
        weapon.Unequip();
        return weapons[slot] = weapon;
    }

    /// <summary>Takes away all weapons, and with them their shots and the monsters that they have called.</summary>
    public void Disarm()
    {
        for (var slot = 0; slot < weapons.Length; slot++)
        {
            weaponLoads[slot]++;
            weapons[slot].Restore();
            weapons[slot] = null;
        }
    }

    public AWeapon? GetWeapon(int slot) => slot >= 0 && slot < weapons.Length && weapons[slot].Exists() ? weapons[slot] : null;

    public AWeapon? GetCurrentWeapon() => GetWeapon(currentSlot);

    public int GetCurrentSlot() => currentSlot;

    /// <summary>Takes the weapon of a slot into the hand. Does nothing when the slot is empty.</summary>
    public virtual void SelectWeapon(int slot)
    {
        if (GetWeapon(slot) is not { } weapon)
            return;
        GetCurrentWeapon()?.Unequip();
        currentSlot = slot;
        weapon.Equip();
    }

    public void UnequipWeapon()
    {
        GetCurrentWeapon()?.Unequip();
        currentSlot = NoSlot;
    }

    public void FinishAttack()
    {
        Model?.AttackFinish();
        GetCurrentWeapon()?.OnAttackFinish();
    }

    /// <summary>Kills the character at once, whatever its health.</summary>
    public void Dead()
    {
        UnequipWeapon();
        Model?.Dead();
        CallDead?.Invoke(this);
    }

    public bool IsFacingRight() => Transform.LocalScale.X > 0;

    public bool IsFacingLeft() => !IsFacingRight();

    public void FaceRight() => Transform.LocalScale = new Vector3(MathF.Abs(Transform.LocalScale.X), Transform.LocalScale.Y, 0);

    public void FaceLeft() => Transform.LocalScale = new Vector3(-MathF.Abs(Transform.LocalScale.X), Transform.LocalScale.Y, 0);

    public void ResetLayer() => Entity.Layer = homeLayer;

    /// <summary>
    /// Call this with true when the character jumps, flies up or digs itself in, and with false when it is back. Away from the floor it passes everything
    /// that stands there.
    /// </summary>
    public void LeaveFloor(bool hasLeft)
    {
        if (health.IsAlive())
            Entity.Layer = hasLeft ? CollisionLayers.Ghost : homeLayer;
    }

    /// <summary>Whether the character is in the air or below the floor for the moment.</summary>
    protected bool HasLeftFloor => Entity.Layer != homeLayer;

    public void SetTurnRate(float rate) => turnRate = rate;

    public Entity? GetShadow() => shadow;

    protected ref HealthInfo Health => ref health;

    /// <summary>Called after a hit that the character has survived, even one that missed or was evaded.</summary>
    protected virtual void OnDamaged(in HitInfo hitInfo)
    {
        var push = (hitInfo.Direction.ToUnit() + Directions.Scatter()).ToUnit();
        SetForce(push * hitInfo.Force, ForceMode.Impulse);
        if (!HasMissed(hitInfo))
        {
            Model?.Hit();
            hitSound?.PlaySound(true);
        }
        CallHit?.Invoke(this);
    }

    protected virtual void OnDead(in HitInfo hitInfo)
    {
        Entity.Layer = CollisionLayers.Dead;
        AEffect.Show(this, deadEffectPath, GetCenterPosition(), size: MathF.Max(1, 1.6f * GetRadius()));
        if (isDeadRotate)
        {
            SetFreezeRotation(false);
            SetTorque(DeadSpin, ForceMode.Impulse);
        }
        SetForce(hitInfo.Direction * DeadPush, ForceMode.Impulse);
        deadSound?.PlaySound(true);
        Dead();
    }

    /// <summary>Whether the character gradually turns to where it walks.</summary>
    protected virtual bool FacesMovement() => true;

    private static bool HasMissed(in HitInfo hitInfo) => hitInfo.HitType is HitType.Miss or HitType.Evade;

    private void ShowImpact(in HitInfo hitInfo)
    {
        var isHard = hitInfo.HitType is HitType.Critical or HitType.HeadShot;
        var angle = hitInfo.Direction.ToAngle();
        if (!HasMissed(hitInfo))
            AEffect.Show(this, hitEffectPath, hitInfo.HitPoint, angle);
        if (isHard)
            AEffect.Show(this, HardHitEffect, hitInfo.HitPoint, angle);
        if (hitInfo.HitType == HitType.Miss)
            AHitSound.Instance?.PlayMiss(hitInfo.HitPoint);
        if (hitInfo.HitType == HitType.Critical)
            AHitSound.Instance?.PlayCritical(hitInfo.HitPoint);
        if (health.GetShield() > 0)
            AHitSound.Instance?.PlayShield(hitInfo.HitPoint);
    }

    private void Face(ABone center, float deltaTime)
    {
        var direction = GetDirection().ToUnit();
        if (direction.X > 0.05f)
            FaceRight();
        else if (direction.X < -0.05f)
            FaceLeft();
        var turned = Vector3.Lerp(center.GetDirection(), direction, Math.Clamp(turnRate * deltaTime, 0, 1)).ToUnit();
        center.SetDirection(turned == Vector3.Zero ? direction : turned);   // halfway through a half turn both directions cancel out to zero; then the character turns at once
    }
}
