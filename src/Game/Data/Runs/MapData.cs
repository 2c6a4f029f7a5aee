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
}
