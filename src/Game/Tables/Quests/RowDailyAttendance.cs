namespace Game.Tables.Quests;

/// <summary>The reward of a day on which the player came.</summary>
public readonly record struct RowDailyAttendance(
    int Day,
    int ItemId, int Amount,
    int RewardSplit) : ITableRow
{
    public bool IsValid() => Day > 0;
}

public static class DailyAttendanceQueries
{
    /// <summary>Marks the row that is given when the player has the day's item already.</summary>
    private const int SubstituteDay = 9999;

    private static readonly RowKey<RowDailyAttendance, int> ByDay = new(row => row.Day);

    public static RowDailyAttendance FindDailyAttendance(this ITableStore store, int day) => store.FindRow(ByDay, day);

    public static RowDailyAttendance GetSubstituteReward(ITableStore store) => store.FindRow(ByDay, SubstituteDay);

    public static IEnumerable<RowDailyAttendance> GetAttendanceDays(ITableStore store) =>
        store.FindRows<RowDailyAttendance>(row => row.Day != SubstituteDay);
}
