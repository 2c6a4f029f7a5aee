namespace Game.Stats;

/// <summary>The bonuses of the hero's own stars, and those of all heroes and companions that the player owns.</summary>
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
