namespace Game.Tests.Data;

public sealed class StageMapTests : NewPlayerTests
{
    [Test]
    public void Every_stage_of_the_game_leads_from_its_start_to_its_goal()
    {
        Save.Reward();   // ends the tutorial
        foreach (var dungeon in Save.Tables.GetRows<RowDungeon>())
        {
            for (var stage = dungeon.StartStage; stage <= dungeon.EndStage; stage++)
            {
                var row = Save.Tables.FindStage(stage);
                for (var round = TestRun.IsLong ? 100 : 2; round > 0; round--)
                {
                    var map = MapDataWrapper.CreateMap(dungeon.Id, stage, DifficultOf(dungeon, round))!;
                    Check(dungeon, map);
                    Assert.That(map.roomDatas.Count(room => room.roomType == RoomType.Shop), Is.AtLeast(row.ShopCountMin), $"stage {stage}");
                    Assert.That(map.roomDatas.Count(room => room.roomType == RoomType.Chest), Is.AtLeast(row.ChestCountMin), $"stage {stage}");
                }
            }
        }
    }

    [Test]
    public void A_room_comes_again_in_the_next_stage_only_when_there_is_no_new_one_left()
    {
        Save.Reward();
        foreach (var dungeon in Save.Tables.GetRows<RowDungeon>().Where(dungeon => dungeon.IsMainDungeon() && dungeon.StartStage < dungeon.EndStage))
        {
            Save.StartDungeonRun(dungeon.Id, dungeon.StartStage);
            var before = BuildStage();
            Save.GetDungeon().NextStage();
            var now = BuildStage();
            var all = Save.Tables.FindRows<RowRoom>(row => row.Dungeon == dungeon.Id && row.Stage == dungeon.StartStage + 1 && row.Category == RoomCategory.Road && !row.Tutorial && !row.Fixed);
            if (now.Intersect(before).Any())
                Assert.That(all.Select(row => row.Room).Except(before).Except(now), Is.Empty, $"dungeon {dungeon.Id}");
        }

        List<string> BuildStage()
        {
            Save.GetDungeon().GetStage().BuildStage(isHard: false);
            return [.. Save.GetDungeon().FindStored()!.stage.mapData!.GetRoomsOfCategory(RoomCategory.Road).Select(MapDataWrapper.FindName)];
        }
    }

    [Test]
    public void A_stage_without_room_for_a_goal_becomes_a_straight_line()
    {
        Save.Reward();
        var store = (TableStore)Save.Tables;
        store.Append<RowStage>([new() { Id = 99001, SizeX = 1, SizeY = 1 }]);
        foreach (var (category, type) in ((RoomCategory, RoomType)[])
            [(RoomCategory.Start, RoomType.Start), (RoomCategory.Road, RoomType.Monster), (RoomCategory.Goal, RoomType.Goal)])
        {
            store.Append<RowRoom>([new() { Id = 99001, Dungeon = 1, Stage = 99001, Category = category, RoomType = type, Chance = 1 }]);
        }
        var map = MapDataWrapper.CreateMap(1, 99001, RoomDifficult.Normal)!;
        Assert.That(map.roomDatas.Select(room => room.roomCategory), Is.EqualTo(new[] { RoomCategory.Start, RoomCategory.Road, RoomCategory.Goal }));
        Check(store.FindDungeon(1), map);
        Assert.That(MapDataWrapper.CreateMap(1, 99002, RoomDifficult.Normal), Is.Null, "there is no such stage");
    }

    [Test]
    public void Hand_made_rooms_are_linked_as_the_stage_says()
    {
        var rooms = Save.Tables.GetRows<RowRoom>().ToLookup(row => row.Category, row => row.Id);
        var stage = new FixedStages.Stage
        {
            sizeX = 2,
            sizeY = 2,
            rooms = [new() { roomId = rooms[RoomCategory.Start].First(), y = 1 }, new() { roomId = rooms[RoomCategory.Goal].First() }],
            links = [new() { fromY = 1 }],
        };
        var map = MapDataWrapper.BuildFixedMap(stage);
        Assert.That((map.startX, map.startY, map.GetRoom(0, 1).doorType, map.GetRoom(0, 0).doorType), Is.EqualTo((0, 1, DoorType.North, DoorType.South)));
        Assert.That(() => MapDataWrapper.LinkRooms(map.GetRoom(0, 0), map.GetRoom(1, 0)), Throws.InvalidOperationException.With.Message.EqualTo("Can't link Empty Room"));
        stage.rooms[0].roomId = 1;
        Assert.That(() => MapDataWrapper.BuildFixedMap(stage), Throws.InvalidOperationException.With.Message.EqualTo("Room doesn't exist 1"));
    }

    private static RoomDifficult DifficultOf(RowDungeon dungeon, int round) =>
        dungeon.IsRoguelike() ? RoomDifficult.STR + (round % 5) : RoomDifficult.Normal + (round % 2);

    /// <summary>Checks that each door leads to a room and back, and that the goal can be reached.</summary>
    private static void Check(RowDungeon dungeon, MapData map)
    {
        var start = map.GetRoom(map.startX, map.startY);
        HashSet<RoomData> reached = [start];
        Queue<RoomData> open = new(reached);
        while (open.TryDequeue(out var room))
        {
            Assert.That(room.roomType, Is.Not.EqualTo(RoomType.Empty), $"dungeon {dungeon.Id}");
            foreach (var (door, back, x, y) in ((DoorType, DoorType, int, int)[])
                [(DoorType.East, DoorType.West, 1, 0), (DoorType.West, DoorType.East, -1, 0), (DoorType.South, DoorType.North, 0, 1), (DoorType.North, DoorType.South, 0, -1)])
            {
                if (!new RoomDataWrapper(room).HasDoor(door))
                    continue;
                var next = map.GetRoom(room.posX + x, room.posY + y);
                Assert.That(new RoomDataWrapper(next).HasDoor(back), $"dungeon {dungeon.Id}: a door that leads nowhere");
                if (reached.Add(next))
                    open.Enqueue(next);
            }
        }
        Assert.That(reached, Is.EquivalentTo(map.roomDatas.Where(room => room.roomType != RoomType.Empty)), $"dungeon {dungeon.Id}");
        Assert.That(reached.Count(room => room.roomCategory == RoomCategory.Goal), Is.EqualTo(1));
        Assert.That(start.roomCategory == RoomCategory.Start, Is.EqualTo(dungeon.IsMainDungeon()), $"dungeon {dungeon.Id} begins in its first road room unless it is a main one");
        Assert.That(start.fog, Is.EqualTo(dungeon.HasFog()));
        if (dungeon.IsMainDungeon())
            Assert.That(map.GetRoomsOfCategory(RoomCategory.Road).Select(room => room.roomId), Is.Unique, $"dungeon {dungeon.Id}: nobody wants to clear the same room twice");
    }
}
