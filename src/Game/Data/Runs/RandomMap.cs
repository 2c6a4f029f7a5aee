namespace Game.Data.Runs;

/// <summary>A stage with a random layout: a road from the start to the goal, branches off it, and bonus rooms at its sides.</summary>
internal sealed class RandomMap(int dungeon, RowStage stage, RoomDifficult difficult)
{
    private const int Border = 1;   // cells along the edges that only bonus rooms may take

    private readonly IRandom random = Framework.GetInstance().GetRandom();
    private readonly MapData map = new(FindDungeon(dungeon).HasFog(), stage.GetGridWidth(), stage.GetGridHeight());

    public MapData Build()
    {
        var road = BuildRoad();
        // Side modes have no quiet start room: the player begins in the room after it.
        var begin = FindDungeon(dungeon).IsMainDungeon() ? road[0] : road[Math.Min(1, road.Count - 1)];
        (map.startX, map.startY) = (begin.posX, begin.posY);
        for (var left = random.Range(stage.TreeCountMin, stage.TreeCountMax); left > 0; left--)
            Attach(Border, cell => Fill(cell, RoomCategory.Road));
        VaryRoads();
        AttachBonus(RoomType.Shop, stage.ShopCountMin, stage.ShopCountMax);
        AttachBonus(RoomType.Chest, stage.ChestCountMin, stage.ChestCountMax);
        AttachBonus(RoomType.Health, stage.HealthCountMin, stage.HealthCountMax);
        return map;
    }

    // The rooms from the start to the goal. The goal may lie beside the road when the road has run into a corner.
    private List<RoomData> BuildRoad()
    {
        var start = map.GetRoom(random.Range(Border, map.maxX - Border - 1), random.Range(Border, map.maxY - Border - 1));
        List<RoomData> road = [Filled(start, RoomCategory.Start)];
        for (var left = random.Range(stage.RoadCountMin, stage.RoadCountMax); left > 0; left--)
        {
            if (!TryGoOn(RoomCategory.Road))
                break;
        }
        if (!TryGoOn(RoomCategory.Goal) && Attach(Border, cell => Fill(cell, RoomCategory.Goal)) is { } goal)
            road.Add(goal);
        return road;

        bool TryGoOn(RoomCategory category)
        {
            if (!MapDataWrapper.PickEmptyNeighbour(map, road[^1], Border, out var next))
                return false;
            MapDataWrapper.LinkRooms(road[^1], Filled(next, category));
            road.Add(next);
            return true;
        }
    }

    // Replaces rooms that come twice, as far as there are others: first within the stage, then within the run.
    private void VaryRoads()
    {
        HashSet<string> here = [], run = [.. DataBase.Current.GetDungeon().GetStage().GetSeenRooms()];
        foreach (var cell in map.GetRoomsOfCategory(RoomCategory.Road))
        {
            var name = MapDataWrapper.FindName(cell);
            if (run.Contains(name) && !Fill(cell, RoomCategory.Road, run) && here.Contains(name))
                Fill(cell, RoomCategory.Road, here);
            name = MapDataWrapper.FindName(cell);
            here.Add(name);
            run.Add(name);
        }
    }

    private void AttachBonus(RoomType type, int countMin, int countMax)
    {
        for (var left = random.Range(countMin, countMax); left > 0; left--)
            Attach(margin: 0, cell => MapDataWrapper.FillRoomOfType(dungeon, stage.Id, RoomCategory.Bonus, type, difficult, cell));
    }

    // Puts a room beside some room of the road; null when there is no place for it.
    private RoomData? Attach(int margin, Func<RoomData, bool> fill)
    {
        foreach (var road in MapDataWrapper.Shuffle(map.GetRoomsOfCategory(RoomCategory.Road)))
        {
            if (!MapDataWrapper.PickEmptyNeighbour(map, road, margin, out var cell) || !fill(cell))
                continue;
            MapDataWrapper.LinkRooms(road, cell);
            return cell;
        }
        return null;
    }

    private static RowDungeon FindDungeon(int id) => DataBase.Current.Tables.FindDungeon(id);

    private RoomData Filled(RoomData cell, RoomCategory category) =>
        Fill(cell, category) ? cell : throw new InvalidOperationException($"{category} room not found");

    private bool Fill(RoomData cell, RoomCategory category, IReadOnlySet<string>? excluded = null) =>
        MapDataWrapper.FillRoom(dungeon, stage.Id, category, difficult, cell, excluded);
}
