namespace Game.Fights.Weapons.Aims;

/// <summary>What a mark covers, as far as its size says.</summary>
public enum AimShape
{
    /// <summary>All round the place where it lies.</summary>
    Circle,

    /// <summary>From the attacker to one side.</summary>
    Line,

    /// <summary>Four lines, one to each side.</summary>
    Cross,

    /// <summary>Wider with each step away from the attacker.</summary>
    Cone,

    /// <summary>A cone that is wider than long.</summary>
    Fan,
}
