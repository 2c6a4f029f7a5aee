namespace Balance.Days;

/// <param name="Name">the name in the printed table</param>
/// <param name="Minutes">the time on each day on which he plays</param>
/// <param name="EveryDays">1 for every day, 7 for one evening a week</param>
/// <param name="BuysPasses">whether he buys the season pass and the monthly products, and nothing else</param>
internal sealed record Habit(string Name, int Minutes, int EveryDays, bool BuysPasses = false)
{
    public static readonly Habit[] All =
    [
        new("ten minutes a day", 10, 1),
        new("an hour a day", 60, 1),
        new("an evening a week", 180, 7),
        new("an hour a day, with all passes", 60, 1, BuysPasses: true),
    ];
}
