namespace Engine.UI;

/// <summary>Marks the entity on which the names and methods of a view's lines are looked for.</summary>
internal sealed class ViewRoot : Component
{
    /// <summary>Calls a method of the view that a line belongs to, or of the nearest one around it that has it.</summary>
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
