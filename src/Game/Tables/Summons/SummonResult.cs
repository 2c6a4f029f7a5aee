namespace Game.Tables.Summons;

public sealed class SummonResult(int multiply)
{
    /// <summary>Whether the player has paid for the summon and got the drops. Set by the code that has started it.</summary>
    public bool Completed;

    public readonly int Multiply = multiply;
    public readonly List<Drop> Drops = [];

    /// <summary>Draws that the player does not get. They are shown as carriers that escape.</summary>
    public readonly List<Drop> DecoyDrops = [];

    /// <summary>The heroes among <see cref="Drops"/>.</summary>
    public readonly List<SummonedHero> Heroes = [];

    /// <summary>The experience that the summon gains from all draws, including the missed ones.</summary>
    public int Exp;
}

/// <param name="Id">the hero</param>
/// <param name="Amount">how many of this hero were drawn</param>
/// <param name="Medal">the item that replaces a hero whom the player already has</param>
/// <param name="Medals">the amount of that item; 0 if all were new</param>
public readonly record struct SummonedHero(int Id, int Amount, int Medal, int Medals);
