using System.Numerics;
using Engine.Animation;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;
using Game.Sound;

namespace Game.Fights.Weapons;

/// <summary>
/// Whatever a character fights with, teeth included. It counts its shots and paces them; the clip of its animator says when
/// a shot leaves. Subclasses decide what that shot is.
/// </summary>
public abstract class AWeapon : SceneObject
{
    private const float LeastRecoil = 0.03f;
    private const float RecoilOfForce = 0.8f;

    public bool ableShowMiss = true;    // whether "miss" and "dodged" show
    public string aimPath = "";         // template key of its aim guide
    public float aimSpeed = 1;          // units a second at which a monster's aim follows its target; 0 keeps the first point
    public float sweepRate;             // degrees a second by which it turns instead, always the same way round
    public float leadSpeed;             // while it threatens, its mark runs ahead of its target, as if something came with that speed
    public float openSec;               // so long its owner stands there afterwards and does nothing
    public float camForce;              // the hero's camera is kicked by each shot
    public float camDamp = 0.1f;
    public bool ablePierceWall;
    public AAfxSound? fireSound;
    public AAfxSound? reloadSound;
    public AAfxSound? equipSound;
    public AAfxSound? shellOutSound;

    private readonly List<AFireNode> fireNodes = [];
    private readonly List<AShellOutNode> shellOutNodes = [];
    private readonly WeaponMagazine magazine = new();
    private Animator? animator;
    private Barrels? barrels;   // of guns that have more than one
    private AAim? aim;
    private StatsWeapon stats;
    private ACharacter? owner;
    private float plainRange;   // before anything improves it
    private float fireTimer;
    private double nextFireTime;
    private Vector3 aimPoint;
    private bool hasFailed;

    public event Action<bool>? OnEquip;

    public event Action<float>? OnReload;   // seconds

    public event Action? OnReloadBroken;

    public event Action<int, int>? OnUpdateAmmo;   // left, size; the size is -1 for what never reloads

