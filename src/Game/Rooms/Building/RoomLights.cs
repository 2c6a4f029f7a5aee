using System.Numerics;
using Engine.Drawing;
using Game.Fights.Effects;
using Game.Rooms.Traps;

namespace Game.Rooms.Building;

/// <summary>The light of a room: dim everywhere, bright round lamps, doors and lava.</summary>
internal static class RoomLights
{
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
                    Lamps.AddLight(room, plan.Map.CenterOf(x, y), lava, 0.6f);
                    TrapParts.AddLava(room, plan.Map.CenterOf(x, y));
                }
            }
        }
    }
}
