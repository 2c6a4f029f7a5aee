using System.Collections.Concurrent;
using System.Reflection;

namespace Engine.UI.Layouts;

/// <summary>The view classes by name. Also finds or adds the component that a field of a view needs.</summary>
internal sealed class ViewClasses
{
    private static readonly ConcurrentDictionary<Type, ViewClass> known = [];   // kept for the whole process, because types never change

    private readonly Dictionary<string, Type> types = [];

    public void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsNested)
                types[type.Name] = type;
        }
    }

    /// <summary>Looks up these classes and all types that their fields need in the background, so that no frame has to wait for it.</summary>
    public Task LookUp(IEnumerable<string> names, Background background)
    {
        var wanted = names.Select(types.GetValueOrDefault).OfType<Type>().ToList();
        return background.Run(() => wanted.ForEach(LookUp));
    }

    /// <summary>The class with that name. A nested class is only found for a field of its type.</summary>
    public ViewClass? Find(string name, Type? wanted) =>
        wanted is { IsNested: true } && wanted.Name == name ? Of(wanted) : types.TryGetValue(name, out var type) ? Of(type) : null;

    /// <summary>Finds the object on the element that fits a field of this type, or adds it. Returns null when the element can offer none.</summary>
    public object? FindOrAdd(Entity element, Type wanted, LayoutLine line)
    {
        if (wanted == typeof(Entity))
            return element;
        if (wanted == typeof(Transform))
            return element.Transform;
        foreach (var component in element.Components)
        {
            if (wanted.IsInstanceOfType(component))
                return component;
        }
        if (element.Parent?.Get<ScrollView>() is { } scroll && scroll.Content.Entity == element && wanted.IsInstanceOfType(scroll))
            return scroll;
        if (wanted.IsAssignableTo(typeof(Graphic)) || wanted.IsAssignableTo(typeof(IPressArea)) || wanted.IsAssignableTo(typeof(LayoutGroup)))
        {
            if (FindBelow(element, wanted) is { } below)
                return below;
        }
        if (wanted.IsAbstract || !wanted.IsSubclassOf(typeof(Component)) || wanted.IsAssignableTo(typeof(Graphic)))
            return null;
        return AddPart(element, Of(wanted), line);
    }

    private static ViewClass Of(Type type) => known.GetOrAdd(type, static type => new ViewClass(type));

    private static void LookUp(Type type)
    {
        if (known.ContainsKey(type))
            return;
        foreach (var member in Of(type).Members)
        {
            if ((member.ItemType ?? member.Type) is { IsAbstract: false } part && part.IsSubclassOf(typeof(Component)))
                LookUp(part);
        }
    }

    private static Component? FindBelow(Entity element, Type wanted)
    {
        foreach (var child in element.Children)
        {
            foreach (var component in child.Components)
            {
                if (wanted.IsInstanceOfType(component))
                    return component;
            }
            if (FindBelow(child, wanted) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Adds a view that consists of one element, such as an icon: all required fields of its class are filled from that element.</summary>
    private Component AddPart(Entity element, ViewClass viewClass, LayoutLine line)
    {
        var part = element.Add(viewClass.Create());
        foreach (var member in viewClass.Required)
        {
            if (member.Type != viewClass.Type && FindOrAdd(element, member.Type, line) is { } control)
                member.Set(part, control);
            else
                Log.Error($"{line.Place}: {viewClass.Type.Name} needs '{member.Name}' ({member.Type.Name}), which a {line.Kind} cannot give");
        }
        return part;
    }
}
