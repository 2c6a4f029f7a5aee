using Engine.Physics;

namespace Zantor.Actors;

/// <summary>The physics layers that the framework itself knows.</summary>
public static class Layers
{
    /// <summary>Of shots and blasts.</summary>
    public static readonly int Damage = PhysicsLayers.Index("Damage");
}
