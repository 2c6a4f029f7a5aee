using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Game.Effects;

/// <summary>Drawings that live by themselves: parts of them that are called like a movement of <see cref="Stirring"/> move so.</summary>
public static class Scenery
{
    /// <summary>A drawing with its origin at a place. A negative scale mirrors it.</summary>
    public static Entity Add(Entity parent, string sprite, Vector3 place, float scale, SortingLayer layer, int order)
    {
        var whole = new Entity(sprite, parent);
        whole.Transform.SetLocalPlace(place, 0, new Vector3(scale, MathF.Abs(scale), 1));
        var parts = Runtime.Current.Sprites.PartsOf(sprite);
        if (!parts.Any(part => Stirring.Knows(part.Name)))
        {
            whole.Add(new SpriteRenderer { Layer = layer, Order = order }).SetSprite(sprite);
            return whole;
        }
        var phase = Stirring.NextPhase();
        whole.Add(new SortingGroup { Layer = layer, Order = order });
        foreach (var part in parts)
        {
            var entity = new Entity(part.Name, whole);
            entity.Transform.LocalPosition = new Vector3(part.Joint * SpriteRenderer.UnitSize, 0);
            entity.Add(new SpriteRenderer()).SetSprite($"{sprite}#{part.Name}");
            if (Stirring.Knows(part.Name))
                Stirring.Add(entity, part.Name, phase);
        }
        return whole;
    }
}
