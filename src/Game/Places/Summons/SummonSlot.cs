namespace Game.Places.Summons;

/// <summary>The item that one monster of a summon carries, and whether the player gets it or only sees it escape.</summary>
public sealed record SummonSlot(Drop Drop, bool IsReward);
