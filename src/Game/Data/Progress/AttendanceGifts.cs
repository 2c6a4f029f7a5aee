namespace Game.Data.Progress;

/// <summary>The gifts for coming back each day, on a sheet of several days.</summary>
public static class AttendanceGifts
{
    private static DataBase Data => DataBase.Current;

    /// <summary>The day of the sheet that the player has reached. After the last day the sheet starts again.</summary>
    public static int BeginDay()
    {
        var day = Data.GetRecord().GetRecord(RecordType.DailyAttendance, 0);
        if (!Data.Tables.FindDailyAttendance(day).IsValid())
            Data.GetRecord().SetRecord(RecordType.DailyAttendance, day = 1);
        return day;
    }

    /// <summary>The gift of a day. A player who already has the hero that it would bring gets something else.</summary>
    public static RowDailyAttendance Find(int day)
    {
        var row = Data.Tables.FindDailyAttendance(day);
        return Data.GetLobby().GetInventory().HasHero(row.ItemId) ? DailyAttendanceQueries.GetSubstituteReward(Data.Tables) : row;
    }

    /// <summary>What the player has received on an earlier day of the sheet.</summary>
    public static RowDailyAttendance FindGiven(int day) =>
        (HeroDays & (1 << day)) != 0 ? Data.Tables.FindDailyAttendance(day) : Find(day);

    /// <summary>Marks the day as taken and returns its gift, which the caller gives to the player.</summary>
    public static RowDailyAttendance Take(int day)
    {
        var gift = Find(day);
        var isHero = Data.Tables.FindHeroNew(gift.ItemId).IsValid();
        // Remembers on which days the gift was a hero, because another gift is found for such a day once the player has the hero.
        Data.GetRecord().SetRecord(RecordType.AttendanceHeroDays, (HeroDays & ~(1 << day)) | (isHero ? 1 << day : 0));
        Data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetToTomorrow();
        Data.GetRecord().SetRecord(RecordType.DailyAttendance, day + 1);
        return gift;
    }

    private static int HeroDays => Data.GetRecord().GetRecord(RecordType.AttendanceHeroDays, 0);
}
