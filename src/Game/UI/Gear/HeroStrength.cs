using Game.Fights;
using Game.Stats;

namespace Game.UI.Gear;

/// <summary>What has to be worked out anew when the hero wears something else.</summary>
public static class HeroStrength
{
    public static void RecalculateStats(this IPoolable view) => view.GetPlayer()?.RefreshStats();

    /// <summary>Also shows the player how much stronger he has become.</summary>
    public static void RecalculateStrength(this IPoolable view)
    {
        view.RecalculateStats();
        view.GetCombatRate()?.RecalculateCombatRate();
    }
}
