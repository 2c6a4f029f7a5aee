using System.Reflection;

namespace Engine;

/// <summary>
/// Calls a public method by its name on the components of an entity: how clips and particle systems report to
/// whatever sits beside them. Nobody needs to answer.
/// </summary>
public static class Messages
{
    private static readonly Dictionary<(Type Type, string Method), MethodInvoker?> invokers = [];
    private static readonly Dictionary<(Type Type, string Method), bool> takesArgument = [];

    /// <summary>Calls the method on every component that has it and tells whether there was one.</summary>
    public static bool Send(this Entity entity, string method, object? argument = null)
    {
        var wasHeard = false;
        for (var i = 0; i < entity.Components.Count; i++)
            wasHeard |= Call(entity.Components[i], method, argument);
        return wasHeard;
    }

    /// <summary>As <see cref="Send"/>, on the entity and then on each of its parents.</summary>
    public static bool SendUpwards(this Entity entity, string method, object? argument = null)
    {
        var wasHeard = false;
        for (var above = entity; above != null; above = above.Parent)
            wasHeard |= above.Send(method, argument);
        return wasHeard;
    }

    /// <summary>Whether a component on the entity would answer.</summary>
    public static bool Hears(this Entity entity, string method) =>
        entity.Components.Any(component => FindInvoker(component.GetType(), method) != null);

    private static bool Call(Component component, string method, object? argument)
    {
        var type = component.GetType();
        if (FindInvoker(type, method) is not { } invoker)
            return false;
        try
        {
            if (takesArgument[(type, method)])
                invoker.Invoke(component, argument);
            else
                invoker.Invoke(component);
        }
        catch (Exception exception)
        {
            Log.Error($"{type.Name}.{method} on {component.EntityOrNull?.Name}", exception);
        }
        return true;
    }

    private static MethodInvoker? FindInvoker(Type type, string method) =>
        invokers.TryGetValue((type, method), out var known) ? known : LookFor(type, method);

    private static MethodInvoker? LookFor(Type type, string method)
    {
        var found = type.GetMember(method, MemberTypes.Method, BindingFlags.Instance | BindingFlags.Public)
            .Cast<MethodInfo>()
            .FirstOrDefault(candidate => candidate.GetParameters().Length <= 1);
        takesArgument[(type, method)] = found?.GetParameters().Length == 1;
        return invokers[(type, method)] = found == null ? null : MethodInvoker.Create(found);
    }
}
