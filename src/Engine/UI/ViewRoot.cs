namespace Engine.UI;

/// <summary>Marks the root entity of a view. Its layout names fields and methods of the class that is on this entity.</summary>
internal sealed class ViewRoot : Component
{
    /// <summary>Calls a method of the view that an element belongs to, or of the nearest view around it that has the method.</summary>
    public static void Call(Entity element, string method, string? word)
    {
        for (var root = element.GetInParents<ViewRoot>(); root != null; root = root.Entity.Parent?.GetInParents<ViewRoot>())
        {
            if (!root.Entity.Hears(method))
                continue;
            root.Entity.Send(method, word);
            return;
        }
        Log.Warning($"{element.Name}: no view around it has a method {method}");
    }
}
