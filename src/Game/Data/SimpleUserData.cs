namespace Game.Data;

/// <summary>A copy of the save in one glance.</summary>
public readonly record struct SimpleUserData(int SelectHeroId, int CombatRate, string SignupAt, string LoginAt);
