namespace Game.Places.Summons;

/// <summary>What one figure of a summon carries, and whether the player gets it or only sees it get away.</summary>
public sealed record SummonSlot(Drop Drop, bool IsReward);
