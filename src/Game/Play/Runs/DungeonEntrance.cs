using System.Globalization;

namespace Game.Play.Runs;

/// <summary>Starts a run that has been paid: counts it, reports it and enters the dungeon.</summary>
internal sealed class DungeonEntrance(LobbyMode mode)
{
    public void Enter(int dungeonId)
    {
        var (data, settings) = (DataBase.Current, Runtime.Current.Settings);
        var (row, record) = (data.Tables.FindDungeon(dungeonId), data.GetRecord());
        settings.SetInt(StoredNotes.Landing, 1);
        if (row.IsSubDungeon())
            settings.SetInt(StoredNotes.WayBack, record.GetRecord(RecordType.CurrentDungeon, 0));   // the dungeon on the map to which the hero returns after a side run
        record.SetRecord(RecordType.CurrentDungeon, dungeonId);
        Count(row);
        mode.StartDungeonRun(row.Id, row.StartStage);
        mode.GetGameFramework()?.EnterDungeon();
    }

    /// <summary>Gives the player the loot of a side dungeon without a run through it.</summary>
    public List<Drop> Sweep(in RowDungeon dungeon)
    {
        var tables = DataBase.Current.Tables;
        var drops = tables.FindQuickDungeon(dungeon.Id).GetDropIds()
            .SelectMany(dropId => ItemDropQueries.RollDrops(tables, dropId))
            .AddUp();
        mode.Give(drops, "QuickSubDungeon");
        Count(dungeon);
        return drops;
    }

    // Counts the entry of a dungeon, even if the run is not played.
    private void Count(in RowDungeon row)
    {
        var record = DataBase.Current.GetRecord();
        if (row.IsMainDungeon())
            record.AddRecord(RecordType.EnterDungeon, 1);
        if (row.IsSubDungeon())
            record.AddRecord(RecordType.EnterSubDungeon, 1);
        if (FindSideRecord(row) is { } kind)
            record.AddRecord(kind, 1);
        if (row.IsMainDungeon() || row.IsSubDungeon())
        {
            var id = row.Id.ToString(CultureInfo.InvariantCulture);
            mode.GetTracking()?.LogProgressionStart(new ContentsParam(row.IsSubDungeon() ? "SubDungeon" : "Dungeon", id));
        }
    }

    private static RecordType? FindSideRecord(in RowDungeon row) => !row.IsSubDungeon() ? null : row.DungeonSubType switch
    {
        DungeonSubType.Helicopter => RecordType.EnterSubDungeonHelicopter,
        DungeonSubType.BigPig => RecordType.EnterSubDungeonBigPig,
        DungeonSubType.Treasure => RecordType.EnterSubDungeonTreasure,
        _ => null,
    };
}
