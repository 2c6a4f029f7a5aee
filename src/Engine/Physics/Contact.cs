using System.Numerics;

namespace Engine.Physics;

/// <summary>Two solid colliders that touch, seen from one of them.</summary>
/// <param name="Own">The collider of the one who is told.</param>
/// <param name="Other">The collider that it touches.</param>
/// <param name="Point">The first point at which they touch, in the world.</param>
/// <param name="Normal">Points from the other toward the own one, with length 1.</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector2 Point, Vector2 Normal);

/// <summary>What a ray or a moved shape has met.</summary>
/// <param name="Collider">Whom it met.</param>
/// <param name="Point">Where the ray, or the middle of the shape, was then.</param>
/// <param name="Distance">How far it came, in world units; 0 when it began inside.</param>
/// <param name="Normal">Points out of the collider toward the ray, with length 1.</param>
public readonly record struct RayHit(Collider Collider, Vector2 Point, Vector2 Normal, float Distance);
