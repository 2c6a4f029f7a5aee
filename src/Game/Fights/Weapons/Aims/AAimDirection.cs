using System.Numerics;
using Engine.Drawing;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Aims;

/// <summary>Points from the attacker to where the attack will go. A line ends where a wall or rock will stop what comes along it.</summary>
public sealed class AAimDirection : AAim
{
    private const float LeastLength = 0.5f;
    private const float BodyShare = 0.3f;   // of its width, to each side

    private SpriteRenderer[] line = [];
    private float step;
    private Vector3 scale;

    /// <param name="parts">of a line, one behind the other</param>
    internal void SetLine(SpriteRenderer[] parts)
    {
        line = parts;
        (step, scale) = (parts[1].Transform.LocalPosition.X, parts[0].Transform.LocalScale);
        Size = step * parts.Length;
    }

    public override void SetPoints(Vector3 from, Vector3 to)
    {
        base.SetPoints(from, to);
        Transform.Position = from;
        var way = to - from;
        if (new Vector2(way.X, way.Y).Length() > 0.00001f)
            Transform.Angle = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
        if (line.Length > 0 && way.Flat() != Vector2.Zero)
            EndAtWall(from.Flat(), way.Flat());
    }

    // Whoever comes along it needs room on both sides. All parts that are left become a little shorter or longer.
    private void EndAtWall(Vector2 from, Vector2 way)
    {
        Size = step * line.Length;
        var aside = Vector2.Normalize(new Vector2(-way.Y, way.X)) * scale.Y * BodyShare;
        for (var side = -1; side <= 1; side++)
        {
            if (Runtime.Current.Physics.Raycast(from + (side * aside), way, Size, CollisionLayers.WallMask, out var wall))
                Size = MathF.Max(LeastLength, wall.Distance);
        }
        var count = Math.Clamp((int)MathF.Round(Size / step), 1, line.Length);
        var stretch = Size / (count * step);
        for (var i = 0; i < line.Length; i++)
        {
            line[i].Entity.SetActive(i < count - 1 || i == line.Length - 1);   // the last one is the point
            line[i].Transform.LocalPosition = new Vector3(Math.Min(i, count - 1) * step * stretch, 0, 0);
            line[i].Transform.LocalScale = scale with { X = scale.X * stretch };
        }
    }
}
