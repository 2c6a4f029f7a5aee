namespace Game.Tables.Summons;

/// <summary>What a summon brought.</summary>
public sealed class SummonResult(int multiply)
{
    /// <summary>Set by the caller once the price is paid and the drops are given.</summary>
    public bool Completed;

    public readonly int Multiply = multiply;
    public readonly List<Drop> Drops = [];

    /// <summary>Shown as figures that get away; never given.</summary>
    public readonly List<Drop> DecoyDrops = [];

    /// <summary>Earned by all pulls, given or not.</summary>
    public int Exp;
}
