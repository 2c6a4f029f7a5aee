using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>
/// A drawing that is placed by its origin instead of filling a rectangle, such as a character or a light. The transform gives position, angle and size.
/// </summary>
public sealed class Figure : Image
{
    private const string WeaponHand = "hand-front";

    private readonly List<(Sprite Sprite, Matrix3x2 Place)> pieces = [];
    private Sprite? cutUp;
    private string[]? parts;
    private string[]? hiddenParts;
    private Sprite? weapon;
    private PartPose[] pose = [];

    /// <summary>The parts to show, by name; null for all.</summary>
    public string[]? Parts
    {
        get => parts;
        set => (parts, cutUp) = (value, null);
    }

    public string[]? HiddenParts
    {
        get => hiddenParts;
        set => (hiddenParts, cutUp) = (value, null);
    }

    /// <summary>The weapon in the figure's front hand.</summary>
    public Sprite? Weapon
    {
        get => weapon;
        set => (weapon, cutUp) = (value, null);
    }

    public PartPose[] Pose
    {
        get => pose;
        set => (pose, cutUp) = (value, null);
    }

    internal override void Draw(Batch batch, in Matrix3x2 matrix, float opacity)
    {
        if (Sprite == null)
            return;
        if (cutUp != Sprite)
            CutUp(Sprite);
        foreach (var (piece, place) in pieces)
            batch.DrawAtPivot(piece, place * matrix, Faded(opacity), 1, Blend);
    }

    // A figure with parts is drawn part by part, so these are prepared instead of the whole sprite.
    private protected override void Expect(Sprite sprite)
    {
        var sprites = Runtime.Current.Sprites;
        var known = sprites.PartsOf(sprite.Name);
        if (known.Count == 0)
            base.Expect(sprite);
        foreach (var part in known)
            Runtime.Current.Painter.Expect(sprites.FindPart(sprite, part.Name), isInterface: true);
    }

    private void CutUp(Sprite sprite)
    {
        cutUp = sprite;
        pieces.Clear();
        var sprites = Runtime.Current.Sprites;
        var known = parts == null && hiddenParts == null && weapon == null && pose.Length == 0 ? [] : sprites.PartsOf(sprite.Name);
        if (known.Count == 0)
            pieces.Add((sprite, Matrix3x2.Identity));
        foreach (var part in known)
        {
            var posed = Array.Find(pose, posed => posed.Part == part.Name);
            var place = Matrix3x2.CreateTranslation(part.Joint);
            if (posed.Part != null)
            {
                place = Matrix3x2.CreateScale(posed.ScaleX, posed.ScaleY) * Matrix3x2.CreateRotation(posed.Angle * (MathF.PI / 180))
                    * Matrix3x2.CreateTranslation(part.Joint + new Vector2(posed.X, posed.Y));
            }
            if (weapon != null && part.Name == WeaponHand)
                pieces.Add((weapon, place));
            var isShown = (parts == null || parts.Contains(part.Name)) && hiddenParts?.Contains(part.Name) != true;
            if (isShown && sprites.FindPart(sprite, part.Name) is { } piece)
                pieces.Add((piece, place));
        }
    }
}

/// <summary>How a part is moved from its place in the drawing: in sprite units with y up, and degrees counter-clockwise.</summary>
public readonly record struct PartPose(string Part, float X, float Y, float Angle, float ScaleX, float ScaleY);
