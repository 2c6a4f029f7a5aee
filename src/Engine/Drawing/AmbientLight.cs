using System.Numerics;

namespace Engine.Drawing;

/// <summary>Darkens the ground of an area, such as a room, to a colour. Light sources brighten it again.</summary>
public sealed class AmbientLight : Component
{
    public required Color Color { get; set; }

    /// <summary>The darkened area, relative to the entity; null for the whole world.</summary>
    public Rect? Area { get; set; }

    protected internal override void OnEnabled() => Runtime.Current.Painter.AmbientLights.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Painter.AmbientLights.Remove(this);

    /// <summary>Drawn over all the ground that a camera sees, such as darker corners.</summary>
    public Sprite? Edge { get; set; }

    internal bool Holds(Vector2 point) => Area is not { } area
        || area.Contains(point - new Vector2(Transform.Position.X, Transform.Position.Y));
}
