using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine.Drawing.Svg;

/// <summary>Reads the values of attributes in an SVG file.</summary>
internal static class SvgText
{
    public static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture) is var number && float.IsFinite(number)
        ? number
        : throw new FormatException($"'{text}' is no number that can be drawn");

    /// <summary>A number from 0 to 1, such as an opacity.</summary>
    public static float Share(string text) => Number(text) is >= 0 and <= 1 and var share ? share : throw new FormatException($"'{text}' is not from 0 to 1");

    public static float Number(XElement element, string attribute, float otherwise = 0) =>
        element.Attribute(attribute) is { } found ? Number(found.Value) : otherwise;

    public static float[] Numbers(string? text) =>
        text == null ? [] : Array.ConvertAll(text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries), Number);

    /// <summary>A colour such as #ff8800.</summary>
    public static SKColor Color(string text) => text is ['#', _, _, _, _, _, _]
        ? new SKColor(0xff000000 | uint.Parse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture))
        : throw new FormatException($"'{text}' is no color such as #22162e");

    /// <summary>Reads transforms such as "translate(10 20) rotate(30)". The last one is applied first.</summary>
    public static SKMatrix Transform(string? text)
    {
        var result = SKMatrix.Identity;
        foreach (var step in (text ?? "").Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var start = step.IndexOf('(', StringComparison.Ordinal);
            result = result.PreConcat((step[..Math.Max(0, start)], Numbers(step[(start + 1)..])) switch
            {
                ("translate", [var x, var y]) => SKMatrix.CreateTranslation(x, y),
                ("translate", [var x]) => SKMatrix.CreateTranslation(x, 0),
                ("rotate", [var angle]) => SKMatrix.CreateRotationDegrees(angle),
                ("rotate", [var angle, var x, var y]) => SKMatrix.CreateRotationDegrees(angle, x, y),
                ("scale", [var x, var y]) => SKMatrix.CreateScale(x, y),
                ("scale", [var both]) => SKMatrix.CreateScale(both, both),
                _ => throw new FormatException($"'{text}' is no transform that can be drawn"),
            });
        }
        return result;
    }

    public static SKPath Shape(XElement element)
    {
        if (element.Name.LocalName == "path")
            return SKPath.ParseSvgPathData(element.Attribute("d")?.Value) ?? throw new FormatException($"{element} is no path");
        using var path = new SKPathBuilder();
        var (x, y) = (Number(element, "cx"), Number(element, "cy"));
        switch (element.Name.LocalName)
        {
            case "circle":
                path.AddCircle(x, y, Number(element, "r"));
                break;
            case "ellipse":
                var (wide, high) = (Number(element, "rx"), Number(element, "ry"));
                path.AddOval(new SKRect(x - wide, y - high, x + wide, y + high));
                break;
            case "rect":
                var box = SKRect.Create(Number(element, "x"), Number(element, "y"), Number(element, "width"), Number(element, "height"));
                var (cornerX, cornerY) = (Number(element, "rx", Number(element, "ry")), Number(element, "ry", Number(element, "rx")));
                path.AddRoundRect(box, MathF.Min(cornerX, box.Width / 2), MathF.Min(cornerY, box.Height / 2));
                break;
            default:
                throw new FormatException($"<{element.Name.LocalName}> cannot be drawn");
        }
        return path.Detach();
    }

    /// <param name="element">a gradient</param>
    /// <param name="bounds">of the shape that the gradient fills; its points are given relative to them</param>
    public static SKShader Gradient(XElement element, SKRect bounds)
    {
        AllowOnly(element, "id", "x1", "y1", "x2", "y2", "cx", "cy", "r", "gradientUnits", "gradientTransform");
        var stops = element.Elements().ToArray();
        var colors = Array.ConvertAll(stops, ReadStop);
        var places = Array.ConvertAll(stops, stop => Number(stop, "offset"));
        var space = element.Attribute("gradientUnits")?.Value == "userSpaceOnUse"
            ? SKMatrix.Identity
            : new SKMatrix(bounds.Width, 0, bounds.Left, 0, bounds.Height, bounds.Top, 0, 0, 1);
        space = space.PreConcat(Transform(element.Attribute("gradientTransform")?.Value));
        var shader = element.Name.LocalName == "radialGradient"
            ? SKShader.CreateRadialGradient(
                new SKPoint(Number(element, "cx", 0.5f), Number(element, "cy", 0.5f)), Number(element, "r", 0.5f), colors, places, SKShaderTileMode.Clamp, space)
            : SKShader.CreateLinearGradient(
                new SKPoint(Number(element, "x1"), Number(element, "y1")), new SKPoint(Number(element, "x2", 1), Number(element, "y2")), colors, places, SKShaderTileMode.Clamp, space);
        return shader ?? throw new FormatException($"{element} has no colors, or the shape that it fills no width or height");
    }

    public static FormatException CannotDraw(XAttribute attribute) =>
        new($"<{attribute.Parent?.Name.LocalName}> has '{attribute.Name.LocalName}', which cannot be drawn");

    private static SKColor ReadStop(XElement stop)
    {
        AllowOnly(stop, "offset", "stop-color", "stop-opacity");
        var opacity = stop.Attribute("stop-opacity") is { } found ? Share(found.Value) : 1;
        return Color(stop.Attribute("stop-color")?.Value ?? "").WithAlpha((byte)MathF.Round(255 * opacity));
    }

    // Throws on attributes that would otherwise be ignored silently.
    private static void AllowOnly(XElement element, params ReadOnlySpan<string> attributes)
    {
        for (var attribute = element.FirstAttribute; attribute != null; attribute = attribute.NextAttribute)
        {
            if (!attributes.Contains(attribute.Name.LocalName))
                throw CannotDraw(attribute);
        }
    }
}
