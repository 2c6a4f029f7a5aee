namespace Game.Data.Runs;

/// <summary>The stage that a run is in, with what happened in its rooms.</summary>
public sealed class StageData
{
    public int dungeon;
    public int stage;
    public int posX;
    public int posY;
    public DoorType enterDoor = DoorType.Close;
    public RoomData? readyRoom;   // the room in which the player chooses how to play the stage; used while there is no map
    public MapData? mapData;
    public ShopData shop = new();
    public ChestData chest = new();
    public NpcListData npcs = new();
    public ItemSpawnerData itemSpawner = new();
    public bool isHard;
    public RewardData? hardReward;
    public bool IsFirstAfterEnter = true;   // true until the player first changes rooms

    /// <summary>The room maps used on the roads of earlier stages. Not saved: after a restart the player may meet one of them again.</summary>
    public IReadOnlySet<string> SeenRooms { get; set; } = new HashSet<string>();

    public static StageData Default(int dungeonId, int stageId) => new() { dungeon = dungeonId, stage = stageId };
}

public sealed class RewardData
{
    public int ItemId;
    public int Amount;
}
