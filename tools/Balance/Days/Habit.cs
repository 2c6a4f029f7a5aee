namespace Balance.Days;

/// <summary>How somebody plays.</summary>
/// <param name="Name">what he is called in the table</param>
/// <param name="Minutes">of a day on which he plays</param>
/// <param name="EveryDays">1 for each day, 7 for one evening a week</param>
/// <param name="BuysPasses">that of the season and those of the month, and nothing else</param>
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
