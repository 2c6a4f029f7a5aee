using Game.Fights.Characters.Heroes;
using Game.Fights.Weapons;

namespace Game.Fights;

public interface IFightMode : IHeroMode
{
    MapNodes MapNodes { get; }

    /// <summary>Takes some of an item from the player. Returns false when the player has too little of it.</summary>
    bool UseItem(int itemId, int amount);
}
