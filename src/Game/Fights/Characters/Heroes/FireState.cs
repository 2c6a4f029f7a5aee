namespace Game.Fights.Characters.Heroes;

public enum FireState
{
    NoneFire = 0,

    /// <summary>The hero fires the small weapon, which works while he walks.</summary>
    MovingFire = 1,

    /// <summary>The hero fires the large gun, for which he has to stand still.</summary>
    FixedFire = 2,
    Lobby = 3,
    BaseCamp = 4,
}
