namespace Game.Data.Progress;

/// <summary>What the days of the sheet of attendance give.</summary>
public static class AttendanceGifts
{
    private static DataBase Data => DataBase.Current;

    /// <summary>What a day gives; somebody who has its hero already gets something else.</summary>
    public static RowDailyAttendance Find(int day)
    {
        var row = DailyAttendanceQueries.FindDailyAttendance(Data.Tables, day);
        return Data.GetLobby().GetInventory().HasHero(row.ItemId) ? DailyAttendanceQueries.GetSubstituteReward(Data.Tables) : row;
    }

    /// <summary>What a day that has passed gave.</summary>
    public static RowDailyAttendance FindGiven(int day) =>
        (HeroDays & (1 << day)) != 0 ? DailyAttendanceQueries.FindDailyAttendance(Data.Tables, day) : Find(day);

    /// <summary>Keeps in mind on which days a hero came, so that the sheet goes on telling what was given.</summary>
    public static void Note(int day, int itemId)
    {
        var isHero = HeroNewQueries.FindHeroNew(Data.Tables, itemId).IsValid();
        Data.GetRecord().SetRecord(RecordType.AttendanceHeroDays, (HeroDays & ~(1 << day)) | (isHero ? 1 << day : 0));
    }

    private static int HeroDays => Data.GetRecord().GetRecord(RecordType.AttendanceHeroDays, 0);
}
