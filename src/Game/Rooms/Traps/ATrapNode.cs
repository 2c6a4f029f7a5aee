namespace Game.Rooms.Traps;

/// <summary>A point on the path of a moving trap.</summary>
public sealed class ATrapNode : SceneObject
{
    public ATrapNode? nextNode;
    public float waitSec;
    public float speed = 1;   // units a second to the next point

    public ATrapNode? GetNextNode() => nextNode;

    public float GetWaitSec() => waitSec;

    public float GetSpeed() => speed;
}
