using System.Reflection;
using Game.Start;

namespace Game.Tests.Rooms;

/// <summary>Counts all components and listeners in the game, to find out what a room or mode has left behind.</summary>
internal static class Remains
{
    /// <summary>The end of the names of objects that wait in a pool. There may be as many as were ever needed at once.</summary>
    public const string Waiting = "_Restored";

    private const BindingFlags Everything = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Assembly[] ours = [typeof(Runtime).Assembly, typeof(Framework).Assembly, typeof(GameFramework).Assembly];

    /// <summary>Counts components by their class, and listeners by the event.</summary>
    public static Dictionary<string, int> Count(TestGame game)
    {
        var counts = new Dictionary<string, int>();
        foreach (var component in game.FindAll<Component>(includeInactive: true).Where(static component => !IsWaiting(component.Entity)))
        {
            Add(component.GetType().Name, 1);
            for (var type = component.GetType(); type != null && ours.Contains(type.Assembly); type = type.BaseType)
                CountListeners(type, component);
        }
        foreach (var type in ours.SelectMany(assembly => assembly.GetTypes()).Where(type => !type.ContainsGenericParameters && !type.Name.StartsWith('<')))
            CountListeners(type, null);
        foreach (var part in new object[] { game.Runtime, game.Runtime.Application, game.Runtime.Screen, game.Runtime.Input, game.Runtime.Clock, game.Runtime.Scenes })
            CountListeners(part.GetType(), part);
        Add("sounds that play", game.Runtime.Sound.VoiceCount);
        return counts;

        void CountListeners(Type type, object? owner)
        {
            foreach (var field in type.GetFields(Everything | (owner == null ? BindingFlags.Static : BindingFlags.Instance)))
            {
                if (typeof(Delegate).IsAssignableFrom(field.FieldType) && field.GetValue(owner) is Delegate listeners)
                    Add($"{type.Name}.{field.Name}", listeners.GetInvocationList().Length);
            }
        }

        void Add(string name, int count) => counts[name] = counts.GetValueOrDefault(name) + count;
    }

    /// <summary>Finds everything of which there is more than before.</summary>
    public static List<string> FindMore(Dictionary<string, int> before, Dictionary<string, int> after) =>
        [.. after.Where(one => one.Value > before.GetValueOrDefault(one.Key)).Select(one => $"{one.Key} {before.GetValueOrDefault(one.Key)} -> {one.Value}")];

    private static bool IsWaiting(Entity entity) => entity.Parent is { } parent ? IsWaiting(parent) : entity.Name.EndsWith(Waiting, StringComparison.Ordinal);
}
