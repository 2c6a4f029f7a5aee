using System.Globalization;

namespace GalleryProgram.Tours;

/// <summary>A command of a tour and its words, which count from 1.</summary>
internal readonly struct ScriptLine(string[] words)
{
    public string Command => words[0];

    public bool Has(int place) => place < words.Length;

    public string Word(int place) => words[place];

    public string[] WordsFrom(int place) => words[place..];

    public string TextFrom(int place) => string.Join(' ', words[place..]);

    public int Whole(int place) => int.Parse(words[place], CultureInfo.InvariantCulture);

    public float Number(int place) => float.Parse(words[place], CultureInfo.InvariantCulture);

    public float Number(int place, float usual) => Has(place) ? Number(place) : usual;
}
