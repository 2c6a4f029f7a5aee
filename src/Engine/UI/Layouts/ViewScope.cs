namespace Engine.UI.Layouts;

/// <summary>The view to which the current lines belong. Sets each member of its class to the element with the same name.</summary>
internal sealed class ViewScope(ViewClasses classes, Entity root, ViewClass? viewClass, string place, Action<LayoutLine, string, Type>? leaveOut)
{
    private readonly Component? view = viewClass == null ? null : root.Add(viewClass.Create());
    private Dictionary<ViewMember, SortedDictionary<int, object?>>? lists;

    /// <summary>False when the view has no class; the layout then shows its examples.</summary>
    public bool HasView => view != null;

    /// <summary>The type of the first member of the view's class that has one of the line's names; null when there is none.</summary>
    public Type? WantedType(LayoutLine line)
    {
        foreach (var name in line.Names)
        {
            if (Find(name, out _) is { } member)
                return member.ItemType ?? member.Type;
        }
        return null;
    }

    public void Bind(LayoutLine line, Entity element)
    {
        foreach (var name in line.Names)
        {
            if (Find(name, out var index) is not { } member)
            {
                if (viewClass != null)
                    leaveOut?.Invoke(line, name, viewClass.Type);
                continue;
            }
            if (classes.FindOrAdd(element, (index == null ? null : member.ItemType) ?? member.Type, line) is not { } control)
                Log.Error($"{line.Place}: {name} is a {member.Type.Name}, which a {line.Kind} cannot be");
            else if (index == null)
                member.Set(view!, control);
            else
                AddItem(member, index.Value, control);
        }
    }

    /// <summary>Sets a member to a value from the layout, such as <c>.id=9903</c>.</summary>
    public void SetValue(LayoutLine line, string name, string words)
    {
        if (view == null)
            return;
        if (viewClass!.Find(name) is not { } member)
            Log.Warning($"{line.Place}: {viewClass.Type.Name} has no {name}");
        else if (!member.TrySetWords(view, words))
            Log.Error($"{line.Place}: '{words}' is no {member.Type.Name} for {name}");
    }

    /// <summary>Gives the view its arrays and lists, and reports members that are required but missing in the layout.</summary>
    public void Complete()
    {
        if (view == null)
            return;
        foreach (var (member, items) in lists ?? [])
            member.SetItems(view, [.. items.Values]);
        foreach (var member in viewClass!.Required)
        {
            if (!member.IsFilled(view))
                Log.Error($"{place}: {viewClass.Type.Name} needs '{member.Name}' ({member.Type.Name}), which no line gives");
        }
    }

    private ViewMember? Find(string name, out int? index)
    {
        index = null;
        if (viewClass == null)
            return null;
        if (name.EndsWith(']') && name.IndexOf('[') is > 0 and var bracket)
        {
            index = int.TryParse(name.AsSpan(bracket + 1, name.Length - bracket - 2), out var number) ? number : 0;
            name = name[..bracket];
        }
        return viewClass.Find(name) is { } member && (index == null) == (member.ItemType == null) ? member : null;
    }

    private void AddItem(ViewMember member, int index, object control)
    {
        lists ??= [];
        if (!lists.TryGetValue(member, out var items))
            lists.Add(member, items = []);
        items[index] = control;
    }
}
