namespace MeasureProgram;

/// <summary>What to play, with the power that some dungeon requires.</summary>
/// <param name="Dungeon">a dungeon, a side run or the tower</param>
/// <param name="Strength">the dungeon whose required power the player has; 0 for the one that is played or that unlocks it</param>
/// <param name="Seed">another seed gives another map, other loot and other mistakes</param>
/// <param name="BossTries">0 for the whole run; otherwise only its boss, unknown to the player, with this many tries in a row</param>
/// <param name="Room">the name of the only room to play; empty for the whole run</param>
/// <param name="IsNew">whether the player has met none of the attacks before; otherwise he knows them all</param>
/// <param name="Gun">the gun for a single fight; 0 for a usual one. Without a room, the seed chooses one of the dungeon's</param>
/// <param name="IsHard">whether the player chooses hard mode in each stage that has it</param>
/// <param name="IsFearless">whether the player never dodges</param>
public sealed record Order(int Dungeon, int Strength, int Seed, int BossTries = 0, string Room = "", bool IsNew = false, int Gun = 0, bool IsHard = false, bool IsFearless = false)
{
    public bool IsOneFight => BossTries > 0 || Room.Length > 0 || Gun > 0;
}

/// <summary>The result of a room in which the hero fought or was hurt.</summary>
/// <param name="Room">the name of its map</param>
/// <param name="Type">the purpose of the room</param>
/// <param name="FightSeconds">from the first monster to the last; 0 without a fight</param>
/// <param name="HealthLost">1 for the hero's full health</param>
/// <param name="Wounds">the lost health by the attacks that have caused it</param>
/// <param name="IdleSeconds">the longest time in which the boss did nothing</param>
/// <param name="FeverSeconds">the part of the fight in which the hero had a fever</param>
public sealed record Stay(string Room, RoomType Type, double FightSeconds, float HealthLost, Dictionary<string, float> Wounds, double IdleSeconds = 0, double FeverSeconds = 0);

/// <param name="Order">what was played</param>
/// <param name="Power">the player's power</param>
/// <param name="IsWon">whether the player finished in time and without dying</param>
/// <param name="Seconds">in game time</param>
/// <param name="Floors">the floors of the tower that were cleared</param>
/// <param name="Stays">the rooms, in order</param>
/// <param name="Trouble">the reason when the run could not be finished</param>
/// <param name="Gun">the name of the gun that was asked for</param>
/// <param name="LowestHealth">the lowest health during the run, relative to full health</param>
public sealed record Run(Order Order, int Power, bool IsWon, double Seconds, int Floors, List<Stay> Stays, string Trouble = "", RowWeaponNew Gun = default, float LowestHealth = 1);
