using System.Numerics;

namespace Engine.Drawing;

/// <summary>Darkens the ground of an area, such as a room, to a colour. Lights brighten it again.</summary>
public sealed class AmbientLight : Component
{
    public required Color Color { get; set; }

    /// <summary>Seen from the entity; null for the whole world.</summary>
    public Rect? Area { get; set; }

    protected internal override void OnEnabled() => Runtime.Current.Painter.AmbientLights.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Painter.AmbientLights.Remove(this);

    /// <summary>Lies over all that a camera sees of the ground, such as the dark towards its corners.</summary>
    public Sprite? Edge { get; set; }

    internal bool Holds(Vector2 point) => Area is not { } area
        || area.Contains(point - new Vector2(Transform.Position.X, Transform.Position.Y));
}
