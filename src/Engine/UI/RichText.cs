using System.Numerics;

namespace Engine.UI;

/// <summary>A text with links that can be touched.</summary>
public sealed class RichText : Text
{
    /// <summary>The id of the link at a screen point; null when there is none.</summary>
    public string? FindLink(Vector2 screenPoint) =>
        Element.TryToLocal(screenPoint, out var local) ? Lines.FindLink(local - Element.Local.Min) : null;
}
