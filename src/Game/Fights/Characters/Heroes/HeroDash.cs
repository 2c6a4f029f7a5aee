using System.Numerics;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Characters.Heroes;

/// <summary>The hero's dashes, which are refilled one by one. Some leave a ghost behind that goes on fighting.</summary>
internal sealed class HeroDash
{
    private const double LateSec = 0.085;   // a direction that comes four frames after the button still counts, because fingers are not exact
    private const double EarlySec = 0.1;    // a press so long before the end of a dash asks for the next one

    private readonly APlayer hero;
    private readonly Cooldown dashTimer;
    private readonly Cooldown recharge;
    private readonly Cooldown trail;
    private (Vector3 Place, double Time, Vector3 Way) start;
    private bool isSteered;
    private bool isAskedAgain;

    public HeroDash(APlayer hero)
    {
        this.hero = hero;
        dashTimer = new Cooldown(GoAgain);
        recharge = new Cooldown(GiveBack);
        trail = new Cooldown(() => hero.dashTrail.SetActive(false));
    }

    public int Count { get; private set; }

    /// <summary>Whether the hero is dashing. Nothing can hit him meanwhile.</summary>
    public bool IsRunning => dashTimer.IsRunning;

    private float DashSec => 1 / hero.HeroStats.DashSpeed;

    private double PassedSec => Runtime.Current.Clock.GameTime - start.Time;

    public void SetUp()
    {
        recharge.Stop();
        Count = hero.HeroStats.DashMax;
    }

    public void Stop()
    {
        dashTimer.Stop();
        trail.Stop();
        isAskedAgain = false;
        hero.dashTrail.SetActive(false);
        if (!hero.IsActive())
            recharge.Stop();
    }

    /// <summary>Dashes where the player steers, as soon as an earlier dash that is nearly over has ended.</summary>
    public void GoAhead()
    {
        isAskedAgain = dashTimer.IsRunning && PassedSec > DashSec - EarlySec;
        if (dashTimer.IsRunning)
            return;
        Go(hero.LastMoveDirection);
        isSteered = true;
    }

    /// <summary>Turns a dash that has just begun to where the player steers now. It ends where and when it would have ended in this direction from the start.</summary>
    public void Steer()
    {
        var (way, stats) = (hero.LastMoveDirection, hero.HeroStats);
        if (!hero.IsMoving() || !isSteered || way == start.Way || PassedSec > LateSec)
            return;
        start.Way = way;
        var goal = start.Place + (way * stats.DashDistance);
        var leftSec = (stats.DashDistance / stats.DashSpeed) - (float)PassedSec;
        hero.MoveToByVelocity(goal, Vector3.Distance(hero.Transform.Position, goal) / leftSec, lockVelocity: true);
        Face(way);
    }

    public void Go(Vector3 direction)
    {
        if (direction == Vector3.Zero || dashTimer.IsRunning || hero.IsLocked || hero.IsDead())
            return;
        if (Count < 1)
        {
            hero.Sound?.PlayEmpty();
            hero.ReportTired();
            return;
        }
        if (hero.Stats.RollStat(StatsSecondaryType.GhostChance, 0) && hero.GetMovingWeapon() != null)
            LeaveGhost();
        else
            ADungeonSound.Instance?.Dash();

        var stats = hero.HeroStats;
        hero.MoveToByVelocity(hero.Transform.Position + (direction * stats.DashDistance), stats.DashSpeed, lockVelocity: true);
        (start, isSteered) = ((hero.Transform.Position, Runtime.Current.Clock.GameTime, direction), false);
        Face(direction);
        ShowTrail(direction, stats.DashDistance / stats.DashSpeed);
        dashTimer.Start(DashSec);

        if (!DataBase.HasLoaded || DataBase.Current.GetDungeon().IsDashLimited())
        {
            if (Count == stats.DashMax)
                Recharge();
            Count--;
        }
        APlayer.CountRecord(RecordType.Jump);
        hero.ReportDashCount(Count);
    }

    private void GoAgain()
    {
        if (isAskedAgain)
            GoAhead();
    }

    private void Face(Vector3 direction)
    {
        if (direction.X < 0)
            hero.FaceLeft();
        else
            hero.FaceRight();
    }

    private void ShowTrail(Vector3 direction, float seconds)
    {
        const float FadeSec = 0.15f;
        const float Lead = 0.14f;   // how far the hero gets ahead of the camera when a dash begins, in units
        hero.Model?.Dash(seconds);
        AEffect.Show(hero, "Effect/Dash", hero.GetCenterPosition(), direction.ToAngle());
        hero.GetCamera()?.Push(direction * -Lead, FadeSec);
        hero.dashTrail.SetActive(true);
        trail.Start(seconds + FadeSec);
    }

    private void Recharge()
    {
        hero.ReportDash(hero.HeroStats.DashCooldown, DashSec);
        recharge.Start(hero.HeroStats.DashCooldown);
    }

    private void GiveBack()
    {
        Count = Math.Min(Count + 1, hero.HeroStats.DashMax);
        hero.ReportDashCount(Count);
        if (Count < hero.HeroStats.DashMax)
            Recharge();
    }

    public void LeaveGhost()
    {
        ADungeonSound.Instance?.PlayGhost();
        var drawing = hero.GetTableStore().FindHeroNew(hero.GetHeroId()).Path["Hero/".Length..];
        hero.Take<APlayerGhost>(HeroKit.GhostKey + drawing)?.SetUp(
            hero,
            durationSec: hero.Stats.GetStat(StatsSecondaryType.GhostDuration, 3),
            ableGrenade: hero.Stats.RollStat(StatsSecondaryType.GhostGrenadeChance, 0),
            ableFixedWeapon: hero.Stats.RollStat(StatsSecondaryType.GhostFixedWeaponChance, 0));
    }
}
