/*
 * Turns JSON text into the records of recipes and tunes. Read is the way in: it deserializes a
 * whole file with one shared set of options, whose converters handle values that may be written in
 * several forms. A converter reports bad input as a JsonException, so that the serializer can add
 * the place, and Read turns that into a RecipeException. The converters only read; their Write
 * methods throw.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine.Sound.Recipes;

/// <summary>Reads recipe files. Faults are reported with file, line and field.</summary>
internal static class RecipeReader
{
    /// <summary>
    /// Unknown fields are refused, so a misspelled name fails instead of silently leaving the
    /// default in force.
    /// </summary>
    private static readonly JsonSerializerOptions format = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters =
        {
            new JsonStringEnumConverter(JsonNamingPolicy.CamelCase, allowIntegerValues: false),
            new PathConverter(), new InstrumentConverter(), new OneOrManyConverter<Filter>(), new OneOrManyConverter<double>(),
        },
    };

    public static T Read<T>(string file)
    {
        try
        {
            // Null comes from a file that holds just the literal null; a file without any bytes
            // ends in the JsonException below.
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(file), format) ?? throw new RecipeException(file, "is empty");
        }
        catch (JsonException error)
        {
            // The serializer's own messages end with " Path: " and the position, cut off here
            // because the place goes in front. Its line numbers start at 0, hence the + 1.
            var reason = error.Message.Split(" Path: ")[0];
            throw new RecipeException(file, $"line {error.LineNumber + 1}, {error.Path}: {reason}", error) { Line = (int)(error.LineNumber ?? 0) + 1 };
        }
        catch (IOException error)
        {
            throw new RecipeException(file, error.Message, error);
        }
    }

    private sealed class PathConverter : JsonConverter<SoundPath>
    {
        public override SoundPath Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            // A bare number or note becomes a path with one point at second 0, through SoundPath's
            // implicit conversion, and so stays constant.
            if (reader.TokenType != JsonTokenType.StartArray)
                return Value(ref reader);
            var (seconds, values) = (new List<double>(), new List<double>());
            // Each turn must stop on the bracket that closes its point, so that the next Read
            // finds another point or the end of the list. [[0, 200], [0.5, 800]] gives the seconds
            // 0 and 0.5 and the values 200 and 800.
            while (reader.Read() && reader.TokenType == JsonTokenType.StartArray)
            {
                reader.Read();
                seconds.Add(reader.GetDouble());
                reader.Read();
                values.Add(Value(ref reader));
                reader.Read();
                if (reader.TokenType != JsonTokenType.EndArray)
                    throw new JsonException("a point has a second and a value");
                // SoundPath.Read only moves forward through the points, so their times must rise;
                // a second point at the same time is refused too.
                if (seconds.Count > 1 && seconds[^1] <= seconds[^2])
                    throw new JsonException("the points of a path follow each other in time");
            }
            // An empty list is refused because SoundPath.Read needs at least one value.
            if (values.Count == 0 || reader.TokenType != JsonTokenType.EndArray)
                throw new JsonException("a path is a value or a list of points [second, value]");
            return new SoundPath([.. seconds], [.. values]);
        }

        private static double Value(ref Utf8JsonReader reader)
        {
            if (reader.TokenType == JsonTokenType.Number)
                return reader.GetDouble();
            if (reader.TokenType != JsonTokenType.String)
                throw new JsonException("a value is a number or the name of a note");
            try
            {
                return Pitch.Hertz(reader.GetString()!);
            }
            catch (FormatException error)
            {
                // As a FormatException it would slip past both catches of Read and lose its line.
                throw new JsonException(error.Message, error);
            }
        }

        public override void Write(Utf8JsonWriter writer, SoundPath value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    private sealed class InstrumentConverter : JsonConverter<Instrument>
    {
        /// <summary>
        /// Instrument.Play takes a null Kit to mean that Name is set, so a string fills only Name
        /// and an object only Kit.
        /// </summary>
        public override Instrument Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String
                ? new Instrument(reader.GetString(), null)
                : new Instrument(null, JsonSerializer.Deserialize<Dictionary<string, string>>(ref reader, options));

        public override void Write(Utf8JsonWriter writer, Instrument value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    /// <summary>Reads a list, which may be written without brackets when it has only one entry.</summary>
    private sealed class OneOrManyConverter<T> : JsonConverter<T[]>
    {
        public override T[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartArray)
                return [JsonSerializer.Deserialize<T>(ref reader, options)!];
            var list = new List<T>();
            // Deserialize stops on the last token of an entry, so Read moves on to the next entry
            // or the closing bracket.
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                list.Add(JsonSerializer.Deserialize<T>(ref reader, options)!);
            return [.. list];
        }

        public override void Write(Utf8JsonWriter writer, T[] value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
