using System.Numerics;

namespace Zantor.Actors;

/// <summary>A scene object that moves, and can carry out small actions over several frames.</summary>
public abstract class Actor : SceneObject
{
    private readonly Queue<ActorAction> actions = [];

    /// <summary>Adds an action, which the caller then sets up. Its first step is in the next frame.</summary>
    public TAction AddAction<TAction>()
        where TAction : ActorAction, new()
    {
        var action = GetFramework().ClassObjectFactory.Allocate<TAction>();
        actions.Enqueue(action);
        return action;
    }

    public abstract void SetVelocity(Vector3 velocity);

    /// <summary>The direction in which the actor faces.</summary>
    public abstract Vector3 GetDirection();

    protected override void Tick(float deltaTime)
    {
        for (var left = actions.Count; left > 0 && actions.TryDequeue(out var action); left--)
        {
            action.Step(this, deltaTime);
            if (action.IsFinished())
                GetFramework().ClassObjectFactory.Restore(action);
            else
                actions.Enqueue(action);
        }
    }
}
