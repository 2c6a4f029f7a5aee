namespace Game.Data.Runs;

/// <summary>The rooms of a stage, row by row.</summary>
public sealed class MapData
{
    public bool ableFog;
    public int maxX;
    public int maxY;
    public int startX;
    public int startY;
    public List<RoomData> roomDatas = [];

    public MapData()
    {
    }

    public MapData(bool ableFog, int maxX, int maxY)
    {
        (this.ableFog, this.maxX, this.maxY) = (ableFog, maxX, maxY);
        for (var y = 0; y < maxY; y++)
        {
            for (var x = 0; x < maxX; x++)
                roomDatas.Add(RoomData.Default(ableFog, x, y));
        }
    }

    /// <summary>The cell at a place; outside the map an empty one that is not part of it.</summary>
    public RoomData GetRoom(int x, int y) => IsInside(x, y, margin: 0) ? roomDatas[x + (y * maxX)] : RoomData.Default(ableFog, x, y);

    /// <summary>Finds the cell at a place; false when it holds a room or lies within the margin along the edges.</summary>
    public bool TryGetEmptyRoom(int x, int y, int margin, out RoomData room)
    {
        var isInside = IsInside(x, y, margin);
        room = isInside ? GetRoom(x, y) : RoomData.Default(ableFog, x, y);
        return isInside && room.roomType == RoomType.Empty;
    }

    public bool IsValid() => GetRoomsOfCategory(RoomCategory.Goal).Any();

    public IEnumerable<RoomData> GetRoomsOfCategory(RoomCategory category) => roomDatas.Where(room => room.roomCategory == category);

    private bool IsInside(int x, int y, int margin) => x >= margin && y >= margin && x < maxX - margin && y < maxY - margin;
}
