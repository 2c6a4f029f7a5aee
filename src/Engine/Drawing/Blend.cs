namespace Engine.Drawing;

/// <summary>How a colour meets what is already there.</summary>
public enum Blend
{
    Normal,

    /// <summary>Light: brightens what lies below.</summary>
    Added,

    /// <summary>A light map: darkens what lies below.</summary>
    Multiplied,
}
