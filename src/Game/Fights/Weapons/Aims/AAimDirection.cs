using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Aims;

/// <summary>A mark that points from the attacker in the direction of the attack.</summary>
public class AAimDirection : AAim
{
    private const float Shortest = 0.5f;   // the least length of a mark, so that it stays visible when the attacker stands at a wall

    private static readonly List<RayHit> walls = [];

    /// <summary>The angle between the direction of the attack and that of the mark, in degrees.</summary>
    public float Turn { get; internal init; }

    public override void SetPoints(Vector3 from, Vector3 to)
    {
        base.SetPoints(from, to);
        Transform.Position = from;
        var way = to - from;
        if (new Vector2(way.X, way.Y).Length() > 0.00001f)
            Transform.Angle = (MathF.Atan2(way.Y, way.X) * (180 / MathF.PI)) + Turn;
    }

    /// <summary>
    /// How far an attack gets in a direction before a wall, pillar or rock stops it. An obstacle that already touches the attacker
    /// does not count.
    /// </summary>
    private protected static float Measure(Vector2 from, Vector2 way, float farthest)
    {
        Runtime.Current.Physics.RaycastAll(from, way, farthest, CollisionLayers.WallMask, walls);
        foreach (var wall in walls)
        {
            if (wall.Distance > 0)
                return MathF.Max(Shortest, wall.Distance);
        }
        return farthest;
    }
}
