using System.Numerics;

namespace Engine.Drawing;

/// <summary>Brightens the ground around it, where an <see cref="AmbientLight"/> has made it dark.</summary>
public sealed class LightSource : Component
{
    /// <summary>The shape of the light: white in the middle and transparent at the edge.</summary>
    public required Sprite? Sprite { get; set; }

    /// <summary>White shows the ground in its own colours. Parts above 1, up to 2, make it brighter.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>The size relative to that of the sprite.</summary>
    public float Size { get; set; } = 1;

    protected internal override void OnEnabled() => Runtime.Current.Painter.Lights.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Painter.Lights.Remove(this);

    /// <summary>The brightness of the light at a place, from 0 to 1. It fades towards the edge like the usual sprite of a light.</summary>
    internal float Reach(Vector2 place)
    {
        if (Sprite == null)
            return 0;
        var radius = Sprite.Size.X / 2 * SpriteRenderer.UnitSize * Size;
        var away = Vector2.Distance(place, new Vector2(Transform.Position.X, Transform.Position.Y)) / radius;
        return away >= 1 ? 0 : (1 - away) * MathF.Sqrt(1 - away);
    }

    internal void Draw(Batch batch, in Rect view)
    {
        if (Sprite == null)
            return;
        var box = Sprite.Box(SpriteRenderer.UnitSize * Size);
        var matrix = Matrix3x2.CreateTranslation(Transform.Position.X, Transform.Position.Y);
        if (box.Transformed(matrix).Overlaps(view))
            batch.Draw(Sprite, matrix, box, Color * Painter.Plain);   // blended, not added, or places that several lights reach would be far too bright
    }
}
