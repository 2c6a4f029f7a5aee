using System.Reflection;

namespace Engine.UI.Layouts;

/// <summary>The fields and methods of a view class that layouts use. Looked up once for each class.</summary>
internal sealed class ViewClass
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly Dictionary<string, ViewMember> members = [];

    public ViewClass(Type type)
    {
        Type = type;
        for (var level = type; level != null && level != typeof(Component); level = level.BaseType)
        {
            foreach (var field in level.GetFields(Own))
            {
                if (field.Name[0] != '<')   // names like this belong to the compiler's fields for properties
                    members.TryAdd(field.Name, new ViewMember(field));
            }
            foreach (var property in level.GetProperties(Own))
            {
                if (property.CanWrite && property.CanRead && property.GetIndexParameters().Length == 0)
                    members.TryAdd(property.Name, new ViewMember(property));
            }
        }
        Required = [.. members.Values.Where(member => member.IsRequired)];
    }

    public Type Type { get; }

    public ViewMember[] Required { get; }

    public IEnumerable<ViewMember> Members => members.Values;

    public ViewMember? Find(string name) => members.GetValueOrDefault(name);

    public Component Create() => (Component)Activator.CreateInstance(Type, nonPublic: true)!;
}
