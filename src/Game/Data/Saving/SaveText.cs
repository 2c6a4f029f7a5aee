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
    // These members change with every save, even when the player has done nothing.
    private static readonly SearchValues<string> stamps = SearchValues.Create(["\"num\":", "\"updateAt\":"], StringComparison.Ordinal);

    private static readonly ConditionalWeakTable<object, Dictionary<string, JsonElement>> unknownMembers = [];   // for each record of a save, the members that this version does not know

    internal static readonly JsonSerializerOptions Options = new(RecordJson.Compact)
    {
        TypeInfoResolver = RecordJson.Compact.TypeInfoResolver!.WithAddedModifier(PassOverNulls).WithAddedModifier(KeepUnknown),
    };

    public static string Write(UserData data) => JsonSerializer.Serialize(data, Options);

    /// <summary>A copy of the run as it is now, which later changes don't touch.</summary>
    public static DungeonData Copy(DungeonData run) => JsonSerializer.Deserialize<DungeonData>(JsonSerializer.SerializeToUtf8Bytes(run, Options), Options)!;

    /// <summary>
    /// Writes, compares and reads a made-up save. The first time takes 0.1 s, which the player would otherwise notice at the first real save.
    /// </summary>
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

    /// <summary>A hash that is equal for two saves of this process when they differ only in their number and time.</summary>
    public static string ContentHash(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return "";
        var (length, hash) = (0, new HashCode());
        var rest = json.AsSpan();
        for (var start = rest.IndexOfAny(stamps); start >= 0; start = rest.IndexOfAny(stamps))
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

    // Old saves can hold null for members that were added later. These keep the value from their constructor, which is never null; null
    // entries of lists are dropped.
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

    // Keeps members that a newer version of the game has written, perhaps on another device, and writes them back.
    private static void KeepUnknown(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;
        var rest = type.CreateJsonPropertyInfo(typeof(Dictionary<string, JsonElement>), nameof(unknownMembers));
        rest.IsExtensionData = true;
        rest.Get = static record => unknownMembers.TryGetValue(record, out var members) ? members : null;
        rest.Set = static (record, members) => unknownMembers.AddOrUpdate(record, (Dictionary<string, JsonElement>)members!);
        type.Properties.Add(rest);
        type.OnDeserialized = DropBroken;
    }

    // Removes half of a surrogate pair, which is left when a text was cut there. It can be read but not written, so the whole save would fail.
    private static void DropBroken(object record)
    {
        try
        {
            if (unknownMembers.TryGetValue(record, out var members))
                JsonSerializer.SerializeToUtf8Bytes(members, RecordJson.Compact);
        }
        catch (JsonException)
        {
            unknownMembers.Remove(record);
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

    // Makes a record with an entry in each list, so that every kind of record is written once.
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
