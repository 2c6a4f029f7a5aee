using Game.Fights.Characters.Heroes;
using Game.Fights.Weapons;

namespace Game.Fights;

/// <summary>A mode of the game in which the hero fights.</summary>
public interface IFightMode : IHeroMode
{
    MapNodes MapNodes { get; }

    /// <summary>Pays with something that the player has; false when there is too little of it.</summary>
    bool UseItem(int itemId, int amount);
}
