using System.Numerics;
using Engine.Drawing;
using Engine.UI.Texts;

namespace Engine.UI.Panels;

internal static class PanelPainter
{
    private static readonly List<TextLine> lines = [];   // shared by all texts to save memory; filled only while one of them is being drawn

    public static void Draw(Batch batch, in Matrix3x2 toScreen, PanelNode node)
    {
        var box = Upwards(node.Place);
        var tint = node.IsEnabled ? node.Tint : node.Tint * new Color(1, 1, 1, 0.45f);
        if (node.Style.Background.A > 0)
            batch.Fill(toScreen, box, node.Style.Background * tint, 4);
        if (node.Text.Length > 0)
            DrawText(batch, toScreen, node, tint);
        if (node.Kind == PanelNodeKind.Scroll)
            batch.PushClip(toScreen, box);
        foreach (var child in node.Children)
            Draw(batch, toScreen, child);
        if (node.Kind == PanelNodeKind.Scroll)
            batch.PopClip();
    }

    private static Rect Upwards(in Rect place) => new(place.X, -place.Top, place.Width, place.Height);

    private static void DrawText(Batch batch, in Matrix3x2 toScreen, PanelNode node, Color tint)
    {
        var style = node.Style;
        var words = new MarkedText(node.Text, !style.HasTags);
        var room = node.Place.Width - (2 * style.Padding);
        TextBreaker.Break(words, style.FontSize, style.IsBold, style.Wraps ? room : float.PositiveInfinity, lines);
        var height = style.FontSize * 1.3f;
        var top = style.Wraps && !style.IsCentered ? node.Place.Y + style.Padding : node.Place.Y + ((node.Place.Height - (lines.Count * height)) / 2);
        for (var i = 0; i < lines.Count; i++)
        {
            var x = node.Place.X + style.Padding + (style.IsCentered ? (room - lines[i].Width) / 2 : 0);
            var baseline = -(top + ((i + 0.5f) * height) + (style.FontSize * 0.355f));
            for (int start = lines[i].Start, end; start < lines[i].End; start = end)
            {
                var look = words.LookAt(start, out end);
                end = Math.Min(end, lines[i].End);
                var (font, size) = (MarkedText.FontFor(look, style.IsBold), look.Size ?? style.FontSize);
                var piece = words.Plain.AsSpan(start, end - start);
                batch.DrawText(font, piece, toScreen, new Vector2(x, baseline), new TextStyle(size, (look.Color ?? style.TextColor) * tint));
                x += font.Measure(piece, size);
            }
        }
    }
}
