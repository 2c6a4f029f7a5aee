using System.Numerics;

namespace Game.Fights.Weapons;

/// <summary>The places in the loaded rooms where something can strike or monsters can appear.</summary>
public sealed class MapNodes
{
    /// <summary>Tells whether a place is in the room of the current fight. Rooms that the hero has left stay loaded, and their places must not be used.</summary>
    public Predicate<SceneObject> IsHere { get; set; } = static _ => true;

    internal List<AMapDamageNode> DamageNodes { get; } = [];

    internal List<AMapSummonNode> SummonNodes { get; } = [];
}

public static class MapNodesExtensions
{
    public static void AddMapDamageNode(this IFightMode mode, AMapDamageNode node) => Add(mode.MapNodes.DamageNodes, node);

    public static void AddMapSummonNode(this IFightMode mode, AMapSummonNode node) => Add(mode.MapNodes.SummonNodes, node);

    public static void RemoveMapDamageNode(this IFightMode mode, AMapDamageNode node) => mode.MapNodes.DamageNodes.Remove(node);

    public static void RemoveMapSummonNode(this IFightMode mode, AMapSummonNode node) => mode.MapNodes.SummonNodes.Remove(node);

    /// <summary>A random place in the room where a rock can fall; null in a room without any.</summary>
    public static AMapDamageNode? PickMapDamageNode(this IFightMode mode) =>
        mode.MapNodes.DamageNodes.FindAll(mode.MapNodes.IsHere) is { Count: > 0 } nodes ? Random.OneOf(nodes) : null;

    /// <summary>Different places where called monsters can appear, in random order: at most <paramref name="count"/> of them, or all for a count of 0.</summary>
    public static IEnumerable<Vector3> GetSummonPositions(this IFightMode mode, int count) => Random
        .Pick(mode.MapNodes.SummonNodes.FindAll(node => node.Exists() && mode.MapNodes.IsHere(node)), count > 0 ? count : int.MaxValue)
        .Select(node => node.Transform.Position);

    private static IRandom Random => Framework.GetInstance().GetRandom();

    private static void Add<T>(List<T> nodes, T node)
    {
        if (!nodes.Contains(node))
            nodes.Add(node);
    }
}
