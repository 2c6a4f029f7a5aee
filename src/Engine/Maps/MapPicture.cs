using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Drawing;

namespace Engine.Maps;

/// <summary>
/// Sprites and colours that never move relative to each other, such as a floor. They are drawn as one, in the order in which they were added.
/// </summary>
public sealed class MapPicture : Renderer
{
    private readonly List<Piece> pieces = [];
    private Rect bounds;

    private readonly record struct Piece(Sprite? Sprite, Matrix3x2 Place, Rect Box, Rect? Part, Color Color)
    {
        public Rect Covers { get; } = Box.Transformed(Place);
    }

    /// <summary>Adds a sprite with its origin at a place relative to the entity. A missing sprite, null, is left out.</summary>
    /// <param name="sprite">the sprite, or null</param>
    /// <param name="place">turns, scales and moves the sprite</param>
    /// <param name="color">the tint</param>
    /// <param name="part">the part of the sprite to show, from 0 to 1 with y up; null for all of it</param>
    public void Add(Sprite? sprite, in Matrix3x2 place, Color? color = null, Rect? part = null)
    {
        if (sprite == null)
            return;
        Runtime.Current.Painter.Expect(sprite);
        var box = sprite.Box(SpriteRenderer.UnitSize);
        if (part is { } shown)
            box = new Rect(box.X + (shown.X * box.Width), box.Y + (shown.Y * box.Height), shown.Width * box.Width, shown.Height * box.Height);
        Add(new Piece(sprite, place, box, part, color ?? Color.White));
    }

    public void Fill(in Rect box, Color color) => Add(new Piece(null, Matrix3x2.Identity, box, null, color));

    protected internal override Rect FindBounds() => bounds.Transformed(Transform.Matrix);

    protected internal override void Draw(Batch batch)
    {
        var (matrix, tint) = (Transform.Matrix, ShownColor);
        Matrix3x2.Invert(matrix, out var back);
        var seen = batch.Seen.Transformed(back);
        foreach (ref readonly var piece in CollectionsMarshal.AsSpan(pieces))
        {
            if (!piece.Covers.Overlaps(seen))
                continue;
            var place = piece.Place * matrix;
            if (piece.Sprite == null)
                batch.Fill(place, piece.Box, piece.Color * tint);
            else if (piece.Part is { } part)
                batch.DrawPart(piece.Sprite, place, piece.Box, part, piece.Color * tint);
            else
                batch.Draw(piece.Sprite, place, piece.Box, piece.Color * tint);
        }
    }

    private void Add(in Piece piece)
    {
        bounds = pieces.Count == 0 ? piece.Covers : bounds.Joined(piece.Covers);
        pieces.Add(piece);
    }
}
