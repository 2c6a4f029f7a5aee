using System.Numerics;
using Engine.Tweens;

namespace Game.Rooms.Traps;

/// <summary>Moves something from node to node: a saw, or the point at which a trap aims. A closed path never ends.</summary>
public sealed class ATrapNodePath : SceneObject, IRoomSetupable, IRoomStartListener, IRoomOverListener
{
    public bool unfinished;
    public ATrapNode? startNode;
    public Transform? target;

    private Tween sequence;

    public Task RoomSetup()
    {
        PlaceAtStart();
        return Task.CompletedTask;
    }

    public void OnRoomStart() => StartPath();

    public void OnRoomOver()
    {
        if (!unfinished)
            sequence.Kill();
        else if (!sequence.IsRunning)
            StartPath();
    }

    protected override void Release()
    {
        sequence.Kill();
        base.Release();
    }

    private void StartPath()
    {
        PlaceAtStart();
        MoveFrom(startNode);
    }

    private void PlaceAtStart()
    {
        if (target != null && startNode.Exists())
            target.Position = startNode.Transform.Position;
    }

    private void MoveFrom(ATrapNode? node)
    {
        if (target is not { IsDestroyed: false } || !node.Exists() || node.GetNextNode() is not { } goal)
            return;
        sequence.Kill();
        var distance = Vector3.Distance(node.Transform.Position, goal.Transform.Position);
        sequence = Tween.Sequence()
            .Interval(node.GetWaitSec())
            .Append(Tween.Move(target, goal.Transform.Position, distance / node.GetSpeed()))
            .OnCompleted(() => MoveFrom(goal));
    }
}
