using System.Numerics;

namespace Game.Fights.Characters.Heroes;

/// <summary>Marks the hero's target, and shows which of the hero's weapons reach it.</summary>
public sealed class ATargeting : SceneObject, ITickable
{
    public float speed = 10;
    public required Entity aim;
    public required Entity movingAim;
    public required Entity fixedAim;

    private ITargetable? target;

    protected override void Init() => Show(null, false, false);

    public override void OnAllocate()
    {
        base.OnAllocate();
        this.AddTickable(this);
        Show(null, false, false);
    }

    public override void OnRestore()
    {
        this.RemoveTickable(this);
        base.OnRestore();
    }

    public void SetTarget(ITargetable? newTarget, bool movingInRange, bool fixedInRange)
    {
        if (target == null && newTarget != null)
            Transform.Position = newTarget.GetPosition();
        Show(newTarget, movingInRange, fixedInRange);
    }

    void ITickable.Tick(float deltaTime)
    {
        if (target?.IsTargetable() == true)
            Transform.Position = Vector3.Lerp(Transform.Position, target.GetGroundPosition(), Math.Clamp(speed * deltaTime, 0, 1));
        else if (target != null)
            Show(null, false, false);   // hides the marks of a target that is gone: while reloading, the hero does not choose a new one
    }

    private void Show(ITargetable? newTarget, bool movingInRange, bool fixedInRange)
    {
        target = newTarget;
        aim.SetActive(target != null);
        movingAim.SetActive(movingInRange);
        fixedAim.SetActive(fixedInRange);
    }
}
