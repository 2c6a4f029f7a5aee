using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Aims;

/// <summary>Points from the attacker to where the attack will go.</summary>
public class AAimDirection : AAim
{
    private const float Shortest = 0.5f;   // or nobody would see the mark of somebody who stands at a wall

    private static readonly List<RayHit> walls = [];

    /// <summary>Degrees between where the attack goes and where the mark points.</summary>
    public float Turn { get; internal init; }

    public override void SetPoints(Vector3 from, Vector3 to)
    {
        base.SetPoints(from, to);
        Transform.Position = from;
        var way = to - from;
        if (new Vector2(way.X, way.Y).Length() > 0.00001f)
            Transform.Angle = (MathF.Atan2(way.Y, way.X) * (180 / MathF.PI)) + Turn;
    }

    /// <summary>How far an attack comes that way before a wall, pillar or rock stops it. The one before which the attacker stands does not.</summary>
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
