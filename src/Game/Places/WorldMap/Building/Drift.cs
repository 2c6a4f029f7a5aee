using System.Numerics;

namespace Game.Places.WorldMap.Building;

/// <summary>A cloud or bird that crosses the map again and again, or moves to and fro over a place.</summary>
internal sealed class Drift : Component
{
    private const float Edge = 38;

    public float speed;
    public float way;   // how far it moves to and fro over its place, in units; 0 to cross the whole map

    private float? middle;

    protected override void OnFrame(float frameTime)
    {
        var place = Transform.LocalPosition;
        var x = place.X + (speed * frameTime);
        if (way > 0)
        {
            middle ??= place.X;
            x = middle.Value + (way / 2 * (float)Math.Sin(Runtime.Current.Clock.GameTime * 2 * speed / way));
        }
        Transform.LocalPosition = new Vector3(x > Edge ? x - (2 * Edge) : x, place.Y, place.Z);
    }
}
