using System.Xml.Linq;
using SkiaSharp;

namespace Engine.Drawing.Svg;

/// <summary>The properties that shapes of an SVG file inherit from the groups around them.</summary>
internal record struct SvgStyle
{
    public static readonly SvgStyle First = new() { Fill = "#000000", FillOpacity = 1, Stroke = "none", StrokeWidth = 1 };

    /// <summary>A colour, a reference to a gradient, or "none".</summary>
    public string Fill { get; private set; }

    public float FillOpacity { get; private set; }

    public bool IsEvenOdd { get; private set; }

    /// <summary>The colour of the line around the shape, in the same form as <see cref="Fill"/>.</summary>
    public string Stroke { get; private set; }

    public float StrokeWidth { get; private set; }

    public SKStrokeCap Cap { get; private set; }

    public SKStrokeJoin Join { get; private set; }

    public float[]? Dashes { get; private set; }

    /// <summary>Reads the properties that the element sets itself; all others stay as inherited.</summary>
    public void Read(XElement element)
    {
        for (var attribute = element.FirstAttribute; attribute != null; attribute = attribute.NextAttribute)
        {
            var value = attribute.Value;
            switch (attribute.Name.LocalName)
            {
                case "fill":
                    Fill = value;
                    break;
                case "fill-opacity":
                    FillOpacity = SvgText.Share(value);
                    break;
                case "fill-rule":
                    IsEvenOdd = value == "evenodd";
                    break;
                case "stroke":
                    Stroke = value;
                    break;
                case "stroke-width":
                    StrokeWidth = SvgText.Number(value);
                    break;
                case "stroke-linecap":
                    Cap = value switch { "round" => SKStrokeCap.Round, "square" => SKStrokeCap.Square, _ => SKStrokeCap.Butt };
                    break;
                case "stroke-linejoin":
                    Join = value switch { "round" => SKStrokeJoin.Round, "bevel" => SKStrokeJoin.Bevel, _ => SKStrokeJoin.Miter };
                    break;
                case "stroke-dasharray":
                    var lengths = SvgText.Numbers(value);
                    Dashes = lengths.Length % 2 == 0 ? lengths : [.. lengths, .. lengths];   // dashes and gaps alternate, so an odd list is repeated
                    break;
                case "id" or "transform" or "clip-path" or "opacity" or "href" or "d" or "x" or "y" or "cx" or "cy" or "r" or "rx" or "ry" or "width" or "height" or "viewBox":
                    break;   // these attributes are not inherited, and are read elsewhere
                default:
                    if (!attribute.IsNamespaceDeclaration && !attribute.Name.LocalName.StartsWith("data-", StringComparison.Ordinal))
                        throw SvgText.CannotDraw(attribute);
                    break;
            }
        }
    }
}
