namespace Game.Data.Runs;

public static class StageWays
{
    private static readonly (DoorType Door, int X, int Y)[] steps =
        [(DoorType.East, 1, 0), (DoorType.South, 0, 1), (DoorType.West, -1, 0), (DoorType.North, 0, -1)];

    /// <summary>The doors of the current room through which the shortest ways lead to a wanted room; none when there is no way.</summary>
    /// <param name="stage">the stage</param>
    /// <param name="isWanted">gets the x and y of a room</param>
    /// <param name="most">the most doors that a way may have</param>
    public static DoorType FindDoors(in StageDataWrapper stage, Func<int, int, bool> isWanted, int most = int.MaxValue)
    {
        var here = (X: stage.GetPosX(), Y: stage.GetPosY());
        var ways = new Dictionary<(int X, int Y), (int Length, DoorType First)> { [here] = (0, 0) };
        var queue = new Queue<(int X, int Y)>([here]);
        var (found, shortest) = ((DoorType)0, most);
        while (queue.TryDequeue(out var cell))
        {
            var way = ways[cell];
            if (way.Length > shortest)
                break;
            if (way.Length > 0 && isWanted(cell.X, cell.Y))
                (found, shortest) = (found | way.First, way.Length);
            foreach (var (door, x, y) in steps)
            {
                var next = (X: cell.X + x, Y: cell.Y + y);
                if (stage.GetRoom(cell.X, cell.Y).HasDoor(door) && ways.TryAdd(next, (way.Length + 1, way.Length == 0 ? door : way.First)))
                    queue.Enqueue(next);
            }
        }
        return found;
    }
}
