using System.Numerics;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Characters.Heroes;

/// <summary>The hero's dashes, which are refilled one by one. Some leave a ghost behind that goes on fighting.</summary>
internal sealed class HeroDash
{
    private const double LateSec = 0.085;   // a direction that comes four frames after the button still counts, because fingers are not exact
    private const double EarlySec = 0.1;    // a press so long before the end of a dash asks for the next one
    private const float NearlySame = 0.996f;   // the cosine of 5 degrees: no stick is held quite still, and each new direction shows its own lines and dust

    private readonly APlayer hero;
    private readonly Cooldown dashTimer;
    private readonly Cooldown recharge;
    private readonly Cooldown trail;
    private (Vector3 Place, double Time) start;
    private Vector3 way;        // zero as long as the player has not said where
    private bool isSteered;     // whether the dash still follows the player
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

    private float FlightSec => hero.HeroStats.DashDistance / hero.HeroStats.DashSpeed;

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

    /// <summary>
    /// Dashes where the player steers, as soon as an earlier dash that is nearly over has ended. Who stands and steers nowhere begins slowly, so that he has
    /// hardly moved when the direction comes after the button.
    /// </summary>
    public void GoAhead()
    {
        const float SlowSpeed = 2;
        isAskedAgain = dashTimer.IsRunning && PassedSec > DashSec - EarlySec;
        if (dashTimer.IsRunning)
            return;
        var isWaiting = hero.MoveInput == Vector3.Zero && !hero.IsMoving();
        if (!Begin(hero.LastMoveDirection))
            return;
        isSteered = true;
        if (isWaiting)
            hero.MoveToByVelocity(start.Place + hero.LastMoveDirection, SlowSpeed, lockVelocity: true);
        else
            Fly(hero.LastMoveDirection);
    }

    /// <summary>Lets a dash that has just begun follow the player.</summary>
    public void Steer()
    {
        if (!isSteered || !hero.IsMoving())
            return;
        isSteered = PassedSec <= LateSec;
        if (isSteered ? hero.MoveInput != Vector3.Zero && Vector3.Dot(hero.LastMoveDirection, way) < NearlySame : way == Vector3.Zero)
            Fly(hero.LastMoveDirection);
    }

    public void Go(Vector3 direction)
    {
        if (!dashTimer.IsRunning && Begin(direction))
            Fly(direction);
    }

    private bool Begin(Vector3 direction)
    {
        if (direction == Vector3.Zero || hero.IsLocked || hero.IsDead())
            return false;
        if (Count < 1)
        {
            hero.Sound?.PlayEmpty();
            hero.ReportTired();
            return false;
        }
        if (hero.Stats.RollStat(StatsSecondaryType.GhostChance, 0) && hero.GetMovingWeapon() != null)
            LeaveGhost();
        else
            ADungeonSound.Instance?.Dash();

        (start, way, isSteered) = ((hero.Transform.Position, Runtime.Current.Clock.GameTime), Vector3.Zero, false);
        hero.Model?.Dash(FlightSec);
        dashTimer.Start(DashSec);

        if (!DataBase.HasLoaded || DataBase.Current.GetDungeon().IsDashLimited())
        {
            if (Count == hero.HeroStats.DashMax)
                Recharge();
            Count--;
        }
        APlayer.CountRecord(RecordType.Jump);
        hero.ReportDashCount(Count);
        return true;
    }

    // However late the direction comes, the dash ends where and when it would have ended in this direction from the start.
    private void Fly(Vector3 direction)
    {
        const float FadeSec = 0.15f;
        const float Lead = 0.14f;   // how far the hero gets ahead of the camera when a dash begins, in units
        way = direction;
        var goal = start.Place + (way * hero.HeroStats.DashDistance);
        var leftSec = FlightSec - (float)PassedSec;
        hero.MoveToByVelocity(goal, Vector3.Distance(hero.Transform.Position, goal) / leftSec, lockVelocity: true);
        if (way.X < 0)
            hero.FaceLeft();
        else
            hero.FaceRight();
        AEffect.Show(hero, "Effect/Dash", hero.GetCenterPosition(), way.ToAngle());
        hero.GetCamera()?.Push(way * -Lead, FadeSec);
        hero.dashTrail.SetActive(true);
        trail.Start(leftSec + FadeSec);
    }

    private void GoAgain()
    {
        if (isAskedAgain)
            GoAhead();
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
