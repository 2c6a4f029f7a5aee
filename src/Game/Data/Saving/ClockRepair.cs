namespace Game.Data.Saving;

/// <summary>
/// Corrects timestamps that were made while the computer's clock was ahead. Otherwise, with the clock right again, the player would have to
/// wait for the wrong day, with energy far below zero. No wait may be longer than it can normally be, but what the player has paid for
/// keeps its end. Timestamps from before the time was known get the current date, or all their waits would be over at once.
/// </summary>
internal static class ClockRepair
{
    private const int MorningHour = 6;
    private const int RestOfRivalDays = 2;   // no rival in the ranking race rests longer between two sessions

    private static readonly long undated = new DateTime(1000, 1, 1).Ticks;   // earlier timestamps have no true date: a computer whose clock was never set starts in the year 1

    public static bool IsDue(UserData data, DateTime now) => IsUndated(data.updateAt) || FindTurn(data, now) > 0;

    public static void Run(DataBase dataBase, UserData data)
    {
        var now = dataBase.Now;
        if (IsUndated(data.updateAt))
            Date(data, now);
        var back = FindTurn(data, now);
        data.updateAt -= back;
        data.record.loginAt = Math.Min(data.record.loginAt, now.Ticks);
        var (energy, idle) = (data.lobby.actionPointData, data.lobby.idleDungeon);
        energy.checkAt = Math.Min(energy.checkAt - back, now.Ticks);   // the energy that has grown until now is kept
        (idle.startAt, idle.checkAt) = (Math.Min(idle.startAt - back, now.Ticks), Math.Min(idle.checkAt - back, now.Ticks));
        foreach (var timer in data.schedule.list)
            DrawBack(timer, FindLatest(timer.id, now));
        DrawBack(data.store.storeRandomData.schedule, Tomorrow(now));
        foreach (var ladder in data.store.storeFreeItemData.items)
            DrawBack(ladder.schedule, Tomorrow(now));
        foreach (var probe in data.worldMap.probes)
            DrawBack(probe.schedule, now.AddSeconds(dataBase.Tables.FindProbe(probe.Id).GetDurationSeconds(probe.HeroIds.Count)));
        foreach (var rival in data.lobby.ranking.bots)
            rival.nextAt = Math.Min(rival.nextAt, now.AddDays(RestOfRivalDays).Ticks);
        DrawBackSeason(data.store, now.Date.AddDays(StoreBattlePassQueries.GetSeasonDays(dataBase.Tables)));
    }

    /// <summary>By how much the clock was set back since the last save, as far as the save can tell. Less than a minute counts as nothing.</summary>
    private static long FindTurn(UserData data, DateTime now) => data.updateAt - now.Ticks is var back and >= TimeSpan.TicksPerMinute ? back : 0;

    private static void Date(UserData data, DateTime now)
    {
        var start = now.AddSeconds(-Runtime.Current.Clock.WallTime).Ticks;   // the start of the program: timestamps from before the time was known count from then
        var (idle, store) = (data.lobby.idleDungeon, data.store);
        Move(ref data.record.signupAt);
        Move(ref idle.startAt);
        Move(ref idle.checkAt);
        foreach (var rival in data.lobby.ranking.bots)
            Move(ref rival.nextAt);
        ScheduleInfoData?[] timers =
        [
            .. data.schedule.list, .. data.worldMap.probes.Select(probe => probe.schedule), .. store.storeFreeItemData.items.Select(item => item.schedule),
            .. store.storeIAPData.items.Select(item => item.scheduleInfo), store.storeRandomData.schedule, store.storeBattlePassData.schedule, store.storeBankData.schedule,
        ];
        foreach (var timer in timers)
        {
            if (timer != null)
                Move(ref timer.at);
        }
        data.updateAt = now.Ticks;

        void Move(ref long at)
        {
            if (IsUndated(at))
                at += start;
        }
    }

    private static bool IsUndated(long at) => at > 0 && at < undated;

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

    // A pass that was bought is linked to its season only by its end, so both ends move together.
    private static void DrawBackSeason(StoreData store, DateTime latest)
    {
        var season = store.storeBattlePassData.schedule;
        foreach (var purchase in store.storeIAPData.items)
        {
            if (purchase.scheduleInfo is { id: ScheduleDataId.BattlePass } pass && pass.at >= season.at)
                DrawBack(pass, latest);
        }
        DrawBack(season, latest);
    }

    private static void DrawBack(ScheduleInfoData timer, DateTime latest) => timer.at = Math.Min(timer.at, latest.Ticks);
}
