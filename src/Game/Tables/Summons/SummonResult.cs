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

    /// <summary>The heroes among them.</summary>
    public readonly List<SummonedHero> Heroes = [];

    /// <summary>Earned by all pulls, given or not.</summary>
    public int Exp;
}

/// <param name="Id">the hero</param>
/// <param name="Amount">how many of it came</param>
/// <param name="Medal">what the known ones were turned into</param>
/// <param name="Medals">how much of that, 0 when all were new</param>
public readonly record struct SummonedHero(int Id, int Amount, int Medal, int Medals);
