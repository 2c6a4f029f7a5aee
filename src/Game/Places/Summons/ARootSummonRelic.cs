namespace Game.Places.Summons;

/// <summary>The hall in which monsters carry summoned relics past the hero.</summary>
public sealed class ARootSummonRelic : ARootSummon
{
    protected override (float Shortest, float Longest) Gap => (0.5f, 1.2f);
}
