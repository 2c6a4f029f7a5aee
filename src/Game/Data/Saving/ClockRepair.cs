namespace Game.Data.Saving;

/// <summary>
/// Draws back what was stamped while the clock was ahead. Once it is right again the player would otherwise wait until the wrong
/// day comes, with energy far below zero. Nobody waits longer than he ever would; what was paid for keeps its end.
/// </summary>
internal static class ClockRepair
{
    private const int MorningHour = 6;

    /// <summary>How far the clock was set back since the last save, as far as anybody can tell. Less than a minute is nothing.</summary>
    public static long FindTurn(UserData data, DateTime now) => data.updateAt - now.Ticks is var back and >= TimeSpan.TicksPerMinute ? back : 0;

    public static void Run(DataBase dataBase, UserData data)
    {
        var now = dataBase.Now;
        var back = FindTurn(data, now);
        data.updateAt -= back;
        data.record.loginAt = Math.Min(data.record.loginAt, now.Ticks);
        var (energy, idle) = (data.lobby.actionPointData, data.lobby.idleDungeon);
        energy.checkAt = Math.Min(energy.checkAt - back, now.Ticks);   // what has grown stays
        (idle.startAt, idle.checkAt) = (Math.Min(idle.startAt - back, now.Ticks), Math.Min(idle.checkAt - back, now.Ticks));
        foreach (var timer in data.schedule.list)
            DrawBack(timer, FindLatest(timer.id, now));
        DrawBack(data.store.storeRandomData.schedule, Tomorrow(now));
        foreach (var ladder in data.store.storeFreeItemData.items)
            DrawBack(ladder.schedule, Tomorrow(now));
        foreach (var probe in data.worldMap.probes)
            DrawBack(probe.schedule, now.AddSeconds(ProbeQueries.FindProbe(dataBase.Tables, probe.Id).GetDurationSeconds(probe.HeroIds.Count)));
        DrawBackSeason(data.store, now.Date.AddDays(StoreBattlePassQueries.GetSeasonDays(dataBase.Tables)));
    }

    private static DateTime Tomorrow(DateTime now) => now.Date.AddDays(1);

    private static DateTime FindLatest(ScheduleDataId id, DateTime now) => id switch
    {
        ScheduleDataId.AdFree or ScheduleDataId.CheckUserType => DateTime.MaxValue,
        ScheduleDataId.WeeklyQuest or ScheduleDataId.PackageWeekly or ScheduleDataId.Roguelike => now.Date.AddDays(7),
        ScheduleDataId.PackageMonthly => now.Date.AddMonths(1),
        ScheduleDataId.FreeSummonRelic => now.AddHours(Configs.Current.freeRelicHour),
        ScheduleDataId.DungeonX2 => now.AddHours(Configs.Current.DungeonBonusHour),
        ScheduleDataId.FortuneOpenWait => Tomorrow(now).AddHours(MorningHour),
        _ => Tomorrow(now),
    };

    // The pass of a season is known by its end.
    private static void DrawBackSeason(StoreData store, DateTime latest)
    {
        var season = store.storeBattlePassData.schedule;
        foreach (var purchase in store.storeIAPData.items)
        {
            if (purchase.scheduleInfo is { id: ScheduleDataId.BattlePass } pass && pass.at == season.at)
                DrawBack(pass, latest);
        }
        DrawBack(season, latest);
    }

    private static void DrawBack(ScheduleInfoData timer, DateTime latest) => timer.at = Math.Min(timer.at, latest.Ticks);
}
