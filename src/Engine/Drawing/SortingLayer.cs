namespace Engine.Drawing;

/// <summary>The layers of the world from back to front. Only the ground is darkened by the light map.</summary>
public enum SortingLayer
{
    /// <summary>The floor, the walls and what stands against them.</summary>
    Ground,

    /// <summary>Flames and other light that is added to the lit ground.</summary>
    Glow,

    /// <summary>Shadows, marks and hazards below all figures.</summary>
    OnGround,

    /// <summary>Figures and objects; those lower on the screen are in front.</summary>
    Default,

    /// <summary>Shots, blasts and numbers.</summary>
    Effect,

    /// <summary>Above everything else in the world.</summary>
    UI,
}
