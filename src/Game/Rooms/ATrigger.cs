using Engine.Physics;

namespace Game.Rooms;

/// <summary>Tells its owner who comes into an area and who leaves it. It sorts nobody out.</summary>
public sealed class ATrigger : SceneObject
{
    public event Action<Collider>? Entered;

    public event Action<Collider>? Exited;

    protected override void OnTriggerEnter(Collider other) => Entered?.Invoke(other);

    protected override void OnTriggerExit(Collider other) => Exited?.Invoke(other);
}
