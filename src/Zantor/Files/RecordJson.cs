using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Zantor.Files;

/// <summary>
/// How records are written as JSON. Their members are the public fields and the parameters of positional records, in declared order and
/// with unchanged names; other properties are left out. Enumerations are numbers. Reading ignores case and unknown members, and missing
/// members keep the value from the constructor.
/// </summary>
public static class RecordJson
{
    public static readonly JsonSerializerOptions Compact = MakeOptions(indented: false);

    public static readonly JsonSerializerOptions Indented = MakeOptions(indented: true);

    private static JsonSerializerOptions MakeOptions(bool indented) => new()
    {
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepMembers } },
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        // NaN and infinity are allowed, so that a faulty number does not prevent saving.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        WriteIndented = indented,
        NewLine = "\n",
    };

    private static void KeepMembers(JsonTypeInfo type)
    {
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            if (type.Properties[i].AttributeProvider is PropertyInfo property && !IsPositional(property))
                type.Properties.RemoveAt(i);
        }
    }

    private static bool IsPositional(PropertyInfo property) =>
        property.SetMethod?.ReturnParameter.GetRequiredCustomModifiers().Contains(typeof(IsExternalInit)) == true;
}
