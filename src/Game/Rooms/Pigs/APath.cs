namespace Game.Rooms.Pigs;

/// <summary>A place on the way of the big pig.</summary>
public sealed class APath : SceneObject
{
    public APath? next;

    public APath? GetNext() => next;
}
