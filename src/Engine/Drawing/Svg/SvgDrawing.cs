using System.Xml.Linq;
using SkiaSharp;

namespace Engine.Drawing.Svg;

/// <summary>
/// Records an SVG file as a picture that can be drawn at any size. It knows shapes, gradients, groups, copies of them, transforms, opacity
/// and clip paths, and throws on anything else.
/// </summary>
internal sealed class SvgDrawing
{
    private const int Deepest = 100;   // limits copies inside each other, as a copy might contain itself

    private readonly Dictionary<string, XElement> named = [];
    private readonly SKCanvas canvas;

    private SvgDrawing(XElement root, SKCanvas canvas)
    {
        this.canvas = canvas;
        foreach (var element in root.Descendants())
        {
            if (element.Attribute("id") is { } id)
                named.TryAdd(id.Value, element);
        }
    }

    /// <summary>Records a drawing. The upper left corner of its view box is at (0, 0) of the picture.</summary>
    /// <param name="text">the text of the file</param>
    /// <param name="part">the id of the only group to draw; null for everything</param>
    public static SKPicture Record(string text, string? part)
    {
        var root = XElement.Parse(text);
        if (SvgText.Numbers(root.Attribute("viewBox")?.Value) is not [var left, var top, var width, var height])
            throw new FormatException("there is no viewBox with four numbers");
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, width, height));
        canvas.Translate(-left, -top);
        var drawing = new SvgDrawing(root, canvas);
        var style = SvgStyle.First;
        style.Read(root);
        if (part == null)
            drawing.DrawAll(root, style);
        else
            drawing.Draw(root.Elements(XName.Get("g", FigurePart.Svg)).FirstOrDefault(group => group.Attribute("id")?.Value == part)
                ?? throw new FormatException($"there is no part '{part}'"), style);
        return recorder.EndRecording();
    }

    private void DrawAll(XElement group, in SvgStyle style)
    {
        foreach (var element in group.Elements())
        {
            if (element.Name.LocalName is not ("defs" or "clipPath" or "linearGradient" or "radialGradient"))
                Draw(element, style);
        }
    }

    private void Draw(XElement element, SvgStyle style)
    {
        style.Read(element);
        var before = canvas.Save();
        if (before > Deepest)
            throw new FormatException($"more than {Deepest} groups and copies lie in each other");
        if (element.Attribute("transform") is { } transform)
            canvas.Concat(SvgText.Transform(transform.Value));
        if (element.Attribute("clip-path") is { } clip)
            Clip(Find(clip.Value));
        if (element.Attribute("opacity") is { } opacity)
        {
            using var layer = new SKPaint { ColorF = new SKColorF(0, 0, 0, SvgText.Share(opacity.Value)) };
            canvas.SaveLayer(layer);
        }
        switch (element.Name.LocalName)
        {
            case "g":
                DrawAll(element, style);
                break;
            case "use":
                canvas.Translate(SvgText.Number(element, "x"), SvgText.Number(element, "y"));
                Draw(Find(element.Attribute("href")?.Value), style);
                break;
            default:
                using (var shape = SvgText.Shape(element))
                    Draw(shape, style);
                break;
        }
        canvas.RestoreToCount(before);
    }

    private void Draw(SKPath shape, in SvgStyle style)
    {
        shape.FillType = style.IsEvenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
        using var paint = new SKPaint { IsAntialias = true };
        if (TryTake(style.Fill, style.FillOpacity, shape, paint))
            canvas.DrawPath(shape, paint);
        if (style.StrokeWidth <= 0 || !TryTake(style.Stroke, 1, shape, paint))
            return;
        (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin) = (SKPaintStyle.Stroke, style.StrokeWidth, style.Cap, style.Join);
        using var dashes = style.Dashes == null ? null : SKPathEffect.CreateDash(style.Dashes, 0);
        paint.PathEffect = dashes;
        canvas.DrawPath(shape, paint);
    }

    // Sets the paint for a colour or gradient; false for "none".
    private bool TryTake(string color, float opacity, SKPath shape, SKPaint paint)
    {
        if (color == "none")
            return false;
        var isGradient = color.StartsWith("url(", StringComparison.Ordinal);
        using var gradient = isGradient ? SvgText.Gradient(Find(color), shape.TightBounds) : null;
        paint.Shader = gradient;
        paint.Color = (isGradient ? SKColors.Black : SvgText.Color(color)).WithAlpha((byte)MathF.Round(255 * opacity));
        return true;
    }

    private void Clip(XElement clip)
    {
        using var all = new SKPathBuilder();
        foreach (var element in clip.DescendantsAndSelf())
            default(SvgStyle).Read(element);   // the result is not used: reading it throws on attributes that cannot be drawn
        foreach (var element in clip.Elements())
        {
            using var shape = SvgText.Shape(element.Name.LocalName == "use" ? Find(element.Attribute("href")?.Value) : element);
            all.AddPath(shape, SvgText.Transform(element.Attribute("transform")?.Value));
        }
        using var outline = all.Detach();
        canvas.ClipPath(outline, antialias: true);
    }

    /// <param name="reference">#name or url(#name)</param>
    private XElement Find(string? reference) =>
        named.GetValueOrDefault(reference?.Replace("url(", "", StringComparison.Ordinal).Trim('#', ')') ?? "")
            ?? throw new FormatException($"there is no '{reference}'");
}
