namespace Engine.Physics;

/// <summary>
/// The names of the physics layers. A name gets its index when it is first used and keeps it as long as the process runs, so masks can be
/// built once and kept.
/// </summary>
public static class PhysicsLayers
{
    private const int Most = 31;
    private static readonly List<string> names = ["Default"];

    /// <summary>The index of the layer with this name, for <see cref="Entity.Layer"/>.</summary>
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

    /// <summary>A mask for queries, with one bit for each of these layers.</summary>
    public static int Mask(params ReadOnlySpan<string> layerNames)
    {
        var mask = 0;
        foreach (var name in layerNames)
            mask |= 1 << Index(name);
        return mask;
    }
}
