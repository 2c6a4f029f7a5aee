using System.Globalization;
using Game.Play;

namespace Game.UI.Lobby.Entry;

/// <summary>The last step before a run, whatever it has cost: counts it, reports it and starts it.</summary>
internal static class DungeonEntrance
{
    public static void Enter(UIObject view, int dungeonId)
    {
        var (data, settings) = (DataBase.Current, Runtime.Current.Settings);
        var (row, record) = (DungeonQueries.FindDungeon(data.Tables, dungeonId), data.GetRecord());
        settings.SetInt(StoredNotes.Landing, 1);
        if (row.IsSubDungeon())
            settings.SetInt(StoredNotes.WayBack, record.GetRecord(RecordType.CurrentDungeon, 0));   // where the hero comes back to
        record.SetRecord(RecordType.CurrentDungeon, dungeonId);
        Count(view, row);
        view.GetPlayMode()?.StartDungeonRun(row.Id, row.StartStage);
        view.GetGameFramework()?.EnterDungeon();
    }

    /// <summary>Counts and reports a run, played or not.</summary>
    public static void Count(UIObject view, in RowDungeon row)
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
            view.GetTracking()?.LogProgressionStart(new ContentsParam(row.IsSubDungeon() ? "SubDungeon" : "Dungeon", id));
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
