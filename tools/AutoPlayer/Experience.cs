namespace AutoPlayer;

/// <summary>
/// How well somebody knows the attacks that come at him. Whoever meets one for the first time needs longer to see what it is, takes it
/// for smaller than it is, and overlooks a part of what comes at once; each time teaches him something.
/// </summary>
public sealed class Experience
{
    private const double SameSeconds = 1.5;   // what comes again so soon is a part of the same attack
    private const float HalfKnown = 4;        // after so many times he is half as good as he will ever be

    private readonly Dictionary<string, (int Times, double Last)> attacks = [];

    /// <summary>From 0, never seen, to 1, known by heart.</summary>
    /// <param name="attack">the name of its template</param>
    /// <param name="now">seconds of game</param>
    internal float Meet(string attack, double now)
    {
        var (times, last) = attacks.GetValueOrDefault(attack, (0, double.MinValue));
        attacks[attack] = (Math.Abs(now - last) > SameSeconds ? times + 1 : times, now);
        return Known(times);
    }

    internal float Knows(string attack) => Known(attacks.GetValueOrDefault(attack).Times);

    private static float Known(int times) => times / (times + HalfKnown);
}
