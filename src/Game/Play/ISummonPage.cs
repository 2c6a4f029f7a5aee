namespace Game.Play;

/// <summary>A page on which something is summoned. It shows what came.</summary>
public interface ISummonPage
{
    /// <summary>The number of the summon in the tables.</summary>
    int SummonId { get; }

    /// <summary>Called when the summon is paid and given.</summary>
    void Summon(SummonResult result);
}
