using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine.UI.Layouts;

/// <summary>A field or property of a view class that a layout can fill.</summary>
internal sealed class ViewMember
{
    private readonly Action<object, object?> set;
    private readonly Func<object, object?> get;

    public ViewMember(FieldInfo field)
        : this(field, field.FieldType) => (set, get) = (field.SetValue, field.GetValue);

    public ViewMember(PropertyInfo property)
        : this(property, property.PropertyType) => (set, get) = (property.SetValue, property.GetValue);

    private ViewMember(MemberInfo member, Type type)
    {
        Name = member.Name;
        IsRequired = member.IsDefined(typeof(RequiredMemberAttribute));
        ItemType = type.IsArray ? type.GetElementType()
            : type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) ? type.GetGenericArguments()[0] : null;
        Type = Nullable.GetUnderlyingType(type) ?? type;
        (set, get) = (null!, null!);   // the two constructors above give them
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>What an array or list holds; null for anything else.</summary>
    public Type? ItemType { get; }

    public bool IsRequired { get; }

    public void Set(object view, object? value) => set(view, value);

    public bool IsFilled(object view) => get(view) is not (null or Array { Length: 0 });

    /// <summary>Fills an array or list in one go, in the order of its places.</summary>
    public void SetItems(object view, IReadOnlyList<object?> items)
    {
        var array = Array.CreateInstance(ItemType!, items.Count);
        for (var i = 0; i < items.Count; i++)
            array.SetValue(items[i], i);
        set(view, Type.IsAssignableFrom(array.GetType()) ? array : Activator.CreateInstance(Type, array));
    }

    /// <summary>Fills a value from the words of a layout; false when they do not suit its type.</summary>
    public bool TrySetWords(object view, string words)
    {
        try
        {
            set(view, Type.IsEnum ? Enum.Parse(Type, words) : Convert.ChangeType(words, Type, CultureInfo.InvariantCulture));
            return true;
        }
        catch (Exception exception) when (exception is FormatException or ArgumentException or InvalidCastException or OverflowException)
        {
            return false;
        }
    }
}
