namespace Engine.Sound.Recipes;

/// <summary>What all recipes share.</summary>
internal static class SoundFormat
{
    public const int Rate = 44100;

    /// <summary>Paths are read once in so many samples.</summary>
    public const int Block = 32;

    /// <summary>60 dB down: what nobody hears any more.</summary>
    public const double Silent = 0.001;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);
}
