using System.Numerics;
using Game.Play;
using Game.Rooms.Doors;
using Game.Rooms.Goals;

namespace AutoPlayer;

/// <summary>Finds the way on when nobody is left to fight: through the rooms to the goal of the stage.</summary>
internal sealed class Wanderer(Runtime runtime, DungeonMode mode)
{
    private static readonly (DoorType Door, int X, int Y)[] doors =
        [(DoorType.East, 1, 0), (DoorType.South, 0, 1), (DoorType.West, -1, 0), (DoorType.North, 0, -1)];

    private readonly Ways ways = new(runtime);

    /// <summary>What it walks to, for messages.</summary>
    public string Target { get; private set; } = "";

    public Vector2 FindWay()
    {
        if (FindPlace() is not { } place)
        {
            Target = "nowhere";
            return Vector2.Zero;
        }
        return ways.StepTo(Flat(mode.Player!.Transform.Position), Flat(place));
    }

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private Vector3? FindPlace()
    {
        if (FindGoal() is { } goal)
            return goal;
        if (!Stage.HasMap())
            return Go("to the entrance", runtime.Scenes.Find<AEntranceNormal>()?.triggerSelect);
        if (FindDoor() is not { } wanted)
            return null;
        var door = runtime.Scenes.FindAll<ADoor>().FirstOrDefault(door => door.GetDoorType() == wanted && IsOfThisRoom(door));
        return Go($"{wanted}", door?.exitTrigger);
    }

    private Vector3? FindGoal()
    {
        foreach (var point in runtime.Scenes.FindAll<SceneObject>())
        {
            if (point is ANext next)
                return Go("to the next stage", next.trigger);
            if (point is AClear clear)
                return Go("to the goal", clear.trigger);
        }
        return null;
    }

    private Vector3? Go(string what, SceneObject? to)
    {
        Target = what;
        return to?.Transform.Position;
    }

    private bool IsOfThisRoom(ADoor door) => mode.GetRoomRoot() is { } room && door.Entity.Parent != null && IsBelow(door.Entity, room.Entity);

    private static bool IsBelow(Entity entity, Entity root)
    {
        for (var above = entity; above != null; above = above.Parent)
        {
            if (above == root)
                return true;
        }
        return false;
    }

    // The first door on the way to the nearest room that has not been played, the goal last of all.
    private static DoorType? FindDoor()
    {
        var stage = Stage;
        var start = (X: stage.GetPosX(), Y: stage.GetPosY());
        var first = new Dictionary<(int X, int Y), DoorType?> { [start] = null };
        var queue = new Queue<(int X, int Y)>([start]);
        DoorType? goal = null;
        while (queue.TryDequeue(out var cell))
        {
            var room = stage.GetRoom(cell.X, cell.Y);
            if (cell != start && room.GetRoomState() is RoomState.Ready or RoomState.Start)
            {
                if (room.GetRoomCategory() != RoomCategory.Goal)
                    return first[cell];
                goal ??= first[cell];
                continue;
            }
            foreach (var (door, x, y) in doors)
            {
                var next = (X: cell.X + x, Y: cell.Y + y);
                if (room.HasDoor(door) && first.TryAdd(next, first[cell] ?? door))
                    queue.Enqueue(next);
            }
        }
        return goal;
    }
}
