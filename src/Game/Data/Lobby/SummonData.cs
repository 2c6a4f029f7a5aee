namespace Game.Data.Lobby;

/// <summary>Progress of one kind of summon.</summary>
public sealed class SummonData
{
    public int summonId;
    public int exp;

    public static SummonData Default(int id) => new() { summonId = id };
}
