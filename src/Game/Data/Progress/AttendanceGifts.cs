namespace Game.Data.Progress;

/// <summary>What the days of the sheet of attendance give.</summary>
public static class AttendanceGifts
{
    private static DataBase Data => DataBase.Current;

    /// <summary>Answers which day of the sheet it is. After the last one the sheet begins anew.</summary>
    public static int BeginDay()
    {
        var day = Data.GetRecord().GetRecord(RecordType.DailyAttendance, 0);
        if (!Data.Tables.FindDailyAttendance(day).IsValid())
            Data.GetRecord().SetRecord(RecordType.DailyAttendance, day = 1);
        return day;
    }

    /// <summary>What a day gives; somebody who has its hero already gets something else.</summary>
    public static RowDailyAttendance Find(int day)
    {
        var row = Data.Tables.FindDailyAttendance(day);
        return Data.GetLobby().GetInventory().HasHero(row.ItemId) ? DailyAttendanceQueries.GetSubstituteReward(Data.Tables) : row;
    }

    /// <summary>What a day that has passed gave.</summary>
    public static RowDailyAttendance FindGiven(int day) =>
        (HeroDays & (1 << day)) != 0 ? Data.Tables.FindDailyAttendance(day) : Find(day);

    /// <summary>Today is over: whoever calls it gives the player what it answers.</summary>
    public static RowDailyAttendance Take(int day)
    {
        var gift = Find(day);
        var isHero = Data.Tables.FindHeroNew(gift.ItemId).IsValid();
        Data.GetRecord().SetRecord(RecordType.AttendanceHeroDays, (HeroDays & ~(1 << day)) | (isHero ? 1 << day : 0));   // so that the sheet goes on telling what was given
        Data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetToTomorrow();
        Data.GetRecord().SetRecord(RecordType.DailyAttendance, day + 1);
        return gift;
    }

    private static int HeroDays => Data.GetRecord().GetRecord(RecordType.AttendanceHeroDays, 0);
}
