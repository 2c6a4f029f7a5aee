using System.Collections.Concurrent;
using System.Reflection;

namespace Engine.UI.Layouts;

/// <summary>The view classes by name, and how a field of any type gets its control.</summary>
internal sealed class ViewClasses
{
    private static readonly ConcurrentDictionary<Type, ViewClass> known = [];   // types stay the same as long as the process

    private readonly Dictionary<string, Type> types = [];

    public void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsNested)
                types[type.Name] = type;
        }
    }

    /// <summary>Looks up these classes, and all that their fields want, before a frame needs them.</summary>
    public Task LookUp(IEnumerable<string> names, Background background)
    {
        var wanted = names.Select(types.GetValueOrDefault).OfType<Type>().ToList();
        return background.Run(() => wanted.ForEach(LookUp));
    }

    /// <summary>The class of a name. One that stands inside another is only known to the fields that want it.</summary>
    public ViewClass? Find(string name, Type? wanted) =>
        wanted is { IsNested: true } && wanted.Name == name ? Of(wanted) : types.TryGetValue(name, out var type) ? Of(type) : null;

    /// <summary>What a field of this type gets from an element; null when the element cannot give it.</summary>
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

    /// <summary>A view of a single part, such as an icon: the element itself is that part.</summary>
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
