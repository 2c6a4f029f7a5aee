using Game.Stats;

namespace Game.Fights.Characters.Heroes;

/// <summary>A mode of the game in which the player has a hero.</summary>
public interface IHeroMode : ILeadsHero
{
    /// <summary>The hero in the scene; null until it is loaded.</summary>
    APlayer? Player { get; }

    // What the hero takes into a run is worked out from the save, not from the hero in the scene, who may be weaker by now or not the one chosen for the run.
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
