namespace Game.Play.Runs;

/// <summary>The loot of a quick run, which repeats the highest dungeon without playing it.</summary>
public static class QuickRunLoot
{
    /// <summary>Gives the loot before the run is shown, so that nothing is lost if the player does not watch to the end.</summary>
    public static List<Drop> Give(PlayMode mode)
    {
        var data = DataBase.Current;
        var drops = data.Tables.FindQuickDungeon(data.GetRecord().GetRecord(RecordType.TopDungeon, 0)).GetDropIds()
            .Select(dropId => ItemDropQueries.RollDrops(data.Tables, dropId).FirstOrDefault())
            .Where(drop => drop.Id > 0)
            .AddUp();
        return mode.Give(drops, "QuickDungeon");
    }
}
