namespace Game.Data.Runs;

/// <summary>A bonus for players with certain VIP products: once in so many hours, a run of the campaign gives several times the usual rewards.</summary>
public static class RunBonus
{
    private const int RunsBefore = 2;

    private static DataBase Data => DataBase.Current;

    private static int Entries => Data.GetRecord().GetRecord(RecordType.EnterDungeon, 0);

    private static ScheduleInfoDataWrapper Next => Data.GetSchedule().GetSchedule(ScheduleDataId.DungeonX2);

    /// <summary>Whether the next run would have the bonus if it went to this dungeon.</summary>
    public static bool IsReady(in RowDungeon dungeon) => IsDue(dungeon, Entries + 1);

    /// <summary>The factor for the rewards of the run that has just begun; uses up the bonus.</summary>
    internal static int Take(in RowDungeon dungeon)
    {
        if (!IsDue(dungeon, Entries))
            return 1;
        Next.SetAt(Data.Now.AddHours(Configs.Current.DungeonBonusHour));
        return Configs.Current.DungeonRewardMulti;
    }

    private static bool IsDue(in RowDungeon dungeon, int entries) =>
        DataBase.HasLoaded && dungeon.IsMainDungeon() && Data.GetStore().GetStoreVIP().HasDungeon2X() && entries > RunsBefore && Next.GetAt() < Data.Now;
}
