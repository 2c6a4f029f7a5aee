namespace Engine;

/// <summary>
/// Finds components by class or interface. Look-ups below an entity run depth first in the order of the hierarchy, the
/// entity itself first; they see only active entities unless asked otherwise.
/// </summary>
public static class LookUps
{
    public static T? Get<T>(this Entity entity)
        where T : class
    {
        var components = entity.ComponentList;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is T found)
                return found;
        }
        return null;
    }

    public static T GetOrAdd<T>(this Entity entity)
        where T : Component, new() => entity.Get<T>() ?? entity.Add(new T());

    public static T? GetInChildren<T>(this Entity entity, bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !entity.ActiveInHierarchy)
            return null;
        if (entity.Get<T>() is { } own)
            return own;
        var children = entity.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].GetInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    public static T? GetInParents<T>(this Entity entity)
        where T : class
    {
        for (var above = entity; above != null; above = above.Parent)
        {
            if (above.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    public static List<T> GetAllInChildren<T>(this Entity entity, bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        entity.GetAllInChildren(found, includeInactive);
        return found;
    }

    /// <summary>Adds the components to a given list, for code that must not allocate.</summary>
    public static void GetAllInChildren<T>(this Entity entity, List<T> found, bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !entity.ActiveInHierarchy)
            return;
        var components = entity.ComponentList;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is T component)
                found.Add(component);
        }
        var children = entity.ChildList;
        for (var i = 0; i < children.Count; i++)
            children[i].GetAllInChildren(found, includeInactive);
    }

    /// <summary>The first entity below this one that has the name, even if it is inactive.</summary>
    public static Entity? FindChild(this Entity entity, string name)
    {
        var children = entity.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Name == name)
                return children[i];
            if (children[i].FindChild(name) is { } found)
                return found;
        }
        return null;
    }
}
