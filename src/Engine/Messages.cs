using System.Reflection;

namespace Engine;

/// <summary>
/// Calls a public method by its name on the components of an entity, for clips and particle systems that report to components beside them.
/// It is no error when none has the method.
/// </summary>
public static class Messages
{
    private static readonly Dictionary<(Type Type, string Method), Listener?> listeners = new(capacity: 2000);

    /// <summary>Calls the method on every component that has it; false when there is none.</summary>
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

    /// <summary>
    /// Looks up which components on the entity and above have the method. The first look-up takes long, so it is better done before the method is needed.
    /// </summary>
    internal static void Expect(Entity entity, string method)
    {
        for (var above = entity; above != null; above = above.Parent)
        {
            for (var i = 0; i < above.Components.Count; i++)
                Find(above.Components[i].GetType(), method);
        }
    }

    /// <summary>Whether a component on the entity has the method.</summary>
    public static bool Hears(this Entity entity, string method) =>
        entity.Components.Any(component => Find(component.GetType(), method) != null);

    private static bool Call(Component component, string method, object? argument)
    {
        var type = component.GetType();
        if (Find(type, method) is not { } listener)
            return false;
        try
        {
            listener.Call(component, argument);
        }
        catch (Exception exception)
        {
            Log.Error($"{type.Name}.{method} on {component.EntityOrNull?.Name}", exception);
        }
        return true;
    }

    private static Listener? Find(Type type, string method) =>
        listeners.TryGetValue((type, method), out var known) ? known : listeners[(type, method)] = LookFor(type, method);

    private static Listener? LookFor(Type type, string name)
    {
        var method = type.GetMember(name, MemberTypes.Method, BindingFlags.Instance | BindingFlags.Public)
            .Cast<MethodInfo>()
            .FirstOrDefault(candidate => candidate.GetParameters().Length <= 1 && candidate.ReturnType == typeof(void));
        if (method == null)
            return null;
        var listener = method.GetParameters() is [var parameter]
            ? typeof(Listener<,>).MakeGenericType(type, parameter.ParameterType)
            : typeof(Listener<>).MakeGenericType(type);
        return (Listener)Activator.CreateInstance(listener, method)!;
    }

    // Plain delegates, because reflection generates and compiles code at the second call of each method, which a fight would have to wait for.
    private abstract class Listener
    {
        public abstract void Call(Component component, object? argument);
    }

    private sealed class Listener<T>(MethodInfo method) : Listener
        where T : Component
    {
        private readonly Action<T> call = method.CreateDelegate<Action<T>>();

        public override void Call(Component component, object? argument) => call((T)component);
    }

    private sealed class Listener<T, TArgument>(MethodInfo method) : Listener
        where T : Component
    {
        private readonly Action<T, TArgument?> call = method.CreateDelegate<Action<T, TArgument?>>();

        public override void Call(Component component, object? argument) => call((T)component, argument == null ? default : (TArgument)argument);
    }
}
