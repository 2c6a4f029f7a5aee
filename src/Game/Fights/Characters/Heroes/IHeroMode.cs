namespace Game.Fights.Characters.Heroes;

/// <summary>A mode of the game in which the player has a hero.</summary>
public interface IHeroMode
{
    /// <summary>The hero in the scene; null until it is loaded.</summary>
    APlayer? Player { get; }
}
