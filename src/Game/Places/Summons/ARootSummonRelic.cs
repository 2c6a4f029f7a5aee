namespace Game.Places.Summons;

public sealed class ARootSummonRelic : ARootSummon
{
    protected override (float Shortest, float Longest) Gap => (0.5f, 1.2f);
}
