namespace MeasureProgram;

/// <summary>What is played, by somebody who is as strong as a dungeon asks for.</summary>
/// <param name="Dungeon">a dungeon, a side run or the tower</param>
/// <param name="Strength">the dungeon that asks for the player's power; 0 for the one that is played or that opens it</param>
/// <param name="Seed">another one gives another map, other loot and other mistakes</param>
/// <param name="BossTries">0 for the whole run; else its boss alone, who is new to the player, so many times one after another</param>
/// <param name="Room">the only one that is played, if not empty: the name of its map</param>
/// <param name="IsNew">whether the player has met none of its attacks before; else he knows all by heart</param>
/// <param name="Gun">which he holds in a single fight; 0 for a usual one. Without the name of a room he is in one of the dungeon's, which the seed chooses</param>
/// <param name="IsHard">whether he takes the hard way in each stage that has one</param>
public sealed record Order(int Dungeon, int Strength, int Seed, int BossTries = 0, string Room = "", bool IsNew = false, int Gun = 0, bool IsHard = false)
{
    public bool IsOneFight => BossTries > 0 || Room.Length > 0 || Gun > 0;
}

/// <summary>A room in which the hero fought or was hurt.</summary>
/// <param name="Room">the name of its map</param>
/// <param name="Type">what it is there for</param>
/// <param name="FightSeconds">from the first monster to the last; 0 without a fight</param>
/// <param name="HealthLost">in whole lives</param>
/// <param name="Wounds">the same by the attacks that have done it</param>
/// <param name="IdleSeconds">the longest time in which its boss did nothing at all</param>
/// <param name="FeverSeconds">of the fight, with the hero in a fever</param>
public sealed record Stay(string Room, RoomType Type, double FightSeconds, float HealthLost, Dictionary<string, float> Wounds, double IdleSeconds = 0, double FeverSeconds = 0);

/// <summary>How it went.</summary>
/// <param name="Order">what was asked for</param>
/// <param name="Power">of the player</param>
/// <param name="IsWon">whether he came home in time and without a single death</param>
/// <param name="Seconds">of game</param>
/// <param name="Floors">of the tower that were climbed</param>
/// <param name="Stays">in order</param>
/// <param name="Trouble">what went wrong, if the run came to no end</param>
/// <param name="Gun">that was asked for</param>
/// <param name="LowestHealth">the least that he had left at any moment, against all</param>
public sealed record Run(Order Order, int Power, bool IsWon, double Seconds, int Floors, List<Stay> Stays, string Trouble = "", RowWeaponNew Gun = default, float LowestHealth = 1);
