namespace Engine.Drawing;

/// <summary>What lies behind what, from back to front. Only the ground is darkened by the light layer.</summary>
public enum SortingLayer
{
    /// <summary>Floor, walls and what stands against them.</summary>
    Ground,

    /// <summary>Flames and other light that is added to the lit ground.</summary>
    Glow,

    /// <summary>Shadows, marks and hazards below all figures.</summary>
    OnGround,

    /// <summary>Figures and things, the lower ones in front.</summary>
    Default,

    /// <summary>Shots, blasts and numbers.</summary>
    Effect,

    /// <summary>Above everything else in the world.</summary>
    UI,
}
