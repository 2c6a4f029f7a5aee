namespace Game.Stats;

/// <summary>What a hero has by its stars, and what all heroes and companions owned add for everybody.</summary>
public sealed class StatsHeroStar(StatsHeroStar.Hero hero) : FrameworkObject, IStatsSource
{
    public readonly record struct Hero(int HeroId, int Star, float DamageUp, float HealthUp);

    public float GetFlat(StatsSecondaryType type) => Sum(type, AbilityBonusType.Flat);

    public float GetRate(StatsSecondaryType type) => Sum(type, AbilityBonusType.Rate) + type switch
    {
        StatsSecondaryType.Health => hero.HealthUp,
        StatsSecondaryType.Damage => hero.DamageUp,
        _ => 0,
    };

    private float Sum(StatsSecondaryType type, AbilityBonusType bonusType) =>
        AbilityQueries.SumStarAbilityBonus(this.GetTableStore(), hero.HeroId, hero.Star, type, bonusType);
}
