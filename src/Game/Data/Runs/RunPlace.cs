namespace Game.Data.Runs;

/// <summary>
/// Where in the campaign a room is played. Many dungeons share a map: what the map leaves open, such as its monsters, follows from the place.
/// </summary>
/// <param name="Dungeon">the id of the dungeon; 0 for the first one that uses the map</param>
/// <param name="Area">the area of the world map, from 1</param>
/// <param name="IsSecondWorld">whether the dungeon lies beyond the first five areas</param>
public readonly record struct RunPlace(int Dungeon, int Area = 1, bool IsSecondWorld = false)
{
    /// <summary>Areas with higher numbers belong to the second world, which is a breakfast table.</summary>
    public const int FirstWorldAreas = 5;

    public const int DungeonsInArea = 6;

    private const int Boss = 91;
    private const int Giant = 7777;
    private const int Courier = 610;
    private const int Host = 600;

    // The first six monsters of an area of the second world arrive one a dungeon. Until then somebody as strong, whom the player has met, comes in their place.
    private static readonly Dictionary<int, int> forerunners = new[]
    {
        (102, 107), (103, 102), (104, 101), (105, 110),
        (202, 102), (203, 104), (204, 103), (205, 107),
        (302, 202), (303, 203), (304, 204), (305, 205), (306, 206),
        (402, 301), (403, 201), (404, 105), (405, 305), (406, 306),
        (502, 402), (503, 302), (504, 304), (505, 404), (506, 406),
    }.ToDictionary();

    /// <summary>False for side runs and the tower, which lie in no area.</summary>
    public bool IsInArea => Dungeon is > 0 and <= 2 * FirstWorldAreas * DungeonsInArea;

    /// <summary>The monster that the dungeon is named after; 0 in a dungeon with the boss of the area.</summary>
    public int FindHost()
    {
        var place = (Dungeon - 1) % DungeonsInArea;
        return IsInArea && place < DungeonsInArea - 1 ? FindLocal(place + 1) : 0;
    }

    /// <summary>The boss at the end of the last dungeon of an area; 0 in all others.</summary>
    public int FindBoss() => !IsInArea || FindHost() != 0 ? 0 : Area % FirstWorldAreas == 0 ? FindTwin(Giant) : FindLocal(Boss);

    /// <summary>The id of a monster of this area by its number, which counts from 1 in the order in which they appear.</summary>
    public int FindLocal(int number) => FindTwin((((Area - 1) % FirstWorldAreas) + 1) * 100 + number);

    public static RunPlace Current() => DataBase.HasLoaded
        ? Find(DataBase.Current.Tables, DataBase.Current.GetDungeon().GetStage().GetDungeon())
        : default;

    /// <summary>The place of a dungeon, as far as its id alone tells it.</summary>
    public static RunPlace Of(int dungeon)
    {
        var place = new RunPlace(dungeon);
        if (!place.IsInArea)
            return place;
        var area = ((dungeon - 1) / DungeonsInArea) + 1;
        return place with { Area = area, IsSecondWorld = area > FirstWorldAreas };
    }

    public static RunPlace Find(ITableStore tables, int dungeonId)
    {
        var row = tables.FindDungeon(dungeonId);
        return row.IsValid() ? new RunPlace(dungeonId, row.Area, row.WorldType > WorldType.World1) : new RunPlace(dungeonId);
    }

    /// <summary>The monster that appears at this place instead of one of the first world. Monsters of the second world are not replaced.</summary>
    public int FindTwin(int monsterId) => !IsSecondWorld || monsterId is 0 or > 1000 and not Giant ? monsterId : monsterId + (monsterId == Giant ? 1 : 1000);

    /// <summary>
    /// Picks the monster of a spawner. Its text names a monster for all dungeons, or one for each dungeon of an area. Instead of a monster it can name 0 for
    /// none, or the one that the dungeon is named after. Monsters that carry the prize of a side run get stronger with its step.
    /// </summary>
    public int ChooseMonster(string ids)
    {
        var choices = ids.Split(',');
        var place = IsSecondWorld ? DungeonsInArea - 1 : (Math.Max(Dungeon, 1) - 1) % DungeonsInArea;
        var id = int.Parse(choices[Math.Min(place, choices.Length - 1)]);
        while (IsSecondWorld && Dungeon < FindArrival(id) && forerunners.TryGetValue(id, out var earlier))
            id = earlier;
        return FindTwin(id switch
        {
            Courier => id + Math.Max(1, Dungeon % 10),
            Host => FindHost() is not 0 and var host ? host : FindLocal(1),
            _ => id,
        });
    }

    // The dungeon of the second world in which a monster appears for the first time: the second of its area is that of 202.
    private static int FindArrival(int id) => (DungeonsInArea * (FirstWorldAreas + (id / 100) - 1)) + (id % 100);

    /// <summary>The id of the loot to use at this place. Some loot gets better with the area, or with the step of a side run.</summary>
    public int ChooseDrop(int id) => id switch
    {
        20000 or 20200 => id + Area,
        20300 or 20350 => id + (Dungeon % 10),
        _ => id,
    };

    public int ChooseShop(int id) => id is >= 1 and <= 5 ? id + (100 * Area) : id;
}
