namespace Game.Play;

public interface ISummonPage
{
    int SummonId { get; }

    /// <summary>Called when the summon has been paid and its items have been given.</summary>
    void Summon(SummonResult result);
}
