namespace Game.Tables.Summons;

public sealed class SummonResult(int multiply)
{
    /// <summary>Whether the summon's price is paid and its drops are given. Set by the caller.</summary>
    public bool Completed;

    public readonly int Multiply = multiply;
    public readonly List<Drop> Drops = [];

    /// <summary>What the player has missed. Shown as carriers that get away, and never given.</summary>
    public readonly List<Drop> DecoyDrops = [];

    /// <summary>The heroes among <see cref="Drops"/>.</summary>
    public readonly List<SummonedHero> Heroes = [];

    /// <summary>The experience of all draws, given or not.</summary>
    public int Exp;
}

/// <param name="Id">the hero</param>
/// <param name="Amount">how many of this hero were drawn</param>
/// <param name="Medal">the item that replaces a hero whom the player already has</param>
/// <param name="Medals">the amount of that item; 0 if all were new</param>
public readonly record struct SummonedHero(int Id, int Amount, int Medal, int Medals);
