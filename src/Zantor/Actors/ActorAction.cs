/*
 * Actor.Tick calls Step once per tick and queues the action again until IsFinished returns true,
 * then gives it back to ClassObjectFactory. OnAllocate resets both flags, so a reused action
 * starts anew.
 */
namespace Zantor.Actors;

/// <summary>Something that an actor does over several frames. It sets <see cref="isFinished"/> when it is done.</summary>
public abstract class ActorAction : FrameworkObject
{
    protected bool isFinished;

    private bool isStarted;

    protected IPoolable? Owner { get; private set; }

    public override void OnAllocate()
    {
        SetIsActive(true);
        (isStarted, isFinished) = (false, false);
    }

    public void Step(IPoolable owner, float deltaTime)
    {
        SetOwner(owner);
        if (!isStarted)
        {
            OnStart();
            isStarted = true;
        }
        // OnStart may already have finished the action; then OnUpdate is skipped and OnFinish
        // still runs in this step.
        if (!isFinished)
            OnUpdate(deltaTime);
        if (isFinished)
            OnFinish();
    }

    public virtual bool IsFinished() => isFinished;

    protected abstract void OnStart();

    protected abstract void OnUpdate(float deltaTime);

    protected abstract void OnFinish();

    private void SetOwner(IPoolable owner) => Owner = owner;
}
