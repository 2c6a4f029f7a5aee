/*
 * Steps a 32-bit state that starts from a number or the hash of a text, so equal texts give equal
 * sequences.
 */
namespace Engine.Sound.Rendering;

/// <summary>Random numbers from -1 to 1 that are the same on every machine.</summary>
internal struct Noise(uint seed)
{
    private uint state = seed;

    public Noise(string text) : this(Hash(text)) { }

    public double Next()
    {
        state = unchecked(state * 1664525 + 1013904223);
        // State 0 gives -1 and 2147483648 gives 0; 1 itself is not reached.
        return state / 2147483648.0 - 1;
    }

    private static uint Hash(string text)
    {
        var hash = 2166136261;
        foreach (var letter in System.Text.Encoding.UTF8.GetBytes(text))
            hash = unchecked((hash ^ letter) * 16777619);
        return hash;
    }
}
