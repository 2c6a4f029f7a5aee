namespace Game.Places.Summons;

/// <summary>The hall for summons of relics.</summary>
public sealed class ARootSummonRelic : ARootSummon
{
    protected override (float Shortest, float Longest) Gap => (0.5f, 1.2f);
}
