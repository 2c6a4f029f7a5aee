using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Zantor.Files;

/// <summary>
/// Reads arrays of table rows. Rows hold plain values only, so one piece of code serves all types; what the ordinary reader
/// makes anew for each of some eighty types would take longer than all the reading.
/// </summary>
public sealed class RowJson
{
    private readonly Type rowType;
    private readonly Field[] fields;

    public RowJson(Type rowType)
    {
        this.rowType = rowType;
        fields = [.. rowType.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Select(field => new Field(field))];
    }

    /// <summary>
    /// The rows as an array of their type, null when the text says so. Keys that the type lacks are passed over, fields without
    /// a key stay empty. What does not fit is a <see cref="JsonException"/>.
    /// </summary>
    public Array? Read(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json);
        reader.Read();
        if (reader.TokenType == JsonTokenType.Null)
            return null;
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException("The JSON text is no array");

        List<object> rows = [];
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            rows.Add(ReadRow(ref reader, rows.Count));
        reader.Read();   // fails when something follows

        var array = Array.CreateInstance(rowType, rows.Count);
        for (var i = 0; i < rows.Count; i++)
            array.SetValue(rows[i], i);
        return array;
    }

    private object ReadRow(ref Utf8JsonReader reader, int number)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException($"$[{number}] is no row");
        var row = Activator.CreateInstance(rowType)!;
        var next = 0;   // keys mostly come in the order of the fields
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var found = Find(ref reader, next);
            reader.Read();
            if (found < 0)
            {
                reader.Skip();
                continue;
            }
            if (!fields[found].TryRead(ref reader, row))
                throw new JsonException($"$[{number}].{fields[found].Name} does not hold such a value");
            next = found + 1;
        }
        return row;
    }

    private int Find(ref Utf8JsonReader reader, int expected)
    {
        if (expected < fields.Length && reader.ValueTextEquals(fields[expected].Key))
            return expected;
        for (var i = 0; i < fields.Length; i++)
        {
            if (reader.ValueTextEquals(fields[i].Key))
                return i;
        }
        var name = reader.GetString();
        return Array.FindIndex(fields, field => field.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    private sealed class Field
    {
        private readonly FieldInfo field;
        private readonly TypeCode kind;

        public Field(FieldInfo field)
        {
            this.field = field;
            kind = Type.GetTypeCode(field.FieldType);   // of an enumeration that of its numbers
            Name = field.Name.Split('<', '>') is [_, var property, _] ? property : field.Name;   // a record keeps "Id" in "<Id>k__BackingField"
            Key = Encoding.UTF8.GetBytes(Name);
        }

        public string Name { get; }

        public byte[] Key { get; }

        public bool TryRead(ref Utf8JsonReader reader, object row)
        {
            object? value = (kind, reader.TokenType) switch
            {
                (TypeCode.Int32, JsonTokenType.Number) when reader.TryGetInt32(out var number) =>
                    field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, number) : number,
                (TypeCode.Single, JsonTokenType.Number) when reader.TryGetSingle(out var number) => number,
                (TypeCode.Boolean, JsonTokenType.True or JsonTokenType.False) => reader.GetBoolean(),
                (TypeCode.String, JsonTokenType.String) => reader.GetString(),
                _ => null,
            };
            if (value == null)
                return kind == TypeCode.String && reader.TokenType == JsonTokenType.Null;
            field.SetValue(row, value);
            return true;
        }
    }
}
