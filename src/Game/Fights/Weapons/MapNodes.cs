using System.Numerics;

namespace Game.Fights.Weapons;

/// <summary>The places of the rooms that are loaded at which something can strike or somebody can appear.</summary>
public sealed class MapNodes
{
    private readonly List<AMapDamageNode> damageNodes = [];
    private readonly List<AMapSummonNode> summonNodes = [];

    public bool HasDamageNodes => damageNodes.Count > 0;

    public void Add(AMapDamageNode node)
    {
        if (!damageNodes.Contains(node))
            damageNodes.Add(node);
    }

    public void Add(AMapSummonNode node)
    {
        if (!summonNodes.Contains(node))
            summonNodes.Add(node);
    }

    public void Remove(AMapDamageNode node) => damageNodes.Remove(node);

    public void Remove(AMapSummonNode node) => summonNodes.Remove(node);

    public AMapDamageNode PickDamageNode() => damageNodes.Count > 0
        ? Framework.GetInstance().GetRandom().OneOf(damageNodes)
        : throw new InvalidOperationException("Pick map damage point");

    /// <summary>Different places in any order, so many at most; all for a count of 0.</summary>
    public IEnumerable<Vector3> GetSummonPositions(int count) => Framework.GetInstance().GetRandom()
        .Pick(summonNodes.Where(node => node.Exists()).ToList(), count > 0 ? count : int.MaxValue)
        .Select(node => node.Transform.Position);
}
