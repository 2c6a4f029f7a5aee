using System.Numerics;

namespace Game.Rooms.Breakables;

/// <summary>A piece that flies out of broken furniture.</summary>
public interface IFragment
{
    void Burst(Vector3 landingOffset);
}
