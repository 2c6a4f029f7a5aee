namespace Engine.Drawing;

/// <summary>How a colour meets what is already there.</summary>
public enum Blend
{
    Normal,

    /// <summary>Light: brightens what lies below, the less the brighter that is. For white shapes such as glows.</summary>
    Added,

    /// <summary>Added in full, for the moment of a hit: colours burn out and the ink stays.</summary>
    Flash,

    /// <summary>A light map: grey leaves what lies below as it is, black darkens it, white makes it twice as bright.</summary>
    Multiplied,
}
