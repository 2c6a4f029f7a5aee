/*
 * Blends the repeatable pseudo-random values of two neighbouring whole steps, so the same time
 * gives the same result.
 */
namespace Game.Places.WorldMap.Travel;

/// <summary>Random values that change smoothly, like wind.</summary>
internal static class Noise
{
    /// <summary>A value from 0 to 1.</summary>
    public static float Smooth(float time)
    {
        var step = MathF.Floor(time);
        var part = time - step;
        // The easing is flat at both ends, which avoids kinks at whole steps; a part of 0.25
        // becomes 0.15625.
        var eased = part * part * (3 - (2 * part));
        return (Random((int)step) * (1 - eased)) + (Random((int)step + 1) * eased);
    }

    private static float Random(int step)
    {
        var mixed = unchecked((uint)step * 2654435761u);
        mixed = unchecked((mixed ^ (mixed >> 15)) * 2246822519u);
        return (mixed ^ (mixed >> 13)) / (float)uint.MaxValue;
    }
}
