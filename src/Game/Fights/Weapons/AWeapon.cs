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
/// Base of all weapons, teeth included. A weapon counts and paces its shots, and its firing clip says when each shot leaves.
/// Subclasses create the shots.
/// </summary>
public abstract class AWeapon : SceneObject
{
    private const float LeastRecoil = 0.03f;
    private const float RecoilOfForce = 0.8f;

    public bool ableShowMiss = true;    // whether the player sees "miss" and "dodged"
    public string aimPath = "";         // the template of the mark on the floor
    public float aimSpeed = 1;          // how many units a second a monster's aim follows its target; 0 keeps the first point
    public float sweepRate;             // for aims that turn steadily in one direction: degrees a second
    public float leadSpeed;             // for monsters: aims ahead of a running target, for shots with this speed
    public float openSec;               // how long the holder is open after an attack
    public float camForce;              // how far each shot of the hero pushes the camera
    public float camDamp = 0.1f;
    public bool ablePierceWall;
    public AAfxSound? fireSound;
    public AAfxSound? reloadSound;
    public AAfxSound? readySound;   // says that the reload is done
    public AAfxSound? equipSound;
    public AAfxSound? shellOutSound;

    private readonly List<AFireNode> fireNodes = [];
    private readonly List<AShellOutNode> shellOutNodes = [];
    private readonly HashSet<ADamage> flying = [];   // the shots of the present attack that can still hurt
    private readonly WeaponMagazine magazine = new();
    private Animator? animator;
    private float[] shotTimes = [];   // when the shots of one attack leave, in seconds from its beginning
    private Barrels? barrels;   // null for guns whose barrels don't turn
    private AAim? aim;
    private StatsWeapon stats;
    private ACharacter? owner;
    private float tableRange;
    private float fireTimer;
    private double nextFireTime;
    private Vector3 aimPoint;
    private bool hasFailed;
    private int shotsToCome;   // how many shots the present attack still has to send out

    public event Action<bool>? OnEquip;

    public event Action<float>? OnReload;   // raised when a reload begins, with its length in seconds

    public event Action? OnReloadBroken;

    public event Action<int, int>? OnUpdateAmmo;   // raised with the shots left and the size of the magazine; -1 for weapons that never reload

    protected override void Init()
    {
        Entity.GetAllInChildren(fireNodes, includeInactive: true);
        Entity.GetAllInChildren(shellOutNodes, includeInactive: true);
        animator = Entity.GetInChildren<Animator>(includeInactive: true);
        shotTimes = [.. (animator?.Controller.States.GetValueOrDefault("Fire")?.Clip.Events ?? []).Where(static one => one.Method == nameof(AniEventFire)).Select(static one => one.Second)];
        barrels = Entity.Get<Barrels>();
        Assert.IsTrue(fireNodes.Count > 0, "_fireNode != null");
        Assert.IsTrue(animator != null, "_animator != null");
    }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (fireTimer, nextFireTime, hasFailed, shotsToCome) = (0, 0, false, 0);
        flying.Clear();
        (stats, tableRange, aimPoint) = (default, 0, Vector3.Zero);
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

