using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Sound;
using Game.Stats;

namespace Game.Fights.Characters.Heroes;

/// <summary>
/// The hero of the player. The player moves, dashes and throws; the hero chooses its target and fires by itself: the large
/// gun while it stands, the small weapon on the way.
/// </summary>
public sealed class APlayer : ACharacter
{
    public const int MovingWeaponIndex = 0;
    public const int FixedWeaponIndex = 1;
    public const int ThrowWeaponIndex = 2;
    public const int FeverWeaponIndex = 3;
    public const int GrenadeWeaponIndex = 4;
    public const int CriticalStrikeWeaponIndex = 5;
    public const int LobbyWeaponIndex = 6;

    public const int GrenadeWeaponId = 3002;

    public required Entity area;           // the ring that shows the hero's range
    public required Collider collider2D;
    public required Entity dashTrail;      // drawn behind the hero during a dash
    public AAfxSound? healSound;

    private readonly HeroWalk walk;
    private readonly HeroWeapons weapons;
    private readonly HeroFire fire;
    private readonly HeroThrow grenades;
    private readonly HeroDash dash;
    private readonly HeroHealth life;
    private readonly HeroWander wander;
    private readonly HeroStrike strike;
    private ATargeting? targeting;
    private StatsHero heroStats;
    private float attackMultiplier = 1;
    private int heroId;
    private int heroStar;
    private bool isLocked;

    public APlayer()
    {
        (walk, weapons, fire, grenades) = (new(this), new(this), new(this), new(this));
        (dash, life, wander, strike) = (new(this), new(this), new(this), new(this));
    }

    /// <summary>Raised when a dash has been used, with the seconds until it can be used again and the seconds that the dash itself takes.</summary>
    public event Action<float, float>? OnDash;

    public event Action<int>? OnDashCount;

    /// <summary>Raised when the player wants to dash, but no dash is left.</summary>
    public event Action? OnTired;

    /// <summary>Raised with the direction in which the hero would throw a grenade.</summary>
    public event Action<Vector3>? OnThrowDirection;

    public ADetector Detector { get; private set; } = null!;

    public AFever Fever { get; private set; } = null!;

    public AShieldBuff ShieldBuff { get; private set; } = null!;

    public ACriticalStrike CriticalStrike { get; private set; } = null!;

    public StatsPlayer Stats { get; private set; } = null!;

    public AHeroSound? Sound { get; private set; }

    public StatsHero HeroStats => heroStats;

    /// <summary>Whether the hero walks at full speed whatever its stats are: between fights the player should not have to wait.</summary>
    public bool UseMaxMoveSpeed
    {
        get => walk.UsesMaxSpeed;
        set => walk.UsesMaxSpeed = value;
    }

    public float MaxMoveSpeed
    {
        get => walk.MaxSpeed;
        set => walk.MaxSpeed = value;
    }

    /// <summary>Whether the hero takes no damage, as between two rooms and after the stage is won.</summary>
    public bool NoDamage { get; set; }

    /// <summary>Whether the player is being told something, during which the hero takes no damage.</summary>
    public bool IsListening { get; set; }

    /// <summary>Whether no target is in reach of the hero's guns where he stands.</summary>
    internal bool IsOutOfReach => area.Get<RangeRing>()?.IsCalling == true;

    internal bool IsSafe => NoDamage || IsListening;

    /// <summary>The weapon that has beaten the hero, 0 for a trap; null as long as the hero has not been beaten.</summary>
    public int? BeatenBy { get; private set; }

    /// <summary>The weapon that has hurt the hero last, 0 for a trap.</summary>
    public int HurtBy { get; private set; }

    /// <summary>Whether the last shot at the hero did no harm, because it missed or the hero dodged it.</summary>
    public bool HasDodged { get; private set; }

    public Vector3 MoveInput => walk.Input;

    public Vector3 LastMoveDirection => walk.LastDirection;

    public bool IsLocked => isLocked;

    /// <summary>
    /// How often the hero has been locked. Code that unlocks the hero later compares this number to see whether other code has locked
    /// it meanwhile.
    /// </summary>
    internal int LockCount { get; private set; }

