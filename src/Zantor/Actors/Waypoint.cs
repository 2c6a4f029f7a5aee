using System.Numerics;

namespace Zantor.Actors;

/// <summary>A straight move of an actor.</summary>
public record struct Waypoint
{
    public Vector3 From;
    public Vector3 To;
    public float OneTick;       // the part of the way that one physics step covers
    public float ElapsedTime;   // the part of the way that is done; above 1 when there is no move
    public bool LockVelocity;
    public bool UseRigidbodyVelocity;
}
