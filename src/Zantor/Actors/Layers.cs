using Engine.Physics;

namespace Zantor.Actors;

/// <summary>The physics layers that the framework itself knows.</summary>
public static class Layers
{
    /// <summary>The layer of shots and explosions.</summary>
    public static readonly int Damage = PhysicsLayers.Index("Damage");
}
