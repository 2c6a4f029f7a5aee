namespace Game.Tables.Stats;

/// <summary>Whether a bonus is a share of the value or an amount of its own.</summary>
public enum AbilityBonusType
{
    Rate = 0,
    Flat = 1,
}
