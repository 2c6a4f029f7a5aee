using Game.Stats;

namespace Game.Fights.Characters.Heroes;

/// <summary>A mode of the game in which the player has a hero.</summary>
public interface IHeroMode : ILeadsHero
{
    /// <summary>The hero in the scene; null until it is loaded.</summary>
    APlayer? Player { get; }

    // Not from the hero in the scene: he may be stronger by now than when he came, or another one goes.
    RunKit? ILeadsHero.PackForRun()
    {
        if (Player == null)
            return null;
        var stats = new StatsPlayer();
        stats.Calculate(DataBase.Current.SelectedHero);
        var health = stats.GetStatsHero().HealthMax;
        return new RunKit(
            health, health * stats.GetRelicValue(RelicActionType.EnterShield), NumberFormat.FloorToInt(stats.GetRelicValue(RelicActionType.EnterGold)));
    }
}
