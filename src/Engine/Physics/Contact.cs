using System.Numerics;

namespace Engine.Physics;

/// <summary>Two solid colliders that touch, seen from one of them.</summary>
/// <param name="Own">the collider of the entity that is told</param>
/// <param name="Other">the collider that it touches</param>
/// <param name="Point">the first point at which they touch, in the world</param>
/// <param name="Normal">points from the other collider to the own one, with length 1</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector2 Point, Vector2 Normal);

/// <summary>The first contact of a ray or a moved shape with a collider.</summary>
/// <param name="Collider">the collider that was met</param>
/// <param name="Point">where the ray, or the centre of the shape, was then</param>
/// <param name="Distance">how far it came, in world units; 0 when it began inside the collider</param>
/// <param name="Normal">points out of the collider towards the ray, with length 1</param>
public readonly record struct RayHit(Collider Collider, Vector2 Point, Vector2 Normal, float Distance);
