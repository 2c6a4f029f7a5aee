namespace Game.Data.Runs;

/// <summary>
/// Where in the campaign a room is played. Maps are drawn once for many dungeons: what they leave open is chosen by it.
/// </summary>
/// <param name="Dungeon">its id; 0 for the first one in which the map is used</param>
/// <param name="Area">of the world map, from 1</param>
/// <param name="IsSecondWorld">the dungeons beyond the first five areas</param>
public readonly record struct RunPlace(int Dungeon, int Area = 1, bool IsSecondWorld = false)
{
    /// <summary>The areas after these lie on the breakfast table.</summary>
    public const int FirstWorldAreas = 5;

    public const int DungeonsInArea = 6;

    private const int Boss = 91;
    private const int Giant = 7777;
    private const int Courier = 610;
    private const int Host = 600;

    /// <summary>Side runs and the tower lie in no area.</summary>
    public bool IsInArea => Dungeon is > 0 and <= 2 * FirstWorldAreas * DungeonsInArea;

    /// <summary>The monster that a dungeon is named after and that is new there; 0 where the boss of the area lives.</summary>
    public int FindHost()
    {
        var place = (Dungeon - 1) % DungeonsInArea;
        return IsInArea && place < DungeonsInArea - 1 ? FindLocal(place + 1) : 0;
    }

    /// <summary>Who waits at the end of the last dungeon of an area; 0 in all others.</summary>
    public int FindBoss() => !IsInArea || FindHost() != 0 ? 0 : Area % FirstWorldAreas == 0 ? FindTwin(Giant) : FindLocal(Boss);

    /// <summary>The monsters of an area have numbers from 1, in the order in which they come.</summary>
    public int FindLocal(int number) => FindTwin((((Area - 1) % FirstWorldAreas) + 1) * 100 + number);

    /// <summary>That of the run in progress.</summary>
    public static RunPlace Current() => DataBase.HasLoaded
        ? Find(DataBase.Current.Tables, DataBase.Current.GetDungeon().GetStage().GetDungeon())
        : default;

    /// <summary>As far as the id alone tells.</summary>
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

    /// <summary>Of a monster of the first world, the one that takes its place here; one of the second stays itself.</summary>
    public int FindTwin(int monsterId) => !IsSecondWorld || monsterId is 0 or > 1000 and not Giant ? monsterId : monsterId + (monsterId == Giant ? 1 : 1000);

    /// <summary>
    /// A spawner names one monster for all dungeons, or one for each of an area; 0 is none. It can also leave its place to whom the dungeon is about.
    /// What carries the prize of a side run grows with its step.
    /// </summary>
    public int ChooseMonster(string ids)
    {
        var choices = ids.Split(',');
        var place = IsSecondWorld ? DungeonsInArea - 1 : (Math.Max(Dungeon, 1) - 1) % DungeonsInArea;
        var id = int.Parse(choices[Math.Min(place, choices.Length - 1)]);
        return FindTwin(id switch
        {
            Courier => id + Math.Max(1, Dungeon % 10),
            Host => FindHost() is not 0 and var host ? host : FindLocal(1),
            _ => id,
        });
    }

    /// <summary>Some groups of loot grow with the area, or with the step of a side run.</summary>
    public int ChooseDrop(int id) => id switch
    {
        20000 or 20200 => id + Area,
        20300 or 20350 => id + (Dungeon % 10),
        _ => id,
    };

    public int ChooseShop(int id) => id is >= 1 and <= 5 ? id + (100 * Area) : id;
}
