using Game.Fights.Weapons;
using Game.Sound;

namespace Game.Fights.Characters.Heroes;

/// <summary>
/// The hero's fever gauge. Shots, throws and kills fill it; once full, it starts a fever: for some seconds a special weapon fires by
/// itself and the hero gets several bonuses.
/// </summary>
public sealed class AFever : SceneObject
{
    private const float GaugeMax = 15000;
    private const float ZoomFactor = 0.75f;
    private const float ZoomInSec = 0.05f;
    private const float ZoomOutSec = 0.2f;
    private const float SlowMotion = 0.3333f;
    private const float SlowSec = 0.3333f;   // the length of the slow motion at the beginning, in game time: for the player it lasts a second
    private const float DurationSec = 7;

    private readonly Cooldown equip = new();
    private readonly Cooldown reload = new();
    private APlayer? owner;
    private State state;
    private float gauge;
    private double startTime;
    private double endTime;
    private RowFeverNew row;
    private AFeverEffect? effect;
    private bool isSlow;
    private float? zoomBefore;   // the camera's zoom before the fever, relative to the usual one, which the window's shape changes

    public enum State
    {
        Cumulating = 0,
        Cumulated = 1,
        ReadyFever = 2,
        Fever = 3,
    }

    /// <summary>Raised when the gauge changes; tells how full it is, from 0 to 1.</summary>
    public event Action<float>? OnGauge;

    public bool HasGauge => row.IsValid();

    public void SetUp(APlayer player)
    {
        owner = player;
        state = State.Cumulating;
        row = this.GetTableStore().FindFeverNewUpToStar(player.GetHeroId(), player.GetHeroStar());
        if (!row.IsValid())
            return;
        gauge = DataBase.Current.GetDungeon().GetHero().GetFever();
        ShowGauge();
        if (effect != null)
            return;
        effect = this.Take<AFeverEffect>(row.Path);
        effect?.Entity.SetParent(Entity, keepWorldPlace: false);
        effect?.Transform.ResetLocal();
    }

    /// <summary>Called when the hero goes back to its pool: ends a running fever.</summary>
    public void Stop()
    {
        EndFever();
        EndSlowMotion();
        CancelTasks();
        effect.Restore();
        (effect, OnGauge, row, state, gauge, owner) = (null, null, default, State.Cumulating, 0, null);
    }

    protected override void Tick(float deltaTime)
    {
        if (state == State.Cumulated)
            TryStartFever();
        else if (state == State.Fever)
            GoOn(deltaTime);
    }

    public void AddCumulate(float amount)
    {
        if (owner != null)
            Fill(owner.Stats.GetStat(StatsSecondaryType.FeverCumulate, amount));
    }

    /// <summary>Fills the gauge by the value of a shot. That value depends on the hero as well, which the weapon has already counted in.</summary>
    public void AddShot(AWeapon weapon) => Fill(weapon.GetCumulateFever());

    public void TryStartFever()
    {
        if (!row.IsValid() || state != State.Cumulated)
            return;
        state = State.ReadyFever;
        OnStartFever().Forget();
    }

    /// <summary>Called at the end of a room: what is left of a fever goes back into the gauge.</summary>
    public void StoreGauge()
    {
        if (!row.IsValid())
            return;
        if (state == State.Fever)
        {
            var ratio = GetGaugeRatio();
            EndFever();
            gauge = ratio * GaugeMax;
        }
        else if (state is State.Cumulated or State.ReadyFever)
        {
            state = State.Cumulating;   // the fever was about to start, but the room is over
        }
        StoreInRun();
        ShowGauge();
    }

    public void EndFever()
    {
        if (state != State.Fever)
            return;
        FeverWeapon?.Unequip();
        (state, gauge) = (State.Cumulating, 0);
        StoreInRun();
        equip.Stop();
        reload.Stop();
        effect?.Stop();
        ShowGauge();
        owner?.RefreshRange();
        owner?.Sound?.PlayFeverEnd();
    }

    public void ExtendOnCritical()
    {
        if (state != State.Fever || owner == null)
            return;
        endTime += owner.Stats.GetStat(StatsSecondaryType.FeverIncreaseDurationForCritical, 0)
            * owner.Stats.GetStat(StatsSecondaryType.FeverDuration, DurationSec);
        ShowGauge();
    }

    public bool IsInFever() => state == State.Fever;

    public int GetFeverWeaponId() => row.FeverWeaponId;

