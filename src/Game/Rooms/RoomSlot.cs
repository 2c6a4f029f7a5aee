namespace Game.Rooms;

/// <summary>The design scenes of one room of the stage. They stay loaded, so that the hero finds the room as he left it.</summary>
public sealed class RoomSlot(int x, int y)
{
    private readonly List<Scene> scenes = [];
    private readonly List<ARoomRoot> roomRoots = [];

    public int GetX() => x;

    public int GetY() => y;

    public IReadOnlyList<ARoomRoot> GetRoomRoots() => roomRoots;

    /// <summary>Loads the designs of the room at this place of the stage's map, unless they are loaded already.</summary>
    public Task LoadDesign() =>
        scenes.Count > 0 ? Task.CompletedTask : LoadDesign(DataBase.Current.GetDungeon().GetStage().GetRoomId(x, y));

    public async Task LoadDesign(int roomId)
    {
        var row = DataBase.Current.Tables.FindRoom(roomId);
        foreach (var key in new[] { row.Design1, row.Design2, row.Design3, row.Design4, row.Design5 })
        {
            if (key is null or "None")
                continue;
            var (scene, root) = await RoomLoader.LoadScene(row, key);
            scenes.Add(scene);
            roomRoots.Add(root);
            await root.SetUp(x, y);
        }
    }

    public async Task Unload()
    {
        foreach (var scene in scenes)
            await Framework.GetInstance().UnloadScene(scene);
    }
}
