using Engine.Drawing;

namespace Game.Rooms.Guides;

/// <summary>A small picture in the world that tells what something holds or wants.</summary>
public sealed class AIcon : SceneObject
{
    public required SpriteRenderer spriteRenderer;

    public AIcon SetUp(string? icon)
    {
        spriteRenderer.Sprite = Icons.GetIcon(icon);
        return this;
    }
}
