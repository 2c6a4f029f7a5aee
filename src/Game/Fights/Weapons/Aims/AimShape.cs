namespace Game.Fights.Weapons.Aims;

/// <summary>The shape of the area that a mark covers.</summary>
public enum AimShape
{
    /// <summary>All round the mark.</summary>
    Circle,

    /// <summary>From the attacker in one direction.</summary>
    Line,

    /// <summary>Four lines from the attacker, one to each side.</summary>
    Cross,

    /// <summary>From the attacker in one direction, becoming wider.</summary>
    Cone,

    /// <summary>A cone that is wider than long.</summary>
    Fan,
}
