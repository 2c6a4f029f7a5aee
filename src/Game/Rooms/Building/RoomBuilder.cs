using System.Numerics;
using Engine.Drawing;
using Engine.Maps;
using Engine.Navigation;
using Game.Cameras;
using Game.Fights.Effects;
using Game.Rooms.Parts;

namespace Game.Rooms.Building;

/// <summary>
/// Builds the two scenes of a room from its map: the shell with floor and walls, and the design with everything that stands in the
/// room.
/// </summary>
public static class RoomBuilder
{
    public static async Task<Entity> BuildShell(RoomPlan plan)
    {
        var room = new Entity(plan.Map.Name);
        AddPicture(room, "Floor", RoomOrder.Floor, picture => new RoomFloor(plan, picture).Draw());
        await Wait.ForTime();
        AddPicture(room, "Carpets", RoomOrder.Carpets, picture => AddCarpets(plan, picture));
        await Wait.ForTime();
        AddPicture(room, "Walls", RoomOrder.Walls, picture => new RoomWalls(plan, picture).Draw());
        await Wait.ForTime();
        AddPicture(room, "Foot", RoomOrder.Walls, picture => new RoomFoot(plan, picture).Draw());
        await Wait.ForTime();
        RoomColliders.Add(room, plan);
        RoomLights.Add(room, plan);
        var size = new Vector2(plan.Map.Width, plan.Map.Height);
        if (plan.Theme.Air is { } air)
            room.Add(new RoomAir { Air = air, Mote = plan.Theme.Find("fx/mote"), Size = size });
        room.Add(new NavigationArea { Size = size });
        AddCameraBounds(room, size);
        room.Add(new ARoomRoot());
        room.Add(new ARoomSound { theme = plan.Theme.Area, tune = RoomTheme.TuneOf(plan.Run) });
        await Wait.ForTime();
        new RoomObjects(plan).Add(room, "room");
        foreach (var start in plan.ObjectsOf("room").Where(thing => thing.Class == nameof(AStartPosition)))
        {
            var rescue = new Entity(nameof(AStuckRescuePoint), room);
            rescue.Transform.LocalPosition = new Vector3(start.Position, 0);
            rescue.Add(new AStuckRescuePoint());
        }
        return room;
    }

    public static async Task<Entity> BuildDesign(RoomPlan plan)
    {
        var room = new Entity(plan.Map.Name + "/design");
        room.Add(new ARoomRoot());
        await Wait.ForTime();
        new RoomObjects(plan).Add(room, "design");
        return room;
    }

    // The camera may look a little farther than the lower edge of the room, since a door in the south would otherwise lie behind the
    // buttons for weapons and potion.
    private static void AddCameraBounds(Entity room, Vector2 size)
    {
        const float Below = 0.6f;
        var bounds = new Entity("CameraBounds", room);
        bounds.Transform.LocalPosition = new Vector3(0, -Below / 2, 0);
        bounds.Add(new ACameraCollider { sizeX = size.X, sizeY = size.Y + Below });
    }

    private static void AddPicture(Entity room, string name, int order, Action<MapPicture> draw) =>
        draw(new Entity(name, room).Add(new MapPicture { Layer = SortingLayer.Ground, Order = order }));

    private static void AddCarpets(RoomPlan plan, MapPicture picture)
    {
        foreach (var thing in plan.ObjectsOf("ground").OrderByDescending(thing => thing.Position.Y))
        {
            var values = thing.Properties;
            var scale = values.Number("scale", 1);
            var place = Matrix3x2.CreateScale(values.Flag("flip") ? -scale : scale, scale)
                * Matrix3x2.CreateRotation(-values.Number("rotation") * (MathF.PI / 180))
                * Matrix3x2.CreateTranslation(thing.Position);
            picture.Add(plan.FindSprite(thing), place, Color.White.WithAlpha(values.Number("opacity", 1)));
        }
    }
}
