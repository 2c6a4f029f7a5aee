namespace Engine.Sound.Recipes;

/// <summary>The format that all rendered sounds share.</summary>
internal static class SoundFormat
{
    public const int Rate = 44100;

    /// <summary>The number of samples after which values that move with time are read again.</summary>
    public const int Block = 32;

    /// <summary>60 dB below full volume, which cannot be heard any more.</summary>
    public const double Silent = 0.001;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);
}
