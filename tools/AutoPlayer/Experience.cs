namespace AutoPlayer;

/// <summary>
/// How well the player knows the attacks of monsters. An unknown attack takes longer to recognise, seems smaller than it is, and may be
/// overlooked among others. He learns with each time that he meets it.
/// </summary>
public sealed class Experience
{
    private const double SameSeconds = 1.5;   // the same attack within this time counts only once
    private const float HalfKnown = 4;        // the number of times after which half is learned

    private readonly Dictionary<string, (int Times, double Last)> attacks = [];

    /// <summary>How well the player knows an attack, from 0 for never seen to 1 for fully known. Counts the current one.</summary>
    /// <param name="attack">the name of the attack's template</param>
    /// <param name="now">the current game time in seconds</param>
    internal float Meet(string attack, double now)
    {
        var (times, last) = attacks.GetValueOrDefault(attack, (0, double.MinValue));
        attacks[attack] = (Math.Abs(now - last) > SameSeconds ? times + 1 : times, now);
        return Known(times);
    }

    internal float Knows(string attack) => Known(attacks.GetValueOrDefault(attack).Times);

    private static float Known(int times) => times / (times + HalfKnown);
}
