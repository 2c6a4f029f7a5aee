/*
 * Builds a figure from the parts of a sprite and lets a chain of calls pose it. The constructor
 * makes one child entity per part at its joint, Part moves a child by name, and Holds adds a
 * weapon. Parts that are not named keep their joint.
 */
using System.Numerics;
using Engine.Drawing;

namespace GalleryProgram.Battle;

/// <summary>A figure in a given pose. Lengths are as in the drawing: sprite units with y down.</summary>
internal sealed class SamplePose
{
    private const float Unit = SpriteRenderer.UnitSize;

    private readonly Entity figure;

    public SamplePose(Entity parent, string sprite, float x, float y, float scaleX = 1, float scaleY = 1, float angle = 0, float flash = 0)
    {
        figure = new Entity(sprite, parent);
        figure.Transform.SetLocalPlace(new Vector3(x, -y, 0) * Unit, -angle, new Vector3(scaleX, scaleY, 1));
        figure.Add(new SortingGroup { Flash = Color.White.WithAlpha(flash) });
        var order = 0;
        foreach (var part in Runtime.Current.Sprites.PartsOf(sprite))
        {
            var entity = new Entity(part.Name, figure);
            // Joints already have y up, unlike the places given to Part, so nothing is negated
            // here.
            entity.Transform.LocalPosition = new Vector3(part.Joint * Unit, 0);
            // Orders run 10, 20, 30, which leaves room for Holds to slip a weapon in between.
            entity.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find($"{sprite}#{part.Name}"), Order = order += 10 });
        }
    }

    public SamplePose Part(string name, float x, float y, float angle = 0)
    {
        var part = figure.FindChild(name) ?? throw new KeyNotFoundException($"{figure.Name} has no part '{name}'");
        // Replaces the joint instead of adding to it, and sets the scale to one.
        part.Transform.SetLocalPlace(new Vector3(x, -y, 0) * Unit, -angle, Vector3.One);
        return this;
    }

    /// <summary>Puts a weapon into the front hand, behind its fingers.</summary>
    public SamplePose Holds(string sprite, float x, float y, float angle, float scale)
    {
        // The weapon is a child of the figure, not of the hand, so callers repeat the place and
        // angle they gave the hand.
        var weapon = new Entity(sprite, figure);
        weapon.Transform.SetLocalPlace(new Vector3(x, -y, 0) * Unit, -angle, new Vector3(scale, scale, 1));
        // The figure must have a part "hand-front". If its Order is 50, the weapon gets 49 and
        // stays above the part with 40.
        var hand = figure.FindChild("hand-front")!.Get<SpriteRenderer>()!;
        weapon.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find(sprite), Order = hand.Order - 1 });
        return this;
    }
}
