using System.Numerics;
using Engine.Drawing;

namespace Game.Fights.Effects;

internal static class Lamps
{
    private static readonly Color flame = Color.Parse("ff9a3d");

    // The light that a lamp throws on the floor is brighter than the lamp's own colour by these factors.
    private static readonly Color shine = new(1.3f, 1.3f, 1.25f);

    /// <summary>Adds a lamp to a thing. A lamp that hangs on a wall lights the floor below it.</summary>
    public static void AddLamp(Entity thing, RoomTheme theme, float size, bool hangs)
    {
        AddLight(thing, new Vector2(0, hangs ? -0.5f : 0), theme.Lamp, size);
        var glow = new Entity("Glow", thing);
        glow.Transform.SetLocalPlace(new Vector3(0, 0.4f, 0), 0, new Vector3(size / 3, size / 3, 1));
        glow.Add(new SpriteRenderer { Layer = SortingLayer.Glow, Blend = Blend.Added, Color = flame.WithAlpha(0.5f) }).SetSprite("fx/light");
    }

    public static void AddLight(Entity parent, Vector2 place, Color color, float size)
    {
        var light = new Entity("Light", parent);
        light.Transform.LocalPosition = new Vector3(place, 0);
        light.Add(new LightSource { Sprite = Runtime.Current.Sprites.Find("fx/light"), Color = color * shine, Size = size });
    }
}
