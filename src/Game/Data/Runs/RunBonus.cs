namespace Game.Data.Runs;

/// <summary>A pass lets a run of the campaign give many times as much, once in so many hours.</summary>
public static class RunBonus
{
    private const int RunsBefore = 2;

    private static DataBase Data => DataBase.Current;

    private static int Entries => Data.GetRecord().GetRecord(RecordType.EnterDungeon, 0);

    private static ScheduleInfoDataWrapper Next => Data.GetSchedule().GetSchedule(ScheduleDataId.DungeonX2);

    /// <summary>Whether the next run will, if it leads there.</summary>
    public static bool IsReady(in RowDungeon dungeon) => IsDue(dungeon, Entries + 1);

    /// <summary>How many times as much a run gives that has just been counted.</summary>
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
