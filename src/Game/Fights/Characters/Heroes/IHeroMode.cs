namespace Game.Fights.Characters.Heroes;

/// <summary>A mode of the game in which the player has a hero.</summary>
public interface IHeroMode : ILeadsHero
{
    /// <summary>The hero in the scene; null until it is loaded.</summary>
    APlayer? Player { get; }

    RunKit? ILeadsHero.PackForRun()
    {
        if (Player is not { } hero)
            return null;
        hero.RefreshStats();   // the player may have made it stronger since it came
        return new RunKit(
            hero.MaxHealth(),
            hero.MaxHealth() * hero.Stats.GetRelicValue(RelicActionType.EnterShield),
            NumberFormat.FloorToInt(hero.Stats.GetRelicValue(RelicActionType.EnterGold)));
    }

    void ILeadsHero.RefreshHero() => Player?.RefreshStats();
}
