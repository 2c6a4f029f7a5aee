namespace Game.Fights.Characters.Monsters;

/// <summary>How a monster uses the room between and during its attacks.</summary>
public enum Manner
{
    /// <summary>Keeps its distance, and steps to and fro while it rests.</summary>
    Strafes,

    /// <summary>Comes closer in zigzags, and retreats after each blow.</summary>
    Visits,

    /// <summary>Circles round the hero without ever standing still.</summary>
    Circles,

    /// <summary>Slides aside after each shot.</summary>
    Slides,

    /// <summary>Returns to its place after each attack, and leaves that place only to find a hero out of sight.</summary>
    Returns,

    /// <summary>Looks like a thing until the hero comes near, or until it has waited long enough.</summary>
    Lurks,

    /// <summary>Two of a kind take the hero between them and throw something to each other.</summary>
    PlaysCatch,

    /// <summary>Heals other monsters and stays behind them.</summary>
    Nurses,
}
