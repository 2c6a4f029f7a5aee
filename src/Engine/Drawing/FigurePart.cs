using System.Globalization;
using System.Numerics;
using System.Xml;

namespace Engine.Drawing;

/// <summary>A part of a figure. It is a sprite of its own, named <c>figure#part</c>.</summary>
/// <param name="Name">such as <c>head</c></param>
/// <param name="Joint">the point about which the part turns, in sprite units from the figure's origin, with y up</param>
public readonly record struct FigurePart(string Name, Vector2 Joint)
{
    internal const string Svg = "http://www.w3.org/2000/svg";

    /// <summary>The parts in the file of a figure, from back to front; none for a drawing without parts.</summary>
    internal static FigurePart[] Read(string path)
    {
        var parts = new List<FigurePart>();
        using var file = File.OpenRead(path);
        using var reader = XmlReader.Create(file);
        reader.MoveToContent();
        reader.Read();
        while (!reader.EOF)
        {
            if (reader.NodeType != XmlNodeType.Element)
            {
                reader.Read();
                continue;
            }
            if (reader.LocalName == "g" && reader.NamespaceURI == Svg && reader.GetAttribute("id") is { } name)
                parts.Add(new FigurePart(name, ReadJoint(reader.GetAttribute("transform"), path)));
            reader.Skip();
        }
        return [.. parts];
    }

    private static Vector2 ReadJoint(string? transform, string path)
    {
        if (transform == null)
            return Vector2.Zero;
        var numbers = transform.Replace("translate(", "", StringComparison.Ordinal).TrimEnd(')').Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        return numbers.Length == 2 && float.TryParse(numbers[0], CultureInfo.InvariantCulture, out var x)
            && float.TryParse(numbers[1], CultureInfo.InvariantCulture, out var y)
            ? new Vector2(x, -y)
            : throw new FormatException($"{path}: the joint of a part is written translate(x y), not {transform}");
    }
}
