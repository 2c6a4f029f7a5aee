using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Zantor.Files;

namespace Game.Data.Saving;

/// <summary>The save as text, the same on this device and in the cloud.</summary>
public static class SaveText
{
    // They change with every save, also when the player has done nothing.
    private static readonly SearchValues<string> Stamps = SearchValues.Create(["\"num\":", "\"updateAt\":"], StringComparison.Ordinal);

    private static readonly ConditionalWeakTable<object, Dictionary<string, JsonElement>> unknown = [];   // members by record

    internal static readonly JsonSerializerOptions Options = new(RecordJson.Compact)
    {
        TypeInfoResolver = RecordJson.Compact.TypeInfoResolver!.WithAddedModifier(PassOverNulls).WithAddedModifier(KeepUnknown),
    };

    public static string Write(UserData data) => JsonSerializer.Serialize(data, Options);

    /// <summary>The run as it is now, whatever happens to it later.</summary>
    public static DungeonData Copy(DungeonData run) => JsonSerializer.Deserialize<DungeonData>(JsonSerializer.SerializeToUtf8Bytes(run, Options), Options)!;

    /// <summary>Writes, compares and reads a save of nobody. The first one takes 0.1 s, which a frame would have to wait for.</summary>
    public static void Practise()
    {
        var text = Write((UserData)Fill(typeof(UserData))!);
        ContentHash(text);
        Read(text);
    }

    /// <summary>Fails with a <see cref="JsonException"/> when the text is no save.</summary>
    public static UserData Read(string json) =>
        JsonSerializer.Deserialize<UserData>(json, Options)
            is { lobby: not null, tutorial: not null, record: not null, quest: not null, schedule: not null } data
            ? data
            : throw new JsonException("There is no whole save in the text");

    /// <summary>Equal for two saves of this process that differ in their number and time only.</summary>
    public static string ContentHash(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return "";
        var (length, hash) = (0, new HashCode());
        var rest = json.AsSpan();
        for (var start = rest.IndexOfAny(Stamps); start >= 0; start = rest.IndexOfAny(Stamps))
        {
            Add(rest[..start]);
            rest = SkipMember(rest[start..]);
        }
        Add(rest);
        return string.Create(CultureInfo.InvariantCulture, $"{length}:{hash.ToHashCode():X8}");

        void Add(ReadOnlySpan<char> part)
        {
            length += part.Length;
            hash.Add(string.GetHashCode(part));
        }
    }

    // Old saves hold nothing in the place of what came later. It stays as the constructor made it, which is never null, nor is what a list holds.
    private static void PassOverNulls(JsonTypeInfo type)
    {
        foreach (var member in type.Properties)
        {
            if (member.Set is { } set && !member.PropertyType.IsValueType)
                member.Set = (record, value) =>
                {
                    if (value == null)
                        return;
                    if (value is IList { IsFixedSize: false } list)
                        RemoveNulls(list);
                    set(record, value);
                };
        }
    }

    // A later version of the game has written them, perhaps on another device, and wants them back.
    private static void KeepUnknown(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;
        var rest = type.CreateJsonPropertyInfo(typeof(Dictionary<string, JsonElement>), nameof(unknown));
        rest.IsExtensionData = true;
        rest.Get = static record => unknown.TryGetValue(record, out var members) ? members : null;
        rest.Set = static (record, members) => unknown.AddOrUpdate(record, (Dictionary<string, JsonElement>)members!);
        type.Properties.Add(rest);
        type.OnDeserialized = DropBroken;
    }

    // Half a letter, as is left of a text that was cut there, can be read but not written, and with it the whole save.
    private static void DropBroken(object record)
    {
        try
        {
            if (unknown.TryGetValue(record, out var members))
                JsonSerializer.SerializeToUtf8Bytes(members, RecordJson.Compact);
        }
        catch (JsonException)
        {
            unknown.Remove(record);
        }
    }

    private static void RemoveNulls(IList list)
    {
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (list[i] == null)
                list.RemoveAt(i);
        }
    }

    // With something in each list, so that nothing is left to be written for the first time.
    private static object? Fill(Type type)
    {
        if (type == typeof(string))
            return "";
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(Fill(type.GetElementType()!), 0);
            return array;
        }
        var made = Activator.CreateInstance(type);
        if (made is IList list)
            list.Add(Fill(type.GetGenericArguments()[0]));
        else if (!type.IsValueType)
            Array.ForEach(type.GetFields(BindingFlags.Instance | BindingFlags.Public), field => field.SetValue(made, Fill(field.FieldType)));
        return made;
    }

    private static ReadOnlySpan<char> SkipMember(ReadOnlySpan<char> text)
    {
        text = text[(text.IndexOf(':') + 1)..].TrimStart().TrimStart('-').TrimStart("0123456789");
        return text.StartsWith(",") ? text[1..] : text;
    }
}
