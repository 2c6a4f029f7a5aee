using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>
/// A drawing that stands on its own origin instead of filling a rectangle: a character in a pose, a light. The transform
/// gives place, angle and size.
/// </summary>
public sealed class Figure : Image
{
    /// <summary>The parts to show, by name; null for all.</summary>
    public string[]? Parts { get; set; }

    public string[]? HiddenParts { get; set; }

    /// <summary>What it holds in its front hand.</summary>
    public Sprite? Weapon { get; set; }

    public PartPose[] Pose { get; set; } = [];

    internal override void Draw(Batch batch, in Matrix3x2 matrix, float opacity)
    {
        if (Sprite != null)
            batch.DrawAtPivot(Sprite, matrix, Faded(opacity), 1, Blend);
    }
}

/// <summary>How one part is moved from its place in the drawing: sprite units, y up, degrees counter-clockwise.</summary>
public readonly record struct PartPose(string Part, float X, float Y, float Angle, float ScaleX, float ScaleY);
