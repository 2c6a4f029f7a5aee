using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine.UI.Layouts;

/// <summary>A field or property of a view class that a layout can set.</summary>
internal sealed class ViewMember
{
    private readonly Action<object, object?> set;
    private readonly Func<object, object?> get;

    public ViewMember(FieldInfo field)
        : this(field, field.FieldType, field.SetValue, field.GetValue) { }

    public ViewMember(PropertyInfo property)
        : this(property, property.PropertyType, property.SetValue, property.GetValue) { }

    private ViewMember(MemberInfo member, Type type, Action<object, object?> set, Func<object, object?> get)
    {
        (this.set, this.get) = (set, get);
        Name = member.Name;
        IsRequired = member.IsDefined(typeof(RequiredMemberAttribute));
        ItemType = type.IsArray ? type.GetElementType()
            : type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) ? type.GetGenericArguments()[0] : null;
        Type = Nullable.GetUnderlyingType(type) ?? type;
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>The type of the entries of an array or list; null for any other member.</summary>
    public Type? ItemType { get; }

    public bool IsRequired { get; }

    public void Set(object view, object? value) => set(view, value);

    public bool IsFilled(object view) => get(view) is not (null or Array { Length: 0 });

    /// <summary>Sets an array or list with all its entries, in the order of their indices.</summary>
    public void SetItems(object view, IReadOnlyList<object?> items)
    {
        var array = Array.CreateInstance(ItemType!, items.Count);
        for (var i = 0; i < items.Count; i++)
            array.SetValue(items[i], i);
        set(view, Type.IsAssignableFrom(array.GetType()) ? array : Activator.CreateInstance(Type, array));
    }

    /// <summary>Sets a value from the text of a layout; false when the text does not fit the type.</summary>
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
