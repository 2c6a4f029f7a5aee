using System.Numerics;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>Base of projectiles that follow a curve to a goal.</summary>
public abstract class ACurvedProjectile : AProjectile
{
    private bool isUnderWay;

    /// <summary>The part of its way that the projectile has flown, from 0 to 1.</summary>
    protected float Progress { get; private set; }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (Progress, isUnderWay) = (0, false);
    }

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        if (!isUnderWay)
            return;
        if (Progress > 1)
        {
            EndWay();
            return;
        }
        Progress += Clock.StepTime * GetSpeed();
        var place = FindPlace();
        TurnTo((place - Transform.Position).OnFloor().ToUnit());
        GetBody()?.MovePosition(place.Flat());
        OnProgress();
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        Begin(launcher, from);
        (Progress, isUnderWay) = (0, true);
        var way = (to - from).OnFloor().ToUnit();
        SetDirection(way);
        TurnTo(way);
        GetAim()?.SetPoints(from, to);
        GetAim()?.ResetGauge();
    }

    protected virtual void OnProgress() => ShowProgress(Progress);

    /// <summary>Ends the flight at the goal or at an obstacle.</summary>
    protected void EndWay()
    {
        if (!isUnderWay)
            return;
        isUnderWay = false;
        Arrive();
    }

    protected abstract Vector3 FindPlace();

    /// <summary>Called at the end of the flight: the projectile has to disappear or to start again.</summary>
    protected abstract void Arrive();
}
