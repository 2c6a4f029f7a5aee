namespace Game.Fights.Characters.Heroes;

/// <summary>What a hero does with its weapons.</summary>
public enum FireState
{
    NoneFire = 0,

    /// <summary>Fires the small weapon, which works while walking.</summary>
    MovingFire = 1,

    /// <summary>Fires the large gun, for which the hero has to stand still.</summary>
    FixedFire = 2,
    Lobby = 3,
    BaseCamp = 4,
}
