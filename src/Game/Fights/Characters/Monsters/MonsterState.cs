namespace Game.Fights.Characters.Monsters;

public enum MonsterState
{
    /// <summary>The monster is still coming out of the ground.</summary>
    Spawn = 0,
    Patrol = 1,
    Chase = 2,
    Fire = 3,

    /// <summary>The monster flees for the rest of its life.</summary>
    Running = 4,
    Dead = 5,
}
