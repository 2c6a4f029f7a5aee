/*
 * Turns a table file into compact JSON for the game, together with the place of each row. Read
 * opens the file, ReadRows walks the array, ReadRow the fields of one row, and WriteField copies a
 * value if it fits the type of its field. One reader moves forward through all of them, so each
 * method must leave it where its caller goes on. A bad field is reported and left out while
 * reading continues, but broken JSON empties the whole table.
 */
using System.Text;
using System.Text.Json;

namespace ContentBuilder.Sources;

/// <summary>
/// Reads the tables that people write: an array of rows, with enumerations by name. Reports unknown fields, values of the wrong type and
/// unknown names of enumerations.
/// </summary>
internal sealed class JsonTables(string folder, Faults faults)
{
    /// <summary>
    /// Lets people write comments and trailing commas; neither reaches the output.
    /// </summary>
    private static readonly JsonReaderOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Names and values of each enumeration met so far, so that reflection runs once per type.
    /// </summary>
    private readonly Dictionary<Type, Dictionary<string, int>> enumerations = [];

    public SourceTable Read(string key)
    {
        // Only the last part of the key counts: "Table/Text" would be read from Text.json.
        var file = Path.Combine(folder, Path.GetFileName(key) + ".json");
        if (!File.Exists(file))
        {
            faults.Add(new Place(file, 1), "the file is missing; without rows it holds []");
            // An empty table stands in, so the other tables can still be read and their faults
            // shown in the same run.
            return new SourceTable(key, "[]"u8.ToArray(), []);
        }
        var bytes = File.ReadAllBytes(file);
        var output = new MemoryStream();
        var places = new List<Place>();
        // The writer must be disposed before output.ToArray, because it holds back bytes until it
        // is flushed.
        using (var writer = new Utf8JsonWriter(output))
        {
            try
            {
                ReadRows(bytes, file, new RowFields(key), writer, places);
            }
            catch (JsonException exception)
            {
                faults.Add(new Place(file, (int)(exception.LineNumber ?? 0) + 1), exception.Message.Split(" LineNumber:")[0]);
                // Rows read before the error are dropped along with their places, so the two
                // cannot get out of step.
                return new SourceTable(key, "[]"u8.ToArray(), []);
            }
        }
        return new SourceTable(key, output.ToArray(), places);
    }

    private void ReadRows(byte[] bytes, string file, RowFields fields, Utf8JsonWriter writer, List<Place> places)
    {
        var reader = new Utf8JsonReader(bytes, options);
        reader.Read();
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException("a table is an array of rows: [ { … }, … ]", null, 0, 0);
        writer.WriteStartArray();
        var (line, counted) = (1, 0);
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            line += bytes.AsSpan(counted, (int)reader.TokenStartIndex - counted).Count((byte)'\n');
            counted = (int)reader.TokenStartIndex;
            // The exception counts lines from 0, and Read adds the 1 again.
            if (reader.TokenType != JsonTokenType.StartObject)
                throw new JsonException("a row is an object: { \"Id\": 1, … }", null, line - 1, 0);
            var place = new Place(file, line);
            // Added even if the row turns out to have faults, since ContentTables finds the place
            // of a row by its index.
            places.Add(place);
            ReadRow(ref reader, place, fields, writer);
        }
        writer.WriteEndArray();
    }

    /// <summary>
    /// Starts with the reader on the opening brace and leaves it on the closing one.
    /// </summary>
    private void ReadRow(ref Utf8JsonReader reader, Place place, RowFields fields, Utf8JsonWriter writer)
    {
        var seen = new HashSet<string>();
        writer.WriteStartObject();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString()!;
            reader.Read();
            // The first value stays in the output; a repeated one is only reported.
            if (!seen.Add(name))
                faults.Add(place, $"{name} stands twice in the row");
            else if (fields.KindOf(name) is { } kind)
                WriteField(ref reader, place, name, kind, writer);
            else
                faults.Add(place, $"no row type of this table has a field {name}{(fields.FindSimilar(name) is { } near ? $"; is it {near}?" : "")}");
            // Moves past a list or object that was not accepted, so its inner names are not taken
            // for fields of the row. After a simple value it does nothing.
            reader.Skip();
        }
        writer.WriteEndObject();
    }

    /// <summary>
    /// Null fits no kind and is reported. An int field refuses 1.5, while a float field takes 2 as
    /// well as 2.5; a number too large for a float is stopped by IsFinite.
    /// </summary>
    private void WriteField(ref Utf8JsonReader reader, Place place, string name, Type kind, Utf8JsonWriter writer)
    {
        if (kind == typeof(int) && reader.TokenType == JsonTokenType.Number && reader.TryGetInt32(out var whole))
            writer.WriteNumber(name, whole);
        else if (kind == typeof(float) && reader.TokenType == JsonTokenType.Number && reader.TryGetSingle(out var number) && float.IsFinite(number))
            writer.WriteNumber(name, number);
        else if (kind == typeof(bool) && reader.TokenType is JsonTokenType.True or JsonTokenType.False)
            writer.WriteBoolean(name, reader.GetBoolean());
        else if (kind == typeof(string) && reader.TokenType == JsonTokenType.String)
            writer.WriteString(name, reader.GetString());
        else if (kind.IsEnum && reader.TokenType == JsonTokenType.String && ValuesOf(kind).TryGetValue(reader.GetString()!, out var value))
            writer.WriteNumber(name, value);
        else
            faults.Add(place, $"{name} is {Shown(ref reader)}, not {Wanted(kind)}");
    }

    /// <summary>
    /// The names are case-sensitive. The cast unboxes the parsed value, so it works only for
    /// enumerations based on int.
    /// </summary>
    private Dictionary<string, int> ValuesOf(Type kind)
    {
        if (!enumerations.TryGetValue(kind, out var values))
            enumerations[kind] = values = Enum.GetNames(kind).ToDictionary(name => name, name => (int)Enum.Parse(kind, name));
        return values;
    }

    private static string Shown(ref Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.StartArray or JsonTokenType.StartObject => "a list or object",
        _ => Encoding.UTF8.GetString(reader.ValueSpan),
    };

    /// <summary>
    /// An enumeration with more than 24 names is given by its type name, to keep the message short.
    /// </summary>
    private static string Wanted(Type kind) => kind switch
    {
        { IsEnum: true } => Enum.GetNames(kind) is { Length: <= 24 } names ? $"one of {string.Join(", ", names)}" : $"a name of {kind.Name}",
        _ when kind == typeof(int) => "a whole number",
        _ when kind == typeof(float) => "a number",
        _ when kind == typeof(bool) => "true or false",
        _ => "a text",
    };
}
