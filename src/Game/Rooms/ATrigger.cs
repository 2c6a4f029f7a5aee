using Engine.Physics;

namespace Game.Rooms;

/// <summary>Reports everything that enters or leaves an area; the listener decides what matters.</summary>
public sealed class ATrigger : SceneObject
{
    public event Action<Collider>? Entered;

    public event Action<Collider>? Exited;

    protected override void OnTriggerEnter(Collider other) => Entered?.Invoke(other);

    protected override void OnTriggerExit(Collider other) => Exited?.Invoke(other);
}
