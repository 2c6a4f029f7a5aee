namespace Game.Tables.Stats;

/// <summary>A bonus that a hero or moving weapon has from a star, or from a grade, on.</summary>
public readonly record struct RowAbility(
    int Id, // item
    int Star, // 0 when the grade unlocks it
    ItemGrade Grade, // None when the star unlocks it
    StatsSecondaryType SecondaryType,
    AbilityBonusType BonusType,
    float Value,
    string Name, string Desc) : ITableRow // text keys
{
    public bool IsValid() => Id > 0;
}
