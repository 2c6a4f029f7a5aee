namespace Game.Tables.Quests;

/// <summary>The gift for one day of the attendance calendar.</summary>
public readonly record struct RowDailyAttendance(
    int Day,
    int ItemId, int Amount,
    int RewardSplit) : ITableRow
{
    public bool IsValid() => Day > 0;
}

public static class DailyAttendanceQueries
{
    /// <summary>The number of the row whose gift is given instead, when the player already has the item of the day.</summary>
    private const int SubstituteDay = 9999;

    private static readonly RowKey<RowDailyAttendance, int> byDay = new(row => row.Day);

    public static RowDailyAttendance FindDailyAttendance(this ITableStore store, int day) => store.FindRow(byDay, day);

    public static RowDailyAttendance GetSubstituteReward(ITableStore store) => store.FindRow(byDay, SubstituteDay);

    public static IEnumerable<RowDailyAttendance> GetAttendanceDays(ITableStore store) =>
        store.FindRows<RowDailyAttendance>(row => row.Day != SubstituteDay);
}
