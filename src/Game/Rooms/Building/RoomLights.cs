using System.Numerics;
using Engine.Drawing;
using Game.Fights.Effects;
using Game.Rooms.Traps;

namespace Game.Rooms.Building;

/// <summary>The light of a room: dim everywhere, bright round lamps, doors and lava.</summary>
internal static class RoomLights
{
    private static readonly Color flame = Color.Parse("ff9a3d");
    private static readonly Color lava = Color.Parse("ffb27a");

    public static void Add(Entity room, RoomPlan plan)
    {
        var size = new Vector2(plan.Map.Width, plan.Map.Height);
        room.Add(new AmbientLight { Color = plan.Theme.AmbientIn(plan.Run.Dungeon), Area = Rect.Around(Vector2.Zero, size) });
        for (var y = 0; y < plan.Map.Height; y++)
        {
            for (var x = 0; x < plan.Map.Width; x++)
            {
                if (plan.Map.TileAt("hazard", x, y)?.Class == "lava")
                {
                    AddLight(room, plan.Map.CenterOf(x, y), lava, 0.6f);
                    TrapParts.AddLava(room, plan.Map.CenterOf(x, y));
                }
            }
        }
    }

    /// <summary>What hangs on a wall lights the floor below it.</summary>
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
        light.Add(new LightSource { Sprite = Runtime.Current.Sprites.Find("fx/light"), Color = color, Size = size });
    }
}
