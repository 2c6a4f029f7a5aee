using System.Collections;
using System.Reflection;

namespace Game.Tests.Data;

/// <summary>Makes a save in which every field of every record holds something, with lists of a given length.</summary>
internal static class SampleSave
{
    public static UserData Make(int listLength)
    {
        var next = 0;
        return (UserData)Fill(typeof(UserData), listLength, ref next);
    }

    private static object Fill(Type type, int listLength, ref int next)
    {
        next++;
        if (Nullable.GetUnderlyingType(type) is { } value)
            return Fill(value, listLength, ref next);
        if (type == typeof(string))
            return $"text {next}";
        if (type == typeof(bool))
            return true;
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(next % Enum.GetValues(type).Length)!;
        if (type.IsPrimitive)
            return Convert.ChangeType(next, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 5);
            for (var i = 0; i < array.Length; i++)
                array.SetValue(Fill(type.GetElementType()!, listLength, ref next), i);
            return array;
        }
        var made = Activator.CreateInstance(type)!;
        if (made is IList list)
        {
            for (var i = 0; i < listLength; i++)
                list.Add(Fill(type.GetGenericArguments()[0], listLength, ref next));
            return made;
        }
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            field.SetValue(made, Fill(field.FieldType, listLength, ref next));
        return made;
    }
}
