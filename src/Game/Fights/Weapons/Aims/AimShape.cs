namespace Game.Fights.Weapons.Aims;

public enum AimShape
{
    /// <summary>A circle round the place of the mark.</summary>
    Circle,

    /// <summary>A line from the attacker in one direction.</summary>
    Line,

    /// <summary>Four lines from the attacker, one to each side.</summary>
    Cross,

    /// <summary>A cone that begins at the attacker and becomes wider.</summary>
    Cone,

    /// <summary>A cone that is wider than long.</summary>
    Fan,
}
