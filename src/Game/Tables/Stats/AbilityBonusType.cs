namespace Game.Tables.Stats;

/// <summary>Whether a bonus is a share of the stat or a fixed amount.</summary>
public enum AbilityBonusType
{
    Rate = 0,
    Flat = 1,
}
