namespace Game.Fights.Characters.Monsters;

/// <summary>How a monster uses the room between and during its attacks.</summary>
public enum Manner
{
    /// <summary>Keeps its distance, and steps to and fro while it rests.</summary>
    Strafes,

    /// <summary>Comes in zigzags, and is off again after each blow.</summary>
    Visits,

    /// <summary>Goes round the hero without ever standing still.</summary>
    Circles,

    /// <summary>Slides aside after each shot.</summary>
    Slides,

    /// <summary>Goes back to its place after each attack, and leaves it only for a hero whom it does not see.</summary>
    Returns,

    /// <summary>Lies there like a thing until the hero comes near, or until it has waited long enough.</summary>
    Lurks,

    /// <summary>Takes the hero into the middle: goes to the other side of him than the next of its kind, and throws to that one.</summary>
    PlaysCatch,

    /// <summary>Looks after those who are hurt, and stays behind them.</summary>
    Nurses,
}
