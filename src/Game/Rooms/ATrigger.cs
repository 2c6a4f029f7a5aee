using Engine.Physics;

namespace Game.Rooms;

/// <summary>Tells its owner who comes into an area and who leaves it. It sorts nobody out.</summary>
public sealed class ATrigger : SceneObject
{
    public Action<Collider>? Entered { get; set; }

    public Action<Collider>? Exited { get; set; }

    protected override void OnTriggerEnter(Collider other) => Entered?.Invoke(other);

    protected override void OnTriggerExit(Collider other) => Exited?.Invoke(other);
}
