namespace Game.Play;

/// <summary>A page on which something is summoned. It shows what came.</summary>
public interface ISummonPage
{
    /// <summary>The number of the summon in the tables.</summary>
    int SummonId { get; }

    /// <summary>Called when the summon is paid and given.</summary>
    void Summon(SummonResult result);

    /// <summary>Called when the player lacks keys, which he would find in a dungeon.</summary>
    void OfferWayToKeys();

    /// <summary>Called when he lacks gems, which the shop sells.</summary>
    void OfferGems();
}
