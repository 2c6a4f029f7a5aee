using System.Globalization;
using System.Numerics;

namespace Game.Places.WorldMap.Building;

/// <summary>One line of a world's file: a word for the kind of object, and its values.</summary>
public sealed class WorldMapLine(string file, int number, string[] words)
{
    public string Kind => words[0];

    /// <summary>A value of the line. The first one after the word for the kind has the index 1.</summary>
    public string Word(int index) => index < words.Length ? words[index] : throw Fault($"needs {index} values");

    public int Whole(int index) =>
        int.TryParse(Word(index), CultureInfo.InvariantCulture, out var value) ? value : throw Fault($"'{Word(index)}' is no whole number");

    public float Number(int index) =>
        float.TryParse(Word(index), CultureInfo.InvariantCulture, out var value) ? value : throw Fault($"'{Word(index)}' is no number");

    public float Number(int index, float otherwise) => index < words.Length ? Number(index) : otherwise;

    /// <summary>Two values as a place on the map, in world units with y up.</summary>
    public Vector3 Place(int index) => ToWorld(Number(index), Number(index + 1));

    /// <summary>All places from a value to the end of the line, each written as x,y.</summary>
    public IEnumerable<Vector3> PlacesFrom(int index) => words.Skip(index).Select(word =>
        word.Split(',') is [var x, var y] && float.TryParse(x, CultureInfo.InvariantCulture, out var left) && float.TryParse(y, CultureInfo.InvariantCulture, out var down)
            ? ToWorld(left, down)
            : throw Fault($"'{word}' is no place"));

    public FormatException Fault(string message) => new($"{file}:{number}: {Kind} {message}");

    private static Vector3 ToWorld(float x, float down) => new(x / 100, -down / 100, 0);
}

/// <summary>Reads the file that describes a world. <c>content/worlds/README.md</c> explains its format.</summary>
public static class WorldMapPlan
{
    public static WorldMapLine[] Read(string path) =>
    [
        .. File.ReadLines(path)
            .Select((text, index) => (Words: text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Number: index + 1))
            .Where(line => line.Words.Length > 0 && !line.Words[0].StartsWith('#'))
            .Select(line => new WorldMapLine(Path.GetFileName(path), line.Number, line.Words)),
    ];
}
