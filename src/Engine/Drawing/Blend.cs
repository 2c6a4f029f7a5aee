namespace Engine.Drawing;

public enum Blend
{
    Normal,

    /// <summary>Light: brightens what lies below, dark places more than bright ones. For white shapes such as glows.</summary>
    Added,

    /// <summary>Adds the full colour, for the moment of a hit: colours turn white while dark outlines stay.</summary>
    Flash,

    /// <summary>A light map: grey leaves what lies below as it is, black darkens it, white makes it twice as bright.</summary>
    Multiplied,
}
