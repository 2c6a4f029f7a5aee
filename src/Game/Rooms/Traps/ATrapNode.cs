namespace Game.Rooms.Traps;

public sealed class ATrapNode : SceneObject
{
    public ATrapNode? nextNode;
    public float waitSec;
    public float speed = 1;   // the speed on the way to the next point, in units a second

    public ATrapNode? GetNextNode() => nextNode;

    public float GetWaitSec() => waitSec;

    public float GetSpeed() => speed;
}
