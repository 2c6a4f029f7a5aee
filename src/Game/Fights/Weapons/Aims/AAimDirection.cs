using System.Numerics;

namespace Game.Fights.Weapons.Aims;

/// <summary>Points from the attacker to where the attack will go.</summary>
public class AAimDirection : AAim
{
    public override void SetPoints(Vector3 from, Vector3 to)
    {
        base.SetPoints(from, to);
        Transform.Position = from;
        var way = to - from;
        if (new Vector2(way.X, way.Y).Length() > 0.00001f)
            Transform.Angle = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
    }
}
