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

    public required Entity area;           // the ring that shows its range
    public required Collider collider2D;
    public required Entity dashTrail;      // what it draws behind it while it dashes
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

    /// <summary>A dash begins to come back: its cooldown, and how long the dash itself takes.</summary>
    public event Action<float, float>? OnDash;

    /// <summary>The dashes left.</summary>
    public event Action<int>? OnDashCount;

    /// <summary>The player wants to dash, but there is none left.</summary>
    public event Action? OnTired;

    /// <summary>Where a grenade would go.</summary>
    public event Action<Vector3>? OnThrowDirection;

    public ADetector Detector { get; private set; } = null!;

    public AFever Fever { get; private set; } = null!;

    public AShieldBuff ShieldBuff { get; private set; } = null!;

    public ACriticalStrike CriticalStrike { get; private set; } = null!;

    public StatsPlayer Stats { get; private set; } = null!;

    /// <summary>Only what fights in a run has one.</summary>
    public AHeroSound? Sound { get; private set; }

    public StatsHero HeroStats => heroStats;

    /// <summary>Outside of fights nobody has to wait for the hero.</summary>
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

    /// <summary>Set by the course of a run: nothing hurts him between two rooms, or when the stage is won.</summary>
    public bool NoDamage { get; set; }

    /// <summary>Nothing hurts him while the player is told something either.</summary>
    public bool IsListening { get; set; }

    internal bool IsSafe => NoDamage || IsListening;

    /// <summary>The weapon that has struck it down, 0 for a trap; null for a hero who has not been beaten.</summary>
    public int? BeatenBy { get; private set; }

    /// <summary>The weapon that has hurt it last, 0 for a trap.</summary>
    public int HurtBy { get; private set; }

    public Vector3 MoveInput => walk.Input;

    public Vector3 LastMoveDirection => walk.LastDirection;

    public bool IsLocked => isLocked;

    /// <summary>So often it was locked: whoever unlocks it later knows by it whether somebody else has locked it meanwhile.</summary>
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

    /// <summary>Makes it ready for a run, as the save has it.</summary>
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

    /// <summary>Takes in what it has learned and wears by now.</summary>
    public void RefreshStats()
    {
        Stats.Calculate(heroId);
        heroStats = Stats.GetStatsHero();
    }

    /// <summary>Lets it stroll about the camp.</summary>
    public void SetUpBaseCamp(int campHeroId)
    {
        wander.Start();
        fire.State = FireState.BaseCamp;
        StandAbout(campHeroId);
    }

    /// <summary>Fills a slot; null when there is no such weapon.</summary>
    public Task<AWeapon?> SetUpWeapon(int slot, int weaponId, int enforce) => weapons.SetUp(slot, weaponId, enforce);

    /// <summary>As in a swap on the floor: it takes a second at least, and the magazine is filled.</summary>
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

    /// <summary>Where the stick points; its length does not matter.</summary>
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

    /// <summary>What it touches touches it anew.</summary>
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

    /// <summary>Sees and shows as far as its weapons reach.</summary>
    public void RefreshRange() => weapons.RefreshRange();

    public void SyncHealth() => life.Sync();

    public void Reload(bool perfectReload) => fire.Reload(perfectReload);

    /// <summary>The weapon of that slot is about to leave his hands.</summary>
    public void BreakOffReload(int slot) => fire.BreakOffReload(GetWeapon(slot));

    /// <summary>After a room.</summary>
    public void ReloadFixedWeapon() => fire.ReloadFixedWeapon();

    public void Throw() => grenades.Throw();

    public bool AddThrowWeaponCount(int count) => grenades.Add(count);

    public void Dash() => dash.Go(LastMoveDirection);

    public void Dash(Vector3 direction) => dash.Go(direction);

    /// <summary>Wherever he goes, he and his gun turn to whom he fires at.</summary>
    internal void FaceTarget()
    {
        if (GetTarget() is { } target)
            SetDirection((target.GetAimPoint() - GetCenterPosition()).ToUnit());
    }

    /// <summary>Goes where the player wants.</summary>
    internal bool IsFree => !isLocked && !IsDead() && !IsMoving() && fire.State is not (FireState.Lobby or FireState.BaseCamp);

    public void LeaveGhost() => dash.LeaveGhost();

    public bool IsDashing => dash.IsRunning;

    public void KnockBack(Vector3 force, float seconds) => life.KnockBack(force, seconds);

    /// <summary>A shot has just missed it.</summary>
    public void Graze(Vector3 place, Vector3 way) => life.Graze(place, way);

    /// <summary>Heals by a fraction of its health and returns what did not fit.</summary>
    public float Heal(float fraction) => life.Heal(fraction);

    public void AddShield(float amount) => life.AddShield(amount);

    /// <summary>Perhaps a hit that it deals brings it a shield.</summary>
    public void TryShieldProc() => life.TryShieldProc();

    /// <summary>For a moment, whatever becomes of <see cref="NoDamage"/> meanwhile.</summary>
    public void SetNoDamage(float seconds) => life.SetNoDamage(seconds);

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

    internal HeroFire Fire => fire;

    internal void ShowPerfectReload() => life.ShowPerfectReload();

    /// <summary>Without the time that a change takes.</summary>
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
        StandBefore(SortingLayer.UI);   // the blast that has felled him would hide how he falls
    }

    private void StandBefore(SortingLayer layer) => Model?.Entity.GetInParents<SortingGroup>()?.Layer = layer;

    // Who walks has its speed at once; who is pushed comes to rest by and by.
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

    // Outside a run there is no light to carry and nobody to look for.
    private void ShowFigure(bool inDungeon)
    {
        GetBone(BoneType.Light)?.Entity.SetActive(inDungeon);
        Detector.Entity.SetActive(inDungeon);
    }
}