    protected override void Init()
    {
        base.Init();
        Detector = Entity.GetInChildren<ADetector>(includeInactive: true)!;
        Assert.IsTrue(Detector != null, "ADetector is not found");
        area.Transform.LocalScale = new Vector3(0, 0, 1);
        (NoDamage, isLocked) = (true, true);
        Fever = Entity.Add(new AFever());
        ShieldBuff = Entity.Add(new AShieldBuff());
        CriticalStrike = Entity.Add(new ACriticalStrike());
        Stats = new StatsPlayer();
        Sound = Entity.Get<AHeroSound>();
    }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (BeatenBy, IsListening) = (null, false);
        fire.State = FireState.NoneFire;
        Unlock();
        walk.Reset();
        SetHealth(100, 100, 0);
        StandBefore(SortingLayer.Default);
    }

    public void ShowRising() => life.ShowRising();

    protected override void Tick(float deltaTime)
    {
        if (isLocked || IsDead())
            return;
        base.Tick(deltaTime);
        if (fire.State == FireState.BaseCamp)
        {
            wander.Tick();
            return;
        }
        if (!IsMoving())
            walk.Tick(deltaTime);
        fire.Carry(IsMoving());
        FaceTarget();
        if (fire.State is FireState.MovingFire or FireState.NoneFire)
            SetTarget(GetDetectorTarget());
        if (weapons.IsChanging || (fire.IsReloading && GetCurrentSlot() != MovingWeaponIndex))
            return;
        fire.Tick(deltaTime);
        targeting?.SetTarget(GetTarget(), IsTargetInRange(MovingWeaponIndex), IsTargetInRange(FixedWeaponIndex));
    }

    protected override void OnPhysicsStep()
    {
        dash.Steer();
        var isCarried = IsMoving();
        base.OnPhysicsStep();
        if (isCarried)
            walk.Steer(MoveInput);   // after a dash he walks on without a halt
    }

    public override void OnRestore()
    {
        weapons.Stop();
        fire.Stop();
        grenades.Stop();
        dash.Stop();
        life.Stop();
        wander.Stop();
        Fever.Stop();
        ShieldBuff.Stop();
        CriticalStrike.Stop();
        targeting.Restore();
        targeting = null;
        (OnDash, OnDashCount, OnTired, OnThrowDirection) = (null, null, null, null);
        base.OnRestore();
    }

    /// <summary>Prepares the hero for a run, with the weapons and values that the save holds for it.</summary>
    public async Task SetUp(DungeonHeroDataWrapper heroData)
    {
        var tables = this.GetTableStore();
        MaxMoveSpeed = tables.FindStatsSecondary(StatsSecondaryType.MoveSpeed).MaxValue;
        heroId = heroData.GetId();
        RefreshStats();
        attackMultiplier = NumberFormat.PerMilleToFloat(this.GetCombatRate()?.PlayerAttackRate ?? 1000);
        fire.State = FireState.NoneFire;
        heroStar = DataBase.Current.GetLobby().GetHeroDatas().GetHero(heroId).GetStar();
        ShowFigure(inDungeon: true);

        await weapons.SetUpAll(heroData);
        ShieldBuff.SetUp(this);
        dash.SetUp();
        targeting ??= this.Take<ATargeting>("Aim/Targeting");
        SyncHealth();
    }

    public async Task SetUpLobby(int lobbyHeroId, int weaponId)
    {
        fire.State = FireState.Lobby;
        StandAbout(lobbyHeroId);
        RefreshStats();
        await Arm(FixedWeaponIndex, weaponId);
    }

    /// <summary>Works out the hero's values anew. Call this after the hero has learned something or changed its equipment.</summary>
    public void RefreshStats()
    {
        Stats.Calculate(heroId);
        heroStats = Stats.GetStatsHero();
    }

    /// <summary>Lets the hero stroll about the camp.</summary>
    public void SetUpBaseCamp(int campHeroId)
    {
        wander.Start();
        fire.State = FireState.BaseCamp;
        StandAbout(campHeroId);
    }

    /// <summary>Puts a weapon into a slot; returns null when the weapon does not exist.</summary>
    public Task<AWeapon?> SetUpWeapon(int slot, int weaponId, int enforce) => weapons.SetUp(slot, weaponId, enforce);

    /// <summary>Changes to the weapon of a slot as after a swap on the floor: it takes at least a second, and the magazine is full.</summary>
    public void ChangeWeapon(int slot) => weapons.Swap(slot);

    public override void SelectWeapon(int slot) => weapons.Select(slot);

    public AWeapon? GetMovingWeapon() => GetWeapon(MovingWeaponIndex);

    public AWeapon? GetFixedWeapon() => GetWeapon(FixedWeaponIndex);

    public AWeapon? GetThrowWeapon() => GetWeapon(ThrowWeaponIndex);

    public AWeapon? GetLobbyWeapon() => GetWeapon(LobbyWeaponIndex);

    public int GetHeroId() => heroId;

    public int GetHeroStar() => heroStar;

    public float MaxHealth() => heroStats.HealthMax;

    public bool IsDead() => !(GetHp() > 0);

    public bool HasShield() => GetShield() > 0;

    public bool IsFullHealth() => GetHp() >= GetHpMax();

    /// <summary>Sets the direction in which the player wants the hero to walk; its length does not matter.</summary>
    public void SetMoveInput(Vector3 direction)
    {
        if (isLocked)
            return;
        if (!walk.Steer(direction))
            return;
        var aim = GetDetectorTarget()?.GetPosition() ?? GetCenterPosition() + (3 * LastMoveDirection);
        OnThrowDirection?.Invoke((aim - GetCenterPosition()).ToUnit());
    }

    public ITargetable? GetDetectorTarget() => Detector.GetTarget();

    public FireState GetFireState() => fire.State;

    public void SetFireState(FireState state) => fire.State = state;

    public bool IsTargetInRange(int slot) => GetTarget() is { } target && GetWeapon(slot)?.IsInRange(target) == true;

    /// <summary>Whether the player sees the hero's displays. He does not while a scene moves the hero.</summary>
    public bool HasHud => area.ActiveSelf;

    public void ShowHud(bool visible)
    {
        ShieldBuff.SetVisible(visible);
        area.SetActive(visible);
        life.ShowHud(visible);
    }

    public void Lock()
    {
        isLocked = true;
        LockCount++;
        SlideToRest(true);
        StopMove();
        Model?.SetMoveSpeed(0);
        walk.Stop();
    }

    public void Unlock()
    {
        isLocked = false;
        SlideToRest(false);
    }

    /// <summary>Switches the hero's collider off and on. The hero then notices again what he already touches, such as a second item at the same place.</summary>
    public void ResetCollider()
    {
        collider2D.Enabled = false;
        collider2D.Enabled = true;
    }

    public void RefreshWeaponHud()
    {
        GetMovingWeapon()?.NotifyAmmo();
        GetFixedWeapon()?.NotifyAmmo();
        GetThrowWeapon()?.NotifyAmmo();
        GetWeapon(FeverWeaponIndex)?.NotifyAmmo();
        RefreshRange();
        ReportDashCount(dash.Count);
    }

    /// <summary>Call this after a change of weapons. Sets how far the hero looks for targets, and the size of the ring that shows the range.</summary>
    public void RefreshRange() => weapons.RefreshRange();

    public void SyncHealth() => life.Sync();

    public void Reload(bool perfectReload) => fire.Reload(perfectReload);

    /// <summary>Call this before the weapon of a slot is taken away, since the hero may be reloading it.</summary>
    public void BreakOffReload(int slot) => fire.BreakOffReload(GetWeapon(slot));

    /// <summary>Call this when a room is cleared: reloads the large gun for the next one.</summary>
    public void ReloadFixedWeapon() => fire.ReloadFixedWeapon();

    public void Throw() => grenades.Throw();

    public bool AddThrowWeaponCount(int count) => grenades.Add(count);

    /// <summary>Dashes where the player steers.</summary>
    public void Dash() => dash.GoAhead();

    public void Dash(Vector3 direction) => dash.Go(direction);

    /// <summary>Turns the hero and its weapon to the target, even if the hero walks in another direction.</summary>
    internal void FaceTarget()
    {
        if (GetTarget() is { } target)
            SetDirection((target.GetAimPoint() - GetCenterPosition()).ToUnit());
    }

    /// <summary>Whether the player can steer the hero at the moment.</summary>
    internal bool IsFree => !isLocked && !IsDead() && !IsMoving() && fire.State is not (FireState.Lobby or FireState.BaseCamp);

    public void LeaveGhost() => dash.LeaveGhost();

    public bool IsDashing => dash.IsRunning;

    public void KnockBack(Vector3 force, float seconds) => life.KnockBack(force, seconds);

    /// <summary>Call this when a shot has just missed the hero, so that the player feels it.</summary>
    public void Graze(Vector3 place, Vector3 way) => life.Graze(place, way);

    /// <summary>Heals the hero by a fraction of his full health. Returns by how much that would exceed full health.</summary>
    public float Heal(float fraction) => life.Heal(fraction);

    public void AddShield(float amount) => life.AddShield(amount);

    /// <summary>Call this when the hero has dealt a hit: with some luck the hit brings the hero a shield.</summary>
    public void TryShieldProc() => life.TryShieldProc();

    /// <summary>Protects the hero from damage for some seconds, independently of <see cref="NoDamage"/>.</summary>
    public void SetNoDamage(float seconds) => life.SetNoDamage(seconds);

    /// <summary>Puts the hero back on his feet, with full health and loaded guns. The player notices by <see cref="ShowRising"/>.</summary>
    public void Respawn()
    {
        BeatenBy = null;
        weapons.Stop();
        fire.Stop();
        dash.Stop();
        life.Respawn();
        StandBefore(SortingLayer.Default);
    }

    public bool RollRevival() => Stats.RollRelic(RelicActionType.Revival, 0);

    public override bool IsTargetable() => base.IsTargetable() && !isLocked;

    public override float GetRadius() => 0.1f;

    public override void Hit(HitInfo hitInfo)
    {
        if (!isLocked)
            base.Hit(hitInfo);
    }

    public override float GetEvadeChance() => heroStats.EvadeChance * Fever.GetEvadeFactor();

    public override int GetDamageReduction() => heroStats.AbsoluteDamageReduction;

    public override HitterType GetHitterType() => HitterType.Player;

    public override bool IsHittable() => !dash.IsRunning;

    public override bool IsInvincible() => IsSafe || !IsHittable() || life.IsSpared();

    public override int GetSide() => 1;

    public override float GetAttackMultiplier() => attackMultiplier;

    public override float GetCriticalChanceBonus() => Fever.GetCriticalChanceBonus() + ShieldBuff.GetCriticalChanceBonus();

    public override float GetRangeBonus() => Fever.GetRangeBonus();

    public override float GetFireRateBonus() => Fever.GetFireRateBonus();

    public override float GetDamageBonus() => Fever.GetDamageBonus();

    public override float GetHitBonus(IHittable struck, HitType hitType, float damage) => strike.GetBonus(struck, hitType, damage);

    public override StatsWeapon GetWeaponStats(in RowWeaponNew row, int level, int enforce) => Stats.GetWeaponStats(row, level, enforce);

    public override (float Chance, float Damage) GetPerfectReloadBonus() =>
        (Stats.GetStat(StatsSecondaryType.PerfectReloadCriticalChance, 0), Stats.GetStat(StatsSecondaryType.PerfectReloadCriticalDamage, 0));

    public override float GetAccuracy() => Stats.GetStat(StatsSecondaryType.Accuracy, 0);

    public override void SetHealth(float hp, float hpMax, float shield)
    {
        base.SetHealth(hp, hpMax, shield);
        life.RefreshBar();
    }

    internal void ShowPerfectReload() => life.ShowPerfectReload();

    /// <summary>Selects a weapon at once, without the time that a change of weapons takes.</summary>
    internal void TakeWeapon(int slot) => base.SelectWeapon(slot);

    internal ref HealthInfo OwnHealth => ref Health;

    internal void ReportDash(float cooldown, float duration) => OnDash?.Invoke(cooldown, duration);

    internal void ReportDashCount(int count) => OnDashCount?.Invoke(count);

    internal void ReportTired() => OnTired?.Invoke();

    internal void Push(Vector3 force) => SetForce(force, ForceMode.Impulse);

    internal void StandUp()
    {
        SetFreezeRotation(true);
        SlideToRest(isLocked);
    }

    internal bool FindPlaceNear(ref Vector3 place, float radius) => TryGetRandomNavPosition(ref place, radius);

    internal CancellationToken Token => GetCancellationToken();

    protected override void OnDamaged(in HitInfo hitInfo)
    {
        HasDodged = hitInfo.HitType is HitType.Miss or HitType.Evade;
        base.OnDamaged(hitInfo);
        HurtBy = hitInfo.WeaponId;
        life.ShowHit(hitInfo);
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        BeatenBy = HurtBy = hitInfo.WeaponId;
        SlideToRest(true);
        life.End(hitInfo);
        SetTarget(null);
        targeting?.SetTarget(null, movingInRange: false, fixedInRange: false);
        LastBlow.Show(this, LastBlow.HeroSec, GetCancellationToken()).Forget();
        StandBefore(SortingLayer.UI);   // draws the hero in front of the explosion that has beaten him, which would hide his fall
    }

    private void StandBefore(SortingLayer layer) => Model?.Entity.GetInParents<SortingGroup>()?.Layer = layer;

    // Sets whether the hero slows down gradually, as after a push. A walking hero reaches his speed at once.
    private void SlideToRest(bool slides)
    {
        const float Damping = 8;
        SetDamping(slides ? Damping : 0);
    }

    internal static void CountRecord(RecordType record)
    {
        if (DataBase.HasLoaded)
            DataBase.Current.GetRecord().AddRecord(record, 1);
    }

    private void StandAbout(int id)
    {
        heroId = id;
        ShowFigure(inDungeon: false);
        SetDirection(Vector3.UnitX);
        SetHealth(100, 100, 0);
    }

    // Shows the light round the hero and switches on his search for targets. Outside of a run he needs neither.
    private void ShowFigure(bool inDungeon)
    {
        GetBone(BoneType.Light)?.Entity.SetActive(inDungeon);
        Detector.Entity.SetActive(inDungeon);
    }
}
