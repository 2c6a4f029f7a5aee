namespace Game.Tables.Monsters;

/// <summary>The rank of a monster.</summary>
public enum MonsterType
{
    Normal = 0,
    Elite = 1,
    Boss = 2,
}
