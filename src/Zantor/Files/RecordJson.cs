using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Zantor.Files;

/// <summary>
/// How records look as JSON. Their members are the public fields and the parameters of a positional record, in declared
/// order and named exactly so; other properties are computed and stay out. Enumerations are numbers. Reading accepts
/// another case, passes over unknown members and leaves missing ones as the constructor made them.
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
        // A number that went wrong must not make a save impossible.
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
