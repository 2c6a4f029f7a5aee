namespace Game.Places.WorldMap;

/// <summary>Where the hero comes out in a world.</summary>
public static class WorldTravel
{
    public static bool IsInFirstWorld => DataBase.Current.GetRecord().GetRecord(RecordType.CurrentWorld, 1) == (int)WorldType.World1;

    /// <summary>Whether the second world lies open before a player who has never been there.</summary>
    public static bool IsSecondWorldNew =>
        IsInFirstWorld && !DataBase.Current.GetTutorial().IsCompleted(Lesson.SecondWorld) && DataBase.Current.GetRecord().HasAllStars();

    /// <summary>The dungeon behind a portal; 0 when there is none to be reached.</summary>
    public static int FindDestination(WorldType world)
    {
        var data = DataBase.Current;
        if (world != WorldType.World1)
            return data.Tables.FindDungeonArea(data.GetWorldMap().GetArea().GetOpenArea()).FirstDungeon;
        var top = data.GetRecord().GetRecord(RecordType.TopDungeon, 0);
        return data.Tables.GetRows<RowDungeon>()
            .Where(row => !row.Lock && row.IsMainDungeon() && row.WorldType == world && row.Id <= top)
            .OrderBy(row => row.Id).LastOrDefault().Id;
    }

    /// <summary>For a hero who is nowhere on the map.</summary>
    public static int FindStart(WorldType world) => world == WorldType.World2
        ? DataBase.Current.Tables.GetRows<RowDungeonArea>().FirstOrDefault().FirstDungeon
        : 1;
}
