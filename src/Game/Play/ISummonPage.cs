namespace Game.Play;

/// <summary>A page for summons, which also shows their results.</summary>
public interface ISummonPage
{
    int SummonId { get; }

    /// <summary>Called when the summon has been paid and its items have been given.</summary>
    void Summon(SummonResult result);
}
