/*
 * Lets the game read and change a stage through a thin handle: copies of the struct share one
 * StageData, so a change made through one shows in the others. A ready room stands in for the map
 * while there is none. BuildStage and BuildTrialStage both go through SetUpMap, which stores the
 * map and the start position; after that the four moves shift the position, and the room's shop,
 * chest, NPC and spawner wrappers are made for it. Many getters fall back to a default without
 * data, but whatever changes the stage needs data.
 */
namespace Game.Data.Runs;

/// <summary>Reads and changes the stage that a run is in, and the hero's place in it.</summary>
public readonly struct StageDataWrapper(StageData? data)
{
    private readonly StageData? _data = data;

    public int GetStage() => _data?.stage ?? 0;

    public int GetDungeon() => _data?.dungeon ?? 0;

    /// <summary>False while the player is still in the ready room.</summary>
    public bool HasMap() => GetRoomCount() > 0;

    /// <summary>
    /// Also 0 for a map without rooms, which HasMap then treats like no map at all.
    /// </summary>
    public int GetRoomCount() => _data?.mapData?.roomDatas.Count ?? 0;

    /// <summary>Lays out the stage in the mode chosen in the ready room, and sometimes begins a timed quest.</summary>
    public void BuildStage(bool isHard)
    {
        SetUpMap(isHard, isHard ? RoomDifficult.Hard : RoomDifficult.Normal);
        DataBase.Current.GetDungeon().GetDynamicQuest().TryStart(DynamicQuestType.Stage, _data!.stage);
    }

    /// <summary>Lays out the stage for a trial of the tower.</summary>
    public void BuildTrialStage(RoomDifficult difficult) => SetUpMap(isHard: false, difficult);

    public MapData? CreateMap(int dungeon, int stage, RoomDifficult difficult) => MapDataWrapper.CreateMap(dungeon, stage, difficult);

    /// <summary>Prepares the room in which the player chooses between normal and hard.</summary>
    public void SetUpReadyRoom(int hardItemId, int hardAmount)
    {
        // Without a map GetCurrentRoom returns the ready room. The position keeps its old values
        // until SetUpMap sets it.
        _data!.mapData = null;
        _data.readyRoom = MapDataWrapper.CreateReadyRoom(_data.dungeon, _data.stage);
        _data.hardReward = new RewardData { ItemId = hardItemId, Amount = hardAmount };
    }

    public void SetUpTrialReadyRoom()
    {
        _data!.mapData = null;
        _data.readyRoom = MapDataWrapper.CreateReadyRoom(_data.dungeon, 0);
        // GetHardReward then reports item 0 and amount 0.
        _data.hardReward = null;
    }

    public int GetReadyRoomId() => _data?.readyRoom?.roomId ?? 0;

    public IReadOnlySet<string> GetSeenRooms() => _data?.SeenRooms ?? new HashSet<string>();

    public RoomDataWrapper GetCurrentRoom() => HasMap() ? GetRoom(GetPosX(), GetPosY()) : new RoomDataWrapper(_data?.readyRoom);

    public RoomDataWrapper GetRoom(int x, int y) => new(_data?.mapData?.GetRoom(x, y));

    public int GetRoomId(int x, int y) => GetRoom(x, y).GetRoomId();

    public int GetPosX() => _data?.posX ?? 0;

    public int GetPosY() => _data?.posY ?? 0;

    public void MoveRight() => Move(1, 0, DoorType.West, "Can not move Right");

    public void MoveLeft() => Move(-1, 0, DoorType.East, "Can not move Left");

    /// <summary>
    /// Y grows downwards, and the door is the one on the side he comes from: down from (2, 1) leads
    /// to (2, 2), entered by the north door.
    /// </summary>
    public void MoveDown() => Move(0, 1, DoorType.North, "Can not move Down");

    public void MoveUp() => Move(0, -1, DoorType.South, "Can not move Up");

    public DoorType GetEnterDoor() => _data?.enterDoor ?? DoorType.Close;

    public bool IsFirstAfterEnter() => _data is { IsFirstAfterEnter: true };

    public bool IsHard() => _data?.isHard ?? false;

    public RewardDataWrapper GetHardReward() => new(_data?.hardReward);

    // The wrappers below belong to the room in which the hero is.
    public ShopDataWrapper GetShop() => new(_data!.shop, _data.posX, _data.posY);

    public ChestDataWrapper GetChest() => new(_data!.chest, _data.posX, _data.posY);

    public NpcDataWrapper GetNpc() => new(_data!.npcs.GetOrAdd(_data.posX, _data.posY));

    public ItemSpawnerDataWrapper GetItemSpawner() => new(_data?.itemSpawner, GetPosX(), GetPosY());

    private void SetUpMap(bool isHard, RoomDifficult difficult)
    {
        // Created before anything is assigned, so a missing stage throws and leaves the current
        // one as it was.
        var map = CreateMap(_data!.dungeon, _data.stage, difficult)
            ?? throw new InvalidOperationException($"There is no stage {_data.stage} in dungeon {_data.dungeon}");
        (_data.isHard, _data.mapData, _data.posX, _data.posY) = (isHard, map, map.startX, map.startY);
        // Offers are found by room position, so old ones would turn up again in the new map's
        // rooms at the same coordinates.
        _data.shop = ShopData.Default();
        _data.chest = ChestData.Default();
        _data.npcs = NpcListData.Default();
        _data.itemSpawner = ItemSpawnerData.Default();
    }

    private void Move(int right, int down, DoorType enterDoor, string refusal)
    {
        // The upper limits are exclusive: with maxX 5 the last column is 4. A refused move throws
        // before the position or the door changes.
        var (x, y) = (_data!.posX + right, _data.posY + down);
        if (_data.mapData is not { } map || x < 0 || x >= map.maxX || y < 0 || y >= map.maxY)
            throw new InvalidOperationException(refusal);
        (_data.posX, _data.posY, _data.enterDoor, _data.IsFirstAfterEnter) = (x, y, enterDoor, false);
    }
}

public readonly struct RewardDataWrapper(RewardData? data)
{
    private readonly RewardData? _data = data;

    public int GetItemId() => _data?.ItemId ?? 0;

    public int GetAmount() => _data?.Amount ?? 0;
}
