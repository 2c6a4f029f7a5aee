using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;
using Game.Fights.Effects;
using Game.Rooms.Parts;
using Game.Rooms.Traps;

namespace Game.Rooms.Building;

/// <summary>The light of a room: dim in general, bright round lamps, doors and lava, from which sparks or steam rise.</summary>
internal static class RoomLights
{
    private const int FieldsForBreath = 3;
    private const int ShineColumns = 7;   // columns between two shafts of light, so that two or three are in sight
    private const int ShineRows = 4;

    private static readonly Color lava = Color.Parse("ffb27a");
    private static readonly Color heat = Color.Parse("ff7a2e60");

    public static void Add(Entity room, RoomPlan plan)
    {
        var (size, fields) = (new Vector2(plan.Map.Width, plan.Map.Height), new List<Vector2>());
        room.Add(new AmbientLight { Color = plan.Theme.AmbientIn(plan.Run.Dungeon), Area = Rect.Around(Vector2.Zero, size), Edge = Runtime.Current.Sprites.Find("fx/dusk") });
        if (plan.Theme.Shine is { } shine)
            AddShine(room, plan, shine);
        for (var y = 0; y < plan.Map.Height; y++)
        {
            for (var x = 0; x < plan.Map.Width; x++)
            {
                if (plan.Map.TileAt("hazard", x, y)?.Class != "lava")
                    continue;
                var place = plan.Map.CenterOf(x, y);
                Lamps.AddLight(room, place, lava, 0.6f);
                if (fields.Count % FieldsForBreath == 0)
                    AddBreath(room, place, plan.Theme);
                fields.Add(place);
            }
        }
        TrapParts.AddLava(room, fields);
    }

    // Shafts of light from outside that fall on free floor.
    private static void AddShine(Entity room, RoomPlan plan, Sprite shine)
    {
        for (var (y, isEven) = (ShineRows, true); y < plan.Map.Height - 1; (y, isEven) = (y + ShineRows, !isEven))
        {
            for (var x = isEven ? ShineRows : ShineColumns; x < plan.Map.Width - 1; x += ShineColumns)
            {
                if (plan.Map.TileAt("floor", x, y) == null || plan.Map.TileAt("wall", x, y) != null || plan.Map.TileAt("hazard", x, y) != null)
                    continue;
                var light = new Entity("Shine", room);
                light.Transform.LocalPosition = new Vector3(plan.Map.CenterOf(x, y), 0);
                light.Add(new LightSource { Sprite = shine });
                Runtime.Current.Stirring.Move(light, "shine", Runtime.Current.Stirring.NextPhase());
            }
        }
    }

    private static void AddBreath(Entity room, Vector2 place, RoomTheme theme)
    {
        var breath = new Entity("Breath", room);
        breath.Transform.LocalPosition = new Vector3(place, 0);
        breath.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find("fx/light"), Layer = SortingLayer.Glow, Blend = Blend.Added, Color = heat });
        breath.Add(new ParticleSystem
        {
            Frames = [theme.Find("dungeon/lava-breath")],
            Layer = SortingLayer.OnGround,
            Burst = 0,
            Rate = 1,
            Radius = 0.45f,
            Speed = 0.05f,
            Drag = 0,
            Pull = new Vector2(0.05f, 0.45f),
            Life = (1.2f, 2),
            Size = (0.6f, 1.1f),
            SizeOverLife = Curves.Line(0.6f, 1.2f),
            AlphaOverLife = Curves.Points(Ease.Linear, (0, 0), (0.15f, 1), (1, 0)),
        });
    }
}