    protected override void Init()
    {
        Entity.GetAllInChildren(fireNodes, includeInactive: true);
        Entity.GetAllInChildren(shellOutNodes, includeInactive: true);
        animator = Entity.GetInChildren<Animator>(includeInactive: true);
        barrels = Entity.Get<Barrels>();
        Assert.IsTrue(fireNodes.Count > 0, "_fireNode != null");
        Assert.IsTrue(animator != null, "_animator != null");
    }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (fireTimer, nextFireTime, hasFailed) = (0, 0, false);
        (stats, plainRange, aimPoint) = (default, 0, Vector3.Zero);
        Transform.ResetLocal();
        magazine.OnAllocate();
        TakeAim(aimPath);
    }

    public override void OnRestore()
    {
        aim.Restore();
        magazine.OnRestore();
        (aim, owner) = (null, null);
        (OnEquip, OnReload, OnReloadBroken, OnUpdateAmmo) = (null, null, null, null);
        base.OnRestore();
    }

    /// <summary>Makes ready what the first shot would have to wait for.</summary>
    public async Task WarmUp(int weaponId)
    {
        var row = this.GetTableStore().FindWeaponNew(weaponId);
        await Task.WhenAll(WarmUpDamage(row.DamagePath), OnWarmUp());
        this.GetSceneObjectFactory().Reserve<ADamage>(row.DamagePath, ShotsAtOnce);
        foreach (var node in fireNodes)
            this.GetSceneObjectFactory().Reserve<AEffect>(node.muzzlePath, 1);
        foreach (var node in shellOutNodes)
            this.GetSceneObjectFactory().Reserve<AShell>(node.shellPath, ShotsAtOnce);
    }

    public async Task WarmUpDamage(string? damagePath)
    {
        if (string.IsNullOrEmpty(damagePath) || damagePath.Contains("None", StringComparison.Ordinal))
            return;
        if (this.Take<ADamage>(damagePath) is not { } damage)
            throw new KeyNotFoundException($"There is no shot '{damagePath}'");
        await damage.WarmUp();
        damage.Restore();
    }

    public virtual void SetUp(ACharacter newOwner, int weaponId, int level, int enforce, bool lobbyWeapon)
    {
        owner = newOwner;
        var row = this.GetTableStore().FindWeaponNew(weaponId);
        plainRange = row.Range;
        stats = newOwner.GetWeaponStats(row, level, enforce);
        var (criticalChance, criticalDamage) = newOwner.GetPerfectReloadBonus();
        magazine.SetUp(stats.ReloadAmmo, criticalChance, criticalDamage);
        magazine.Reload(perfect: false);
        fireTimer = 0;
    }

    /// <summary>For weapons that no table knows.</summary>
    protected void Arm(ACharacter newOwner, in StatsWeapon newStats)
    {
        (owner, stats, plainRange, fireTimer) = (newOwner, newStats, newStats.Range, 0);
        magazine.SetUp(stats.ReloadAmmo, 0, 0);
        magazine.Reload(perfect: false);
    }

    protected void TakeAim(string path)
    {
        aim.Restore();
        aim = this.Take<AAim>(path);
        aim?.Hide();
    }

    public virtual void Equip()
    {
        if (Entity.ActiveInHierarchy)
            animator?.SetTrigger("Equip");
        else
            Entity.SetActive(true);
        fireTimer = 0;
        animator?.SetFloat("EquipSpeed", SpeedFor(stats.EquipCooldown));
        animator?.SetFloat("ReloadSpeed", SpeedFor(stats.ReloadCooldown));
        animator?.SetFloat("FireSpeed", SpeedFor(GetFireInterval()));
        OnEquip?.Invoke(true);
        NotifyAmmo();
    }

    public virtual void Unequip()
    {
        Entity.SetActive(false);
        aim?.Hide();
        OnEquip?.Invoke(false);
    }

    /// <summary>Shown off in the lobby.</summary>
    public void LobbyAction()
    {
        Entity.SetActive(false);
        Entity.SetActive(true);
        animator?.SetTrigger("LobbyAction");
    }

    /// <summary>Its owner's attack has come to its end.</summary>
    public virtual void OnAttackFinish() { }

    /// <summary>Whoever carries it has fallen.</summary>
    public virtual void OnOwnerDead() { }

    public virtual void SetAim(Vector3 point)
    {
        aimPoint = point;
        if (aim != null && owner.Exists())
            aim.SetPoints(owner.GetCenterPosition(), point);
    }

    public Vector3 GetAimPoint() => aimPoint;

    /// <summary>One try to fire, made in each frame in which the owner wants to.</summary>
    public bool TryFire(float deltaTime)
    {
        if (!owner.Exists())
            return false;
        try
        {
            aim?.ResetGauge();
            fireTimer -= deltaTime;
            if (fireTimer > 0 || !magazine.TryTakeRound())
                return false;
            TakeStoredRound(owner);
            NotifyAmmo();
            animator?.SetTrigger("Fire");
            fireTimer = MathF.Max(fireTimer, -Runtime.Current.Clock.FrameTime) + (GetFireInterval() / (barrels?.TurnFaster(GetFireInterval()) ?? 1));   // long frames cost no shots
            nextFireTime = Now + fireTimer;
            aim?.Fire();
            return true;
        }
        catch (Exception exception)
        {
            if (!hasFailed)
                Log.Error($"{GetName()} cannot fire", exception);
            hasFailed = true;
            return false;
        }
    }

    /// <summary>Creates what one shot is.</summary>
    public abstract void Shoot(Vector3 firePoint, Vector3 aim);

    /// <summary>Fills it up, at once or when that timer of its owner is over.</summary>
    public void Reload(Cooldown timer)
    {
        if (IsReloadFree())
        {
            magazine.Reload(perfect: false);
            NotifyAmmo();
        }
        else if (!timer.IsRunning && CanReload())
        {
            Reload();
            timer.Start(GetReloadCooldown(), Rearm);   // also when it is put away meanwhile
        }
    }

    /// <summary>Starts the look of it; the owner refills the magazine when the time is over.</summary>
    public void Reload()
    {
        animator?.SetTrigger("Reload");
        OnReload?.Invoke(stats.ReloadCooldown);
    }

    /// <summary>What it has sent its owner out for is not over yet.</summary>
    public virtual bool IsUnderWay => false;

    /// <summary>How long its owner needs to recover from this attack.</summary>
    public virtual float GetOpenSec() => openSec;

    /// <summary>Its owner has something better to do.</summary>
    public void BreakOffReload() => OnReloadBroken?.Invoke();

    public void Rearm()
    {
        magazine.Reload(perfect: false);
        NotifyAmmo();
        fireTimer = 0;
    }

    public void NotifyAmmo() => OnUpdateAmmo?.Invoke(magazine.GetRounds(), ShownSize);

    public bool CanReload() => magazine.IsNotFull() && !IsFireCooling();

    public bool HasRounds() => !magazine.IsEmpty();

    public bool IsMagazineFull() => !magazine.IsNotFull();

    /// <summary>The next shot is still ahead.</summary>
    public bool IsFireCooling() => nextFireTime > Now;

    /// <summary>There is no next shot to wait for.</summary>
    public void EndCooling() => nextFireTime = 0;

    public WeaponMagazine GetMagazine() => magazine;

    public void SetFireTimer(float seconds) => fireTimer = seconds;

    public int GetId() => stats.Id;

    public int GetLevel() => stats.Level;

    public WeaponCategory GetCategory() => stats.Category;

    public string? GetDamagePath() => stats.DamagePath;

    public float GetEquipCooldown() => stats.EquipCooldown;

    public float GetReloadCooldown() => stats.ReloadCooldown;

    public bool IsReloadFree() => stats.IsReloadFree();

    public int GetCumulateFever() => stats.CumulateFever;

    public ACharacter? GetOwner() => owner.Exists() ? owner : null;

    /// <summary>1 for the hero's, 2 for the monsters'.</summary>
    public int? GetOwnerSide() => GetOwner()?.GetSide();

    public AAim? GetAim() => aim;

    public float GetRange() => stats.Range * (1 + (GetOwner()?.GetRangeBonus() ?? 0));

    /// <summary>How many times as far as its table says it reaches by now.</summary>
    public float GetRangeGrowth() => plainRange > 0 ? GetRange() / plainRange : 1;

    public float GetDamage(IHittable? target) => stats.Damage * (1 + (GetOwner()?.GetDamageBonus() ?? 0));

    public Vector3 GetFirePointPosition(int index) => fireNodes[index].Transform.Position;

    public float GetFireInterval() =>
        NumberFormat.PerMinuteToInterval(NumberFormat.FloorToInt(stats.RPM * (1 + (GetOwner()?.GetFireRateBonus() ?? 0))));

    /// <summary>How near a monster goes to fight with it.</summary>
    public float GetApproachDistance(float targetRadius) => MathF.Max(0, (targetRadius * 0.5f) + (GetRange() * 0.65f));

    /// <summary>Almost a unit farther than its range: one at 5.9 is within a range of 5.</summary>
    public bool IsInRange(ITargetable? target)
    {
        if (target == null || GetOwner() is not { } holder)
            return false;
        var from = holder.GetGroundPosition();
        var to = target.GetAimPoint();
        var distance = Vector2.Distance(new Vector2(from.X, from.Y), new Vector2(to.X, to.Y)) - target.GetRadius();
        return distance < GetRange() + 1;
    }

    /// <summary>How far its shots go: as far as <see cref="IsInRange"/> lets it fire, or its holder would stand and shoot at nothing.</summary>
    public float GetReach() => GetRange() + 1 + (GetOwner()?.GetTarget()?.GetRadius() ?? 0);

    public HitType RollHitType(IHittable target)
    {
        if (GetOwner() is not { } holder)
            return HitType.Normal;
        var random = this.GetRandom();
        if (random.Chance(stats.HeadShotChance))
            return HitType.HeadShot;
        var critical = stats.CriticalChance + magazine.GetBonusCriticalChance() + holder.GetCriticalChanceBonus();
        if (random.Chance(critical))
            return HitType.Critical;
        if (!random.Chance(stats.Accuracy))
            return HitType.Miss;
        return random.Chance(target.GetEvadeChance()) ? HitType.Evade : HitType.Normal;
    }

    public float GetBonusCriticalDamage() => magazine.GetBonusCriticalDamage();

    /// <summary>The clip has come to the moment of the shot.</summary>
    public void AniEventFire(int index)
    {
        fireSound?.PlaySound(true);
        var from = GetFirePointPosition(index);
        var direction = FindWayBack(from);
        fireNodes[index].ShowMuzzle(direction);
        Shoot(from, aimPoint);
        owner?.Model?.Recoil(direction, LeastRecoil + (camForce * RecoilOfForce));
        if (camForce != 0 && owner is APlayer)
            this.GetCamera()?.Push(direction * camForce, camDamp);
        if (stats.Category == WeaponCategory.Fixed)
            this.GetHaptic()?.Fire();
    }

    public void AniEventShellOut(int index)
    {
        shellOutSound?.PlaySound(true);
        if (index < shellOutNodes.Count)
            shellOutNodes[index].EjectShell();
    }

    public void AniEventReload() => reloadSound?.PlaySound(true);

    public void AniEventEquip() => equipSound?.PlaySound(true);

    protected virtual Task OnWarmUp() => Task.CompletedTask;

    /// <summary>So many of its shots are made ready before a fight.</summary>
    protected virtual int ShotsAtOnce => 8;

    /// <summary>How many shots fit in, -1 when that does not matter.</summary>
    protected virtual int ShownSize => stats.IsReloadFree() ? -1 : magazine.GetSize();

    protected static double Now => Runtime.Current.Clock.GameTime;

    /// <summary>The first place on a way that is in no wall; where it begins when it needs to go farther than that.</summary>
    protected static Vector3 FindWayOut(Vector3 place, Vector3 way, float farthest)
    {
        const float Step = 0.1f;
        const float Room = 0.2f;   // for what it shoots
        var physics = Runtime.Current.Physics;
        if (physics.OverlapPoint(place.Flat(), CollisionLayers.WallMask) == null)
            return place;
        for (var ahead = Step; ahead < farthest; ahead += Step)
        {
            var free = place + (way * ahead);
            if (physics.OverlapCircle(free.Flat(), Room, CollisionLayers.WallMask) == null)
                return free;
        }
        return place;
    }

    // The run remembers what is left in each slot, so that it goes on so after a restart.
    private void TakeStoredRound(ACharacter holder)
    {
        if (holder.GetWeapon((int)stats.Category) != this || DataBase.Run?.GetHero() is not { } hero)
            return;
        var stored = stats.Category switch
        {
            WeaponCategory.Moving => hero.GetMovingWeapon(),
            WeaponCategory.Fixed => hero.GetFixedWeapon(),
            WeaponCategory.Throw => hero.GetThrowWeapon(),
            _ => default,   // nobody remembers the others
        };
        stored.UseAmmo();
    }

    // Seen from the muzzle, somebody who stands at it or before it would be to the side or behind.
    private Vector3 FindWayBack(Vector3 muzzle)
    {
        const float Near = 1.5f;   // times as far as the muzzle
        var center = GetOwner()?.GetCenterPosition() ?? muzzle;
        var isNear = Vector3.Distance(center, aimPoint) < Near * Vector3.Distance(center, muzzle);
        return ((isNear ? center : muzzle) - aimPoint).ToUnit();
    }

    private static float SpeedFor(float seconds) => seconds > 0 ? 1 / seconds : float.MaxValue;
}
