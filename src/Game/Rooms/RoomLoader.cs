using System.Numerics;
using Game.Rooms.Doors;

namespace Game.Rooms;

/// <summary>
/// Loads the rooms of a stage. Only the current room has its shell (floor and walls); the designs (everything else) of all visited rooms stay loaded. The
/// loader also tells the parts of a room about its events, each at most once and always in the same order.
/// </summary>
public sealed class RoomLoader
{
    private readonly List<RoomSlot> rooms = [];
    private readonly List<ADoor> doors = [];
    private Scene? roomScene;
    private ARoomRoot? roomRoot;
    private RoomSlot? currentRoom;
    private bool isFighting;

    /// <summary>How far the hero has come in the current room.</summary>
    public RoomProgress Progress { get; private set; }

    private static StageDataWrapper Stage => DataBase.Current.GetDungeon().GetStage();

    /// <summary>Loads the first room of a stage, for which no map exists yet.</summary>
    public async Task LoadReadyRoom()
    {
        await UnloadShell();
        var roomId = Stage.GetReadyRoomId();
        await LoadShell(FindRow(roomId), 0, 0);
        var slot = new RoomSlot(0, 0);
        rooms.Add(slot);   // added at once, so that it is unloaded even if loading its design fails
        await slot.LoadDesign(roomId);
        Enter(slot);
    }

    public async Task LoadRoom(int x, int y)
    {
        await UnloadShell();
        await LoadShell(FindRow(Stage.GetRoomId(x, y)), x, y);
        roomRoot!.Entity.GetAllInChildren(doors);
        var slot = rooms.Find(room => room.GetX() == x && room.GetY() == y);
        if (slot == null)
            rooms.Add(slot = new RoomSlot(x, y));
        await slot.LoadDesign();
        Enter(slot);
    }

    public async Task Unload()
    {
        await UnloadShell();
        foreach (var room in rooms)
            await room.Unload();
        rooms.Clear();
        (currentRoom, Progress) = (null, RoomProgress.Loaded);
    }

    public void StartRoom()
    {
        isFighting |= Progress < RoomProgress.Started;
        Advance(RoomProgress.Started, static root => root.StartRoom());
    }

    public void ClearRoom()
    {
        isFighting = false;
        Advance(RoomProgress.Cleared, static root => root.ClearRoom());
    }

    /// <summary>Ends the fight of a room whose doors were opened during the fight. Returns false if there is no such fight.</summary>
    public bool EndRoom()
    {
        if (!isFighting || Progress != RoomProgress.Finished)
            return false;
        isFighting = false;
        Tell(static root => root.EndRoom());
        return true;
    }

    public void FinishRoom()
    {
        if (Progress < RoomProgress.Started)
            ClearRoom();   // the room was over before the hero came in; parts that appear when it is cleared must appear now
        Advance(RoomProgress.Finished, static root => root.FinishRoom());
    }

    /// <summary>The roots of the scenes of the current room.</summary>
    public IEnumerable<ARoomRoot> Roots => GetRoomRoot() is { } root ? [root, .. currentRoom?.GetRoomRoots() ?? []] : [];

    /// <summary>Whether an object is in the current room, not in one that the hero has left. Outside of a stage this is always true.</summary>
    public bool IsHere(Entity thing)
    {
        if (currentRoom == null)
            return true;
        if (GetRoomRoot() is not { } root)
            return false;
        var isHere = root.Entity.Scene == thing.Scene;
        for (var i = 0; i < currentRoom.GetRoomRoots().Count; i++)
            isHere |= currentRoom.GetRoomRoots()[i].Entity.Scene == thing.Scene;
        return isHere;
    }

    public bool HasSeen(int x, int y) => rooms.Exists(room => room.GetX() == x && room.GetY() == y);

    public ARoomRoot? GetRoomRoot() => roomRoot.Exists() ? roomRoot : null;

    /// <summary>
    /// The place inside the door through which the hero comes. A continued run whose room is over begins at the start position of
    /// that room.
    /// </summary>
    public Vector3 GetSpawnPosition()
    {
        var isOver = Stage.GetCurrentRoom().GetRoomState() is RoomState.Clear or RoomState.Finish;
        if (!Stage.IsFirstAfterEnter() || !isOver)
        {
            foreach (var door in doors)
            {
                if (door.Exists() && door.GetDoorType() == Stage.GetEnterDoor())
                    return door.GetEnterPosition();
            }
        }
        return GetRoomRoot()?.GetStartPosition() ?? Vector3.Zero;
    }

    /// <summary>Loads one scene of a room. Its only root must have an <see cref="ARoomRoot"/>.</summary>
    internal static async Task<(Scene Scene, ARoomRoot Root)> LoadScene(RowRoom row, string key)
    {
        var scene = await Framework.GetInstance().LoadScene(key);
        if (scene is not { Roots.Count: 1 })
            throw Refuse($"Room {row.Room} has more than one root game object");
        return (scene, scene.Roots[0].Get<ARoomRoot>() ?? throw Refuse($"Room {row.Room} has no root game object"));
    }

    // Ends the run, since it would lead into the broken room again at every start of the game. Returns the error to throw.
    private static InvalidOperationException Refuse(string reason)
    {
        DataBase.Current.BreakOffRun();
        return new InvalidOperationException(reason);
    }

    private static RowRoom FindRow(int roomId)
    {
        var row = DataBase.Current.Tables.FindRoom(roomId);
        return row.IsValid() ? row : throw Refuse($"Room !row.IsValid() Id: {roomId}");
    }

    private async Task LoadShell(RowRoom row, int x, int y)
    {
        doors.Clear();
        (roomScene, roomRoot) = await LoadScene(row, row.Room);
        await roomRoot.SetUp(x, y);
    }

    private async Task UnloadShell()
    {
        if (roomScene is { IsLoaded: true } scene)
            await Framework.GetInstance().UnloadScene(scene);
        roomScene = null;
        doors.Clear();
    }

    private void Enter(RoomSlot slot) => (currentRoom, Progress, isFighting) = (slot, RoomProgress.Loaded, false);

    private void Advance(RoomProgress step, Action<ARoomRoot> tell)
    {
        if (Progress >= step)
            return;
        Tell(tell);
        Progress = step;
    }

    private void Tell(Action<ARoomRoot> tell)
    {
        if (GetRoomRoot() is { } root)
            tell(root);
        foreach (var design in currentRoom?.GetRoomRoots() ?? [])
            tell(design);
    }
}
