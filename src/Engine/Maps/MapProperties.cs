using System.Globalization;

namespace Engine.Maps;

/// <summary>The custom properties of a map, an object or a tile. A missing one has the value that the caller gives.</summary>
public sealed class MapProperties
{
    private readonly Dictionary<string, Value> values = [];

    internal MapProperties(string path) => Path = path;

    public string Path { get; }

    public IEnumerable<string> Names => values.Keys;

    /// <summary>Whether any code has asked for the property. One that is never asked for may be misspelt.</summary>
    internal bool WasRead(string name) => values[name].WasRead;

    public bool Has(string name) => values.ContainsKey(name);

    public string Text(string name, string missing = "") => Read(name)?.Text ?? missing;

    public bool Flag(string name) => Text(name) switch
    {
        "true" => true,
        "false" or "" => false,
        _ => throw Fault(name, $"'{Text(name)}' is neither true nor false"),
    };

    public float Number(string name, float missing = 0) => Read(name) is not { } value ? missing
        : float.TryParse(value.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number
        : throw Fault(name, $"'{value.Text}' is not a number");

    /// <summary>A whole number, or the id of another object.</summary>
    public int Whole(string name, int missing = 0) => Read(name) is not { } value ? missing
        : int.TryParse(value.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number
        : throw Fault(name, $"'{value.Text}' is not a whole number");

    /// <summary>One of the names of an enumeration.</summary>
    public T Choice<T>(string name)
        where T : struct, Enum => Enum.TryParse<T>(Text(name), out var value)
            ? value
            : throw Fault(name, $"'{Text(name)}' is none of {string.Join(", ", Enum.GetNames<T>())}");

    /// <summary>An error about a property, with its place in the file.</summary>
    public FormatException Fault(string name, string what) =>
        new($"{Path}:{(values.TryGetValue(name, out var value) ? value.Line : 1)}: {name}: {what}");

    internal void Add(string name, string text, int line) => values[name] = new Value(text, line);

    private Value? Read(string name)
    {
        if (values.TryGetValue(name, out var value))
            value.WasRead = true;
        return value;
    }

    private sealed class Value(string text, int line)
    {
        public string Text => text;

        public int Line => line;

        public bool WasRead { get; set; }
    }
}