    /// <summary>Loads the weapon's shots before the fight, so that the first one need not wait.</summary>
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
        tableRange = row.Range;
        stats = newOwner.GetWeaponStats(row, level, enforce);
        var (criticalChance, criticalDamage) = newOwner.GetPerfectReloadBonus();
        magazine.SetUp(stats.ReloadAmmo, criticalChance, criticalDamage);
        magazine.Reload(perfect: false);
        fireTimer = 0;
    }

    /// <summary>Gives the weapon a holder and a full magazine. For weapons whose values are in no table.</summary>
    protected void Arm(ACharacter newOwner, in StatsWeapon newStats)
    {
        (owner, stats, tableRange, fireTimer) = (newOwner, newStats, newStats.Range, 0);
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
        shotsToCome = 0;
        OnEquip?.Invoke(false);
    }

    /// <summary>Plays the clip with which the hero presents the weapon on the pages that show him.</summary>
    public void LobbyAction()
    {
        Entity.SetActive(false);
        Entity.SetActive(true);
        animator?.SetTrigger("LobbyAction");
    }

    /// <summary>Called when the holder's attack is over, for weapons that have something to end.</summary>
    public virtual void OnAttackFinish() { }

    /// <summary>Called when the holder has died, for weapons that have something to end.</summary>
    public virtual void OnOwnerDead() { }

    public virtual void SetAim(Vector3 point)
    {
        aimPoint = point;
        if (aim != null && owner.Exists())
            aim.SetPoints(owner.GetCenterPosition(), point);
    }

    public Vector3 GetAimPoint() => aimPoint;

    /// <summary>Shows the mark of a new attack.</summary>
    /// <param name="seconds">how long the holder threatens before the weapon fires</param>
    public void Announce(float seconds)
    {
        flying.Clear();   // shots of the last attack must not hide the mark of this one
        aim?.Announce(seconds + BlowSec);
    }

    internal void OnShotLaunched(ADamage shot) => flying.Add(shot);

    /// <summary>Called when a shot has ended. The mark stays as long as others can still hurt.</summary>
    internal void OnShotEnded(ADamage shot)
    {
        if (flying.Remove(shot))
            HideMark();
    }

    /// <summary>Fires if the weapon is ready. Called in each frame in which the holder wants to fire.</summary>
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
            shotsToCome = shotTimes.Length;
            animator?.SetTrigger("Fire");
            // After a long frame the next shot comes sooner by the time lost, so that slow computers fire as many shots.
            fireTimer = MathF.Max(fireTimer, -Runtime.Current.Clock.FrameTime) + (GetFireInterval() / (barrels?.TurnFaster(GetFireInterval()) ?? 1));
            nextFireTime = Now + fireTimer;
            aim?.Fire(BlowSec);
            if (aim is { EndsWithShot: true } && !HasRounds())
                aim.Hide();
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

    /// <summary>Sends out one shot from the muzzle to the aim.</summary>
    public abstract void Shoot(Vector3 firePoint, Vector3 aim);

    /// <summary>Fills the magazine: at once for weapons that need no reloading, otherwise when the timer has run out.</summary>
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
            timer.Start(GetReloadCooldown(), EndReload);
        }
    }

    /// <summary>Only shows the reloading; the holder fills the magazine when the time is over.</summary>
    public void Reload()
    {
        animator?.SetTrigger("Reload");
        OnReload?.Invoke(stats.ReloadCooldown);
    }

    /// <summary>Whether an attack that moves the holder is still going on.</summary>
    public virtual bool IsUnderWay => false;

    /// <summary>How long the holder rests after this attack, open to the hero's shots.</summary>
    public virtual float GetOpenSec() => openSec;

    /// <summary>Ends the display of a reload that has been broken off.</summary>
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

    public bool IsFireCooling() => nextFireTime > Now;

    /// <summary>Ends the pause after the last shot, so that the weapon can fire or reload at once.</summary>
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

    /// <summary>The side for which the holder fights: 1 is the hero's, 2 the monsters'; null without a holder.</summary>
    public int? GetOwnerSide() => GetOwner()?.GetSide();

    public AAim? GetAim() => aim;

    public float GetRange() => stats.Range * (1 + (GetOwner()?.GetRangeBonus() ?? 0));

    /// <summary>The weapon's present range as a multiple of the range in the table.</summary>
    public float GetRangeGrowth() => tableRange > 0 ? GetRange() / tableRange : 1;

    public float GetDamage(IHittable? target) => stats.Damage * (1 + (GetOwner()?.GetDamageBonus() ?? 0));

    public Vector3 GetFirePointPosition(int index) => fireNodes[index].Transform.Position;

    public float GetFireInterval() =>
        NumberFormat.PerMinuteToInterval(NumberFormat.FloorToInt(stats.RPM * (1 + (GetOwner()?.GetFireRateBonus() ?? 0))));

    /// <summary>How close a monster goes to its target to use this weapon.</summary>
    public float GetApproachDistance(float targetRadius) => MathF.Max(0, (targetRadius * 0.5f) + (GetRange() * 0.65f));

    /// <summary>
    /// Whether the target is in reach, which is almost a unit more than the range: with a range of 5, a target at 5.9 can still be
    /// hit.
    /// </summary>
    public bool IsInRange(ITargetable? target)
    {
        if (target == null || GetOwner() is not { } holder)
            return false;
        var from = holder.GetGroundPosition();
        var to = target.GetAimPoint();
        var distance = Vector2.Distance(new Vector2(from.X, from.Y), new Vector2(to.X, to.Y)) - target.GetRadius();
        return distance < GetRange() + 1;
    }

    /// <summary>How far the shots fly: as far as <see cref="IsInRange"/> allows firing, so that no shot ends before its target.</summary>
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

    /// <summary>Called by the firing clip at the moment of the shot.</summary>
    public void AniEventFire(int index)
    {
        shotsToCome = Math.Max(0, shotsToCome - 1);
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

    /// <summary>Hides the mark on the floor, unless something of the present attack can still hurt.</summary>
    protected void HideMark()
    {
        if (flying.Count == 0 && shotsToCome == 0 && !IsUnderWay)
            aim?.Hide();
    }

    /// <summary>Whether the present attack has still to send out shots.</summary>
    protected bool HasShotsToCome => shotsToCome > 0;

    /// <summary>How long after the weapon begins to fire its blow lands.</summary>
    protected virtual float BlowSec => shotTimes.FirstOrDefault();

    /// <summary>How many shots the pool keeps ready for a fight.</summary>
    protected virtual int ShotsAtOnce => 8;

    /// <summary>The size of the magazine as the player sees it; -1 for weapons that never reload.</summary>
    protected virtual int ShownSize => stats.IsReloadFree() ? -1 : magazine.GetSize();

    protected static double Now => Runtime.Current.Clock.GameTime;

    /// <summary>Moves a place along a direction until it lies in no wall. Returns the place itself if the way out is longer than the given distance.</summary>
    protected static Vector3 FindWayOut(Vector3 place, Vector3 way, float farthest)
    {
        const float Step = 0.1f;
        const float ShotRadius = 0.2f;
        var physics = Runtime.Current.Physics;
        if (physics.OverlapPoint(place.Flat(), CollisionLayers.WallMask) == null)
            return place;
        for (var ahead = Step; ahead < farthest; ahead += Step)
        {
            var free = place + (way * ahead);
            if (physics.OverlapCircle(free.Flat(), ShotRadius, CollisionLayers.WallMask) == null)
                return free;
        }
        return place;
    }

    // Fills the magazine even if the weapon has been put away meanwhile.
    private void EndReload()
    {
        Rearm();
        if (Entity.ActiveInHierarchy)
            readySound?.PlaySound(true);
    }

    // Takes a shot from the hero's weapon in the save as well, so that a run that is continued after a restart has the right number of shots.
    private void TakeStoredRound(ACharacter holder)
    {
        if (holder.GetWeapon((int)stats.Category) != this || DataBase.Run?.GetHero() is not { } hero)
            return;
        var stored = stats.Category switch
        {
            WeaponCategory.Moving => hero.GetMovingWeapon(),
            WeaponCategory.Fixed => hero.GetFixedWeapon(),
            WeaponCategory.Throw => hero.GetThrowWeapon(),
            _ => default,   // the save does not count the shots of other weapons
        };
        stored.UseAmmo();
    }

    // The direction from the aim back to the weapon. For a target at the muzzle or closer it starts at the holder's middle, since
    // otherwise it would point sideways or backwards.
    private Vector3 FindWayBack(Vector3 muzzle)
    {
        const float Near = 1.5f;   // a target is near within this multiple of the distance from the holder's middle to the muzzle
        var center = GetOwner()?.GetCenterPosition() ?? muzzle;
        var isNear = Vector3.Distance(center, aimPoint) < Near * Vector3.Distance(center, muzzle);
        return ((isNear ? center : muzzle) - aimPoint).ToUnit();
    }

    private static float SpeedFor(float seconds) => seconds > 0 ? 1 / seconds : float.MaxValue;
}
