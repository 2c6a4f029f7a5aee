namespace Game.Data;

/// <summary>The few values of a save by which the player can tell two copies apart.</summary>
public readonly record struct SimpleUserData(int SelectHeroId, int CombatRate, string SignupAt, string LoginAt);
