namespace Game.Play.Runs;

/// <summary>What a run through the top dungeon brings when nobody plays it.</summary>
public static class QuickRunLoot
{
    /// <summary>Gives it to the player, before he sees how, so that nobody loses anything who does not look on to the end.</summary>
    public static List<Drop> Give(PlayMode mode)
    {
        var data = DataBase.Current;
        var drops = data.Tables.FindQuickDungeon(data.GetRecord().GetRecord(RecordType.TopDungeon, 0)).GetDropIds()
            .Select(dropId => ItemDropQueries.RollDrops(data.Tables, dropId).FirstOrDefault())
            .Where(drop => drop.Id > 0)
            .ToList();
        return mode.Give(drops, "QuickDungeon");
    }
}
