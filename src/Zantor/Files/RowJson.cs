using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Zantor.Files;

/// <summary>
/// Reads arrays of table rows. Rows hold only plain values, so the same code serves all types. The ordinary reader would generate code for
/// each of some eighty types, which takes longer than the reading itself.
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
    /// Returns the rows as an array of their type; null for the text "null". Unknown keys are ignored, and fields without a key stay empty.
    /// Throws a <see cref="JsonException"/> when a value does not fit.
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
        reader.Read();   // throws when more text follows after the rows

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
        var next = 0;   // the field that is expected next, because keys are mostly in the order of the fields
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
            kind = Type.GetTypeCode(field.FieldType);   // the type of the value; for an enumeration, the type of its numbers
            // The compiler stores a record's "Id" in "<Id>k__BackingField".
            Name = field.Name.Split('<', '>') is [_, var property, _] ? property : field.Name;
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
