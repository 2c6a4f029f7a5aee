namespace Game.Stats;

public static class FrameworkExtensions
{
    public static CombatRate? GetCombatRate(this IPoolable obj) => obj.GetService<CombatRate>();
}
