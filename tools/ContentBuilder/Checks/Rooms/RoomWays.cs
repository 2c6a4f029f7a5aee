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

/// <summary>
/// Checks that the hero and the monsters can walk wherever they have to. Uses the room as the game has built it, and the game's own path finding.
/// </summary>
internal sealed class RoomWays(PlayedGame game, ITableStore tables, RoomPlan plan, IReadOnlyList<Entity> room)
{
    private const float FarFromDoors = 4; // far enough for the hero to look around before the first attack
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

    /// <summary>Checks the ways of a spawner's monsters. Large ones need wider ways, and flying ones can cross some obstacles.</summary>
    private void CheckMonsters(MapObject spawner, List<Vector2> goals)
    {
        var ids = spawner.Properties.Text("monsterId", "0");
        foreach (var id in NumberList.Read(plan.Map.Properties, "dungeons").DefaultIfEmpty(0).Select(dungeon => RunPlace.Of(dungeon).ChooseMonster(ids)).Distinct())
        {
            var row = tables.FindMonsterNew(id);
            if (row.MoveSpeed == 0 || game.Build(row.Path).Built?.Get<NavigationAgent>() is not { } agent)
                continue;
            var ground = area.GroundFor(agent.Obstacles ?? game.Runtime.Navigation.Obstacles, agent.Radius);
            var near = agent.Radius + agent.Offset.Length();   // the agent may overlap a wall with the part of its body above its feet
            var from = ground.FindNearest(spawner.Position + agent.Offset, near);
            if (from < 0 || goals.Any(goal => ground.FindNearest(goal + agent.Offset, near, from) < 0))
                Say(spawner, $"monster {id} is too large for the ways out");
        }
    }

    /// <summary>Whether a fixed object blocks a door. The game itself keeps movable objects away from doors.</summary>
    private bool IsBarred(ADoor door)
    {
        var doorway = door.Entity.FindChild("Doorway")!.Get<Collider>()!.WorldShape;
        return game.Runtime.Physics.Near(doorway.Low, doorway.High, game.Runtime.Navigation.Obstacles)
            .Exists(thing => thing.IsObstacle && thing.Entity.GetInParents<ADoor>() == null && thing.WorldShape.Gap(Vector2.Zero, doorway, out _) < -Touching);
    }

    /// <summary>Whether a trigger reacts to the hero. Doors have a rule of their own, and props that only wobble don't matter.</summary>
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

    /// <summary>Reports a fault with the map object from which a part of the room was made.</summary>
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
