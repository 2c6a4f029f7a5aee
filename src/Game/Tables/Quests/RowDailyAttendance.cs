namespace Game.Tables.Quests;

/// <summary>The gift for a day on which the player comes.</summary>
public readonly record struct RowDailyAttendance(
    int Day,
    int ItemId, int Amount,
    int RewardSplit) : ITableRow
{
    public bool IsValid() => Day > 0;
}

public static class DailyAttendanceQueries
{
    /// <summary>The row whose gift replaces an item that the player already has.</summary>
    private const int SubstituteDay = 9999;

    private static readonly RowKey<RowDailyAttendance, int> byDay = new(row => row.Day);

    public static RowDailyAttendance FindDailyAttendance(this ITableStore store, int day) => store.FindRow(byDay, day);

    public static RowDailyAttendance GetSubstituteReward(ITableStore store) => store.FindRow(byDay, SubstituteDay);

    public static IEnumerable<RowDailyAttendance> GetAttendanceDays(ITableStore store) =>
        store.FindRows<RowDailyAttendance>(row => row.Day != SubstituteDay);
}
