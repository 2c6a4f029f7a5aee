using System.Numerics;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>Follows a way of its own to a goal, and does its work when it arrives.</summary>
public abstract class ACurvedProjectile : AProjectile
{
    private bool isUnderWay;

    /// <summary>0 where it begins, 1 at its goal.</summary>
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
        Transform.Position = place;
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

    /// <summary>It gets no farther, for it is there or something stands before it.</summary>
    protected void EndWay()
    {
        if (!isUnderWay)
            return;
        isUnderWay = false;
        Arrive();
    }

    /// <summary>Where it is by now.</summary>
    protected abstract Vector3 FindPlace();

    /// <summary>It has to end now, or to set out anew.</summary>
    protected abstract void Arrive();
}
