namespace Game.Rooms.Pigs;

/// <summary>A point on the path of the big pig.</summary>
public sealed class APath : SceneObject
{
    public APath? next;

    public APath? GetNext() => next;
}
