using System.Numerics;
using Engine;
using Engine.Maps;
using Engine.Navigation;
using Engine.Physics;
using Game.Data.Runs;
using Game.Fights.Weapons;
using Game.Rooms;
using Game.Rooms.Breakables;
using Game.Rooms.Doors;
using Game.Rooms.Monsters;
using Game.Rooms.Parts;
using Zantor.Actors;

namespace ContentBuilder.Checks.Rooms;

/// <summary>Hero and monsters get in a room wherever they must. It is asked of the room that the game has built, with the game's own paths.</summary>
internal sealed class RoomWays(PlayedGame game, ITableStore tables, RoomPlan plan, IReadOnlyList<Entity> room)
{
    private const float FarFromDoors = 4; // the hero can look round before anybody strikes
    private const float Near = Ground.CellSize;
    private const float Touching = 0.05f;

    private readonly NavigationArea area = room[0].Get<NavigationArea>()!;
    private readonly List<ADoor> doors = room[0].GetAllInChildren<ADoor>(includeInactive: true);

    public void Check()
    {
        var starts = plan.Map.Objects.Where(thing => thing.Class == nameof(AStartPosition)).ToList();
        if (starts.Count != 1)
            throw new FormatException($"{plan.Map.Path}:1: a room has one {nameof(AStartPosition)}, not {starts.Count}");
        var floor = area.GroundFor(game.Runtime.Navigation.Obstacles, NavigationWorld.UsualRadius);
        if (!floor.IsFree(starts[0].Position))
            throw starts[0].Fault("the hero cannot stand here");
        var start = floor.CellAt(starts[0].Position);
        var ways = doors.Count > 0 ? doors.ConvertAll(door => door.Transform.Position.Flat()) : [starts[0].Position];
        var goals = doors.Count > 0 ? doors.ConvertAll(door => door.GetEnterPosition().Flat()) : [starts[0].Position];

        foreach (var door in doors)
        {
            if (floor.FindNearest(door.GetEnterPosition().Flat(), Near, start) < 0 || IsBarred(door))
                Report(door.Entity, $"the {door.GetDoorType()} door cannot be reached");
        }
        foreach (var trigger in room.SelectMany(part => part.GetAllInChildren<Collider>(includeInactive: true)).Where(WaitsForHero))
        {
            if (!IsTouched(trigger.WorldShape, floor, start))
                Report(trigger.Entity, "the hero cannot get there");
        }
        foreach (var thing in plan.Map.Objects.Where(thing => thing.Class is nameof(AMonsterSpawner) or nameof(AMapSummonNode)))
        {
            if (ways.Any(way => Vector2.Distance(way, thing.Position) < FarFromDoors))
                Say(thing, $"it is nearer than {FarFromDoors} to where the hero comes in");
            if (floor.FindNearest(thing.Position, Near, start) < 0)
                Say(thing, "whoever appears here cannot get away");
            else if (thing.Class == nameof(AMonsterSpawner))
                CheckMonsters(thing, goals);
        }
    }

    /// <summary>Large monsters need wider ways, and flyers cross what stops others.</summary>
    private void CheckMonsters(MapObject spawner, List<Vector2> goals)
    {
        var ids = spawner.Properties.Text("monsterId", "0");
        foreach (var id in NumberList.Read(plan.Map.Properties, "dungeons").DefaultIfEmpty(0).Select(dungeon => RunPlace.Of(dungeon).ChooseMonster(ids)).Distinct())
        {
            var row = tables.FindMonsterNew(id);
            if (row.MoveSpeed == 0 || game.Build(row.Path).Built?.Get<NavigationAgent>() is not { } agent)
                continue;
            var ground = area.GroundFor(agent.Obstacles ?? game.Runtime.Navigation.Obstacles, agent.Radius);
            var near = agent.Radius + agent.Offset.Length();   // what is solid of it stays below a wall that its feet come up to
            var from = ground.FindNearest(spawner.Position + agent.Offset, near);
            if (from < 0 || goals.Any(goal => ground.FindNearest(goal + agent.Offset, near, from) < 0))
                Say(spawner, $"monster {id} is too large for the ways out");
        }
    }

    /// <summary>The game keeps the floor before a door free of whatever is pushed about; what is fixed must not stand there either.</summary>
    private bool IsBarred(ADoor door)
    {
        var doorway = door.Entity.FindChild("Doorway")!.Get<Collider>()!.WorldShape;
        return game.Runtime.Physics.Near(doorway.Low, doorway.High, game.Runtime.Navigation.Obstacles)
            .Exists(thing => thing.IsObstacle && thing.Entity.GetInParents<ADoor>() == null && thing.WorldShape.Gap(Vector2.Zero, doorway, out _) < -Touching);
    }

    /// <summary>Doors have their own rule, and nobody minds a prop that does not wobble.</summary>
    private static bool WaitsForHero(Collider area) => area.IsTrigger && area.Entity.Layer == PhysicsLayers.Index("Trigger")
        && area.Entity.GetInParents<ADoor>() == null && area.Entity.GetInParents<AProp>() == null;

    private static bool IsTouched(Shape shape, Ground floor, int start)
    {
        for (var y = shape.Low.Y - floor.Radius; y <= shape.High.Y + floor.Radius; y += Ground.CellSize)
        {
            for (var x = shape.Low.X - floor.Radius; x <= shape.High.X + floor.Radius; x += Ground.CellSize)
            {
                var cell = floor.CellAt(new Vector2(x, y));
                if (cell >= 0 && floor.IsFree(cell) && floor.AreConnected(cell, start) && shape.GapTo(floor.CenterOf(cell), out _) <= floor.Radius)
                    return true;
            }
        }
        return false;
    }

    /// <summary>Speaks of the object of the map from which a part of the room was made.</summary>
    private void Report(Entity part, string what)
    {
        for (var entity = part; entity != null; entity = entity.Parent)
        {
            if (plan.Map.Objects.FirstOrDefault(thing => thing.Class == entity.Name && thing.Position == entity.Transform.Position.Flat()) is { } thing)
            {
                Say(thing, what);
                return;
            }
        }
    }

    private static void Say(MapObject thing, string what) => Log.Error(thing.Fault($"{thing.Class}: {what}").Message);
}