    /// <summary>How full the gauge is; during a fever, how much of the fever is left.</summary>
    public float GetGaugeRatio() => state != State.Fever ? gauge / GaugeMax
        : Now <= startTime ? 1 : (float)(1 - ((Now - startTime) / (endTime - startTime)));

    public float GetDamageBonus() => IsInFever() ? row.AttackPower + owner!.Stats.GetRelicValue(RelicActionType.FeverDamage) : 0;

    public float GetCriticalChanceBonus() =>
        IsInFever() ? row.Critical + owner!.Stats.GetStat(StatsSecondaryType.FeverCriticalChance, 0) : 0;

    public float GetCriticalDamageBonus() => IsInFever() ? owner!.Stats.GetStat(StatsSecondaryType.FeverCriticalDamage, 0) : 0;

    public float GetPerfectReloadBonus() => IsInFever() ? owner!.Stats.GetRelicValue(RelicActionType.FeverPerfectReloadChance) : 0;

    public float GetFireRateBonus() => IsInFever() ? row.AttackSpeed + owner!.Stats.GetRelicValue(RelicActionType.FeverAttackSpeed) : 0;

    public float GetRangeBonus() => IsInFever() ? row.AttackRange : 0;

    public float GetMoveSpeedFactor() => IsInFever() ? 1 + row.MoveSpeed : 1;

    public float GetEvadeFactor() => IsInFever() ? 1 + row.Evade : 1;

    private static double Now => Runtime.Current.Clock.GameTime;

    private AWeapon? FeverWeapon => owner?.GetWeapon(APlayer.FeverWeaponIndex);

    private async Task OnStartFever()
    {
        var token = GetCancellationToken();
        var camera = this.GetCamera();
        try
        {
            if (camera != null)
            {
                // Kept from the last fever if its zoom has not ended: the camera is not back at its usual place yet.
                zoomBefore ??= camera.GetOrthographicSize() / camera.GetDefaultOrthographicSize();
                camera.ZoomTo(zoomBefore.Value * ZoomFactor * camera.GetDefaultOrthographicSize(), ZoomInSec);
                await Wait.RealSeconds(ZoomInSec, token);
            }
            await Wait.Until(static () => Runtime.Current.Clock.TimeScale > 0, token);   // if the player has paused the game during the zoom, the fever waits for the end of the pause
            if (owner?.IsDead() != false || state != State.ReadyFever)
            {
                if (state == State.ReadyFever)
                    state = State.Cumulating;
                return;
            }
            Begin(owner);
            (isSlow, Runtime.Current.Clock.TimeScale) = (true, SlowMotion);
            await Wait.Seconds(SlowSec, token);
        }
        finally
        {
            EndSlowMotion();
        }
    }

    private void Begin(APlayer player)
    {
        state = State.Fever;
        startTime = Now;
        endTime = Now + player.Stats.GetStat(StatsSecondaryType.FeverDuration, DurationSec);
        effect?.Play();
        ADungeonSound.Instance?.PlayFever();
        this.GetHaptic()?.Vibrate();
        player.RefreshRange();
        if (FeverWeapon is not { } weapon)
            return;
        weapon.Equip();
        equip.Start(weapon.GetEquipCooldown());
    }

    // Ends the slow motion at the beginning of a fever. Also called when the hero disappears meanwhile, since the game must not stay slow.
    private void EndSlowMotion()
    {
        if (isSlow)
            Runtime.Current.Clock.TimeScale = 1;
        isSlow = false;
        if (zoomBefore is { } zoom && this.GetCamera() is { } camera)
            camera.ZoomTo(zoom * camera.GetDefaultOrthographicSize(), ZoomOutSec);
        zoomBefore = null;
    }

    private void GoOn(float deltaTime)
    {
        if (Now >= endTime)
        {
            EndFever();
            return;
        }
        ShowGauge();
        if (equip.IsRunning || reload.IsRunning || FeverWeapon is not { } weapon)
            return;
        if (weapon.CanReload() && !weapon.HasRounds())
            weapon.Reload(reload);
        else if (owner?.GetTarget() is { } target)
        {
            weapon.SetAim(target.GetAimPoint());
            weapon.TryFire(deltaTime);
        }
    }

    private void Fill(float amount)
    {
        if (!row.IsValid() || state != State.Cumulating)
            return;
        gauge = MathF.Min(gauge + amount, GaugeMax);
        ShowGauge();
        StoreInRun();
        if (gauge >= GaugeMax)
            state = State.Cumulated;
    }

    private void ShowGauge() => OnGauge?.Invoke(GetGaugeRatio());

    private void StoreInRun() => DataBase.Run?.GetHero().SetFever(gauge);
}
