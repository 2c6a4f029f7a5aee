namespace Game.Fights.Characters.Monsters;

/// <summary>How a monster moves between and during its attacks.</summary>
public enum Manner
{
    /// <summary>The monster keeps its distance, and steps to and fro while it rests.</summary>
    Strafes,

    /// <summary>The monster comes closer in zigzags, and retreats after each blow.</summary>
    Visits,

    /// <summary>The monster circles round the hero without ever standing still.</summary>
    Circles,

    /// <summary>The monster slides aside after each shot.</summary>
    Slides,

    /// <summary>The monster returns to its place after each attack, and leaves that place only to find a hero who is out of sight.</summary>
    Returns,

    /// <summary>The monster looks like a thing on the floor until the hero comes near, or until it has waited long enough.</summary>
    Lurks,

    /// <summary>Two monsters of a kind take the hero between them and throw something to each other, which hits him on its way.</summary>
    PlaysCatch,

    /// <summary>The monster heals other monsters and stays behind them.</summary>
    Nurses,

    /// <summary>When one of them attacks, all others of its kind do so as well.</summary>
    Pops,
}
