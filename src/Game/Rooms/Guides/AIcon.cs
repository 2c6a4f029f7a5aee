using Engine.Drawing;

namespace Game.Rooms.Guides;

/// <summary>A small picture that shows what an object in the room holds or needs.</summary>
public sealed class AIcon : SceneObject
{
    public required SpriteRenderer spriteRenderer;

    public AIcon SetUp(string? icon)
    {
        spriteRenderer.Sprite = Icons.GetIcon(icon);
        return this;
    }
}
