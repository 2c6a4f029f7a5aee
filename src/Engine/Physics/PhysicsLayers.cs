namespace Engine.Physics;

/// <summary>
/// The names of the layers on which entities stand. A name gets its index when it is first mentioned and keeps it as
/// long as the process runs, so masks may be built once and kept.
/// </summary>
public static class PhysicsLayers
{
    /// <summary>What <see cref="Find"/> answers for a name that nobody has mentioned.</summary>
    public const int Missing = -1;

    private const int Most = 31;
    private static readonly List<string> names = ["Default"];

    /// <summary>The layer of that name, for <see cref="Entity.Layer"/>.</summary>
    public static int Index(string name)
    {
        var index = names.IndexOf(name);
        if (index >= 0)
            return index;
        if (names.Count == Most)
            throw new InvalidOperationException($"No room for the layer '{name}': there are {Most} already");
        names.Add(name);
        return names.Count - 1;
    }

    /// <summary>As <see cref="Index"/>, but a name that is not in use yet stays so.</summary>
    public static int Find(string name) => names.IndexOf(name);

    /// <summary>One bit for each of the layers, as the queries want it.</summary>
    public static int Mask(params ReadOnlySpan<string> layerNames)
    {
        var mask = 0;
        foreach (var name in layerNames)
            mask |= 1 << Index(name);
        return mask;
    }
}
