namespace Game.Data.Lobby;

/// <summary>The fortune wheel and what its last turn gave.</summary>
public sealed class FortuneData
{
    public bool Ready;
    public int Exp;      // turns so far
    public int BuffId;
    public int ItemId;
    public int ItemAmount;

    public static FortuneData Default() => new();
}
