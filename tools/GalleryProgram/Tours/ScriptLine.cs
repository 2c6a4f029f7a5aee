/*
 * Gives typed access to the words of one command, where word 0 is the command itself. Numbers are
 * read in the invariant culture, so "0.5" means the same on every machine.
 */
using System.Globalization;

namespace GalleryProgram.Tours;

/// <summary>One command of a tour. Its words are counted from 1.</summary>
internal readonly struct ScriptLine(string[] words)
{
    public string Command => words[0];

    public bool Has(int place) => place < words.Length;

    public string Word(int place) => Has(place) ? words[place] : throw new FormatException("There is a word missing");

    /// <summary>
    /// Gives an empty array when place is just past the last word.
    /// </summary>
    public string[] WordsFrom(int place) => words[place..];

    public string TextFrom(int place) => string.Join(' ', words[place..]);

    public int Whole(int place) => int.Parse(Word(place), CultureInfo.InvariantCulture);

    public float Number(int place) => float.Parse(Word(place), CultureInfo.InvariantCulture);

    /// <summary>
    /// Names must match in case; an unknown one is reported together with the valid names.
    /// </summary>
    public T Choice<T>(int place)
        where T : struct, Enum => Enum.TryParse<T>(Word(place), out var chosen) ? chosen : throw Spelling.Unknown(words[place], Enum.GetNames<T>());

    public float Number(int place, float usual) => Has(place) ? Number(place) : usual;
}
