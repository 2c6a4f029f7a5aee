namespace Game.Data.Saving;

/// <summary>Brings everything that changes by the day up to date. It runs at login and whenever the player comes back to the lobby.</summary>
internal static class LoginRefresh
{
    private const string TimeZoneKey = "TimeZone";

    public static void Run(DataBase dataBase, UserData data)
    {
        foreach (var step in ListSteps(dataBase, data))
            step();
    }

    /// <summary>Like <see cref="Run"/>, but spread over several frames, because each step takes a whole frame's time when it first runs.</summary>
    public static async Task RunSlowly(DataBase dataBase, UserData data)
    {
        foreach (var step in ListSteps(dataBase, data))
        {
            await Wait.ForTime();
            step();
        }
    }

    private static Action[] ListSteps(DataBase dataBase, UserData data) =>
    [
        () => RefreshTimeZone(data),
        () => RepairClock(dataBase, data),
        dataBase.GetLobby().GetEquipment().ClearInvalidSlots,
        dataBase.GetQuest().RefreshQuests,
        dataBase.GetStore().Refresh,
        dataBase.GetWorldMap().RefreshDaily,
        dataBase.GetLobby().RefreshFortune,
        dataBase.GetLobby().StockStartItems,
        () => CountLogin(dataBase),
    ];

    private static void RepairClock(DataBase dataBase, UserData data)
    {
        if (dataBase.IsTimeSynced)
            ClockRepair.Run(dataBase, data);
    }

    // The save keeps the time zone in which it began; the stored setting decides by which zone the clock goes from the next start on.
    private static void RefreshTimeZone(UserData data)
    {
        var settings = Runtime.Current.Settings;
        if (string.IsNullOrEmpty(data.timeZone))
            data.timeZone = TimeZoneInfo.Local.Id;
        else if (data.timeZone == settings.GetText(TimeZoneKey))
            return;
        settings.SetText(TimeZoneKey, TimeZoneInfo.Local.Id);
    }

    private static void CountLogin(DataBase dataBase)
    {
        if (!dataBase.IsTimeSynced)
            return;   // while the time is unknown nothing is counted, or this login would count twice
        var (record, isNew) = (dataBase.GetRecord(), dataBase.HasNewDay);
        record.SetLoginAt(dataBase.Now);
        if (!isNew)
            return;
        record.AddRecord(RecordType.Login, 1);
        dataBase.ReportNewDay();
    }
}
