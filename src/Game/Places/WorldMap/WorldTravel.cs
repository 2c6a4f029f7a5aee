namespace Game.Places.WorldMap;

public static class WorldTravel
{
    public static bool IsInFirstWorld => DataBase.Current.GetRecord().GetRecord(RecordType.CurrentWorld, 1) == (int)WorldType.World1;

    /// <summary>Whether the second world has opened but the player has never been there.</summary>
    public static bool IsSecondWorldNew =>
        IsInFirstWorld && !DataBase.Current.GetTutorial().IsCompleted(Lesson.SecondWorld) && DataBase.Current.GetRecord().HasAllStars();

    /// <summary>The dungeon at which the hero arrives behind a portal; 0 if the portal is closed.</summary>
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

    /// <summary>The first dungeon of a world, for a hero without a place on the map.</summary>
    public static int FindStart(WorldType world) => world == WorldType.World2
        ? DataBase.Current.Tables.GetRows<RowDungeonArea>().FirstOrDefault().FirstDungeon
        : 1;
}
