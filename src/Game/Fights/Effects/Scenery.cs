using System.Numerics;
using Engine.Drawing;

namespace Game.Fights.Effects;

/// <summary>Drawings whose parts move by themselves. <see cref="SceneryMoves"/> says how, by the names of the parts.</summary>
public static class Scenery
{
    /// <summary>Adds a drawing with its origin at a place. A negative scale mirrors it.</summary>
    public static Entity Add(Entity parent, string sprite, Vector3 place, float scale, SortingLayer layer, int order)
    {
        var whole = new Entity(sprite, parent);
        whole.Transform.SetLocalPlace(place, 0, new Vector3(scale, MathF.Abs(scale), 1));
        var (parts, stirring) = (Runtime.Current.Sprites.PartsOf(sprite), Runtime.Current.Stirring);
        if (!parts.Any(part => stirring.Knows(part.Name)))
        {
            whole.Add(new SpriteRenderer { Layer = layer, Order = order }).SetSprite(sprite);
            return whole;
        }
        var phase = stirring.NextPhase();
        whole.Add(new SortingGroup { Layer = layer, Order = order });
        foreach (var part in parts)
        {
            var entity = new Entity(part.Name, whole);
            entity.Transform.LocalPosition = new Vector3(part.Joint * SpriteRenderer.UnitSize, 0);
            entity.Add(new SpriteRenderer()).SetSprite($"{sprite}#{part.Name}");
            if (stirring.Knows(part.Name))
                stirring.Move(entity, part.Name, phase);
        }
        return whole;
    }
}
