using System.Globalization;

namespace Engine.Sound.Recipes;

/// <summary>Converts notes, hertz and decibels.</summary>
internal static class Pitch
{
    public const int MiddleC = 60;

    /// <summary>The number of a note such as C4, which is 60; # raises it and b lowers it.</summary>
    public static int NoteNumber(string name)
    {
        var letter = name.Length > 1 ? "C D EF G A B".IndexOf(name[0]) : -1;
        var sign = letter < 0 ? 0 : name[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        var octaveText = letter < 0 ? "" : name[(sign == 0 ? 1 : 2)..];
        if (name.StartsWith(' ') || !int.TryParse(octaveText, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var octave))
            throw new FormatException($"\"{name}\" is no note; C4, F#5 or Bb3 are");
        return letter + sign + 12 * (octave + 1);
    }

    public static double Hertz(string note) => 440 * Ratio(NoteNumber(note) - 69);

    /// <summary>The ratio of two frequencies that are so many semitones apart.</summary>
    public static double Ratio(double semitones) => Math.Pow(2, semitones / 12);

    public static double Factor(double decibels) => Math.Pow(10, decibels / 20);
}
