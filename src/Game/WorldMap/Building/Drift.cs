using System.Numerics;

namespace Game.WorldMap.Building;

/// <summary>A cloud that crosses the map again and again.</summary>
internal sealed class Drift : Component
{
    private const float Edge = 28;

    public float speed;

    protected override void OnFrame(float frameTime)
    {
        var place = Transform.LocalPosition;
        var x = place.X + (speed * frameTime);
        Transform.LocalPosition = new Vector3(x > Edge ? x - (2 * Edge) : x, place.Y, place.Z);
    }
}
