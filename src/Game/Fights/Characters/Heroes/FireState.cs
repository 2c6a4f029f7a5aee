namespace Game.Fights.Characters.Heroes;

/// <summary>What a hero does with its weapons.</summary>
public enum FireState
{
    NoneFire = 0,

    /// <summary>The weapon for the way.</summary>
    MovingFire = 1,

    /// <summary>The large gun, for which it has to stand.</summary>
    FixedFire = 2,
    Lobby = 3,
    BaseCamp = 4,
}
