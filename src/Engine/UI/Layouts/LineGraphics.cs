/*
 * Creates the graphic that a layout line asks for, sets it up from the line's sprite, keys and
 * words, and adds it to the entity. Add chooses by the line's kind, sends most images through
 * AddImage for the settings they share, and applies colour and opacity last. A line with joints
 * takes another path, where AddParts builds a child entity for each part that isn't hidden. Layout
 * files have clockwise angles and y pointing down, so angles and the y of poses change their sign
 * here. Unreadable colours and poses are logged, and building goes on.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using Engine.Drawing;

namespace Engine.UI.Layouts;

/// <summary>Adds the graphic that a line describes: a sprite, text, bar or figure.</summary>
internal static class LineGraphics
{
    public static void Add(Entity entity, LayoutLine line, Type? wanted, bool keepsWords)
    {
        // The parts carry the graphics in this case, so the entity gets none of its own, and the
        // colour and opacity keys have no effect.
        if (line.Has("joints"))
        {
            AddParts(entity, line);
            return;
        }
        // Kinds without a graphic, such as group, list and use, give null. If a sprite has both
        // tile and cover, tile wins.
        Graphic? graphic = line.Kind switch
        {
            "sprite" => AddImage(new Image { Shape = line.Has("tile") ? ImageShape.Tile : line.Has("cover") ? ImageShape.Cover : ImageShape.Fit }, line),
            "nine" => AddImage(new Image { Shape = ImageShape.Sliced, CornerScale = line.Value("scale", 1), TakesTouches = !line.Has("mark") }, line),
            "fill" => new Image { Shape = ImageShape.Flat, IsRound = line.Has("round"), CornerRadius = line.Value("corner", 0), Color = TextStyle.Ink, TakesTouches = !line.Has("mark") },
            "bar" => AddImage(CreateBar(line), line),
            "art" => AddImage(CreateFigure(line), line),
            "picture" => new PictureFrame { Placeholder = Find(line.Sprite) },
            "text" => CreateText(line, wanted, keepsWords),
            _ => null,
        };
        if (graphic == null)
            return;
        if (line.Key("colour") is { } color)
            graphic.Color = Read(line, color);
        // Comes after the colour, which would otherwise overwrite the alpha set here.
        if (line.Has("opacity"))
            graphic.Color = graphic.Color.WithAlpha(line.Value("opacity", 1));
        entity.Add(graphic);
    }

    /// <summary>The key under which a fixed text is translated: UI_ and its first six words.</summary>
    public static string LabelKey(string words)
    {
        // "Don't stop now" gives UI_DontStopNow: the apostrophe is dropped without ending the
        // word, and each word begins with a capital. Texts with the same first six words get the
        // same key.
        var key = new StringBuilder("UI_");
        var (count, inWord) = (0, false);
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] == '<' && Texts.TextLook.TagEnd(words, i) is > 0 and var end)
            {
                // One less than the end, because the loop adds 1 before it looks at the next
                // character.
                i = end - 1;   // skips the tag, because tags don't separate words
                continue;
            }
            if (words[i] == '\'')
                continue;
            if (!char.IsAsciiLetterOrDigit(words[i]))
            {
                inWord = false;
                continue;
            }
            // Counts a word at its first character, so the loop ends where a seventh would begin.
            if (!inWord && ++count > 6)
                break;
            key.Append(inWord ? words[i] : char.ToUpperInvariant(words[i]));
            inWord = true;
        }
        return key.ToString();
    }

    // Adds each part of a figure as an element of its own, so that clips can turn it about its joint.
    private static void AddParts(Entity entity, LayoutLine line)
    {
        if (Find(line.Sprite) is not { } figure)
            return;
        var hidden = line.Key("hide")?.Split(',') ?? [];
        // The parts built so far, with their joints in the coordinates of the whole figure.
        var parts = new Dictionary<string, (Entity Entity, Vector2 Joint)>();
        foreach (var (name, joint) in Runtime.Current.Sprites.PartsOf(figure.Name))
        {
            if (hidden.Contains(name))
                continue;
            // A part without a carrier hangs on the figure's own entity, with zero as its origin.
            // The same happens when the carrier is hidden or comes later in PartsOf, as only parts
            // already built are found.
            var (carrier, place) = parts.GetValueOrDefault(FindCarrier(line, name), (entity, Vector2.Zero));
            var part = new Entity($"{entity.Name}/{name}", carrier);
            part.Add(new Element { Size = Vector2.Zero });
            part.Add(new Figure { Sprite = Runtime.Current.Sprites.FindPart(figure, name) });
            // Positions are relative to the carrier's joint: with the head at (10, 40) and the
            // face at (12, 45), the face is placed at (2, 5).
            part.Transform.LocalPosition = new Vector3(joint - place, 0);
            parts[name] = (part, joint);
        }
    }

    // Finds the part to which another part is attached. In joints=head:face,crown;body:tail the head carries face and crown, and the body carries the tail.
    private static string FindCarrier(LayoutLine line, string part)
    {
        // The key is present, because Add calls AddParts only for lines that have it. The first
        // group that lists the part decides.
        foreach (var group in line.Key("joints")!.Split(';'))
        {
            if (group.IndexOf(':') is > 0 and var colon && group[(colon + 1)..].Split(',').Contains(part))
                return group[..colon];
        }
        return "";
    }

    private static Image AddImage(Image image, LayoutLine line)
    {
        // A toggle's picture that begins switched off: with value=0, a sprite named check-on
        // becomes check-off. The value is compared as text, so 0.0 doesn't count.
        var isOff = line.Key("value") == "0" && line.Sprite.EndsWith("-on", StringComparison.Ordinal);
        image.Sprite = Find(isOff ? line.Sprite[..^2] + "off" : line.Sprite);
        image.IsLight = line.Key("blend") == "added";
        // Only plain sprites can be turned or mirrored. The minus turns the file's clockwise angle
        // into the counter-clockwise one of Image.
        if (line.Kind == "sprite")
            (image.Angle, image.IsMirrored) = (-line.Value("rot", 0), line.Has("flip"));
        return image;
    }

    /// <summary>
    /// A dash in the file stands for no sprite, just as a missing key does.
    /// </summary>
    private static Sprite? Find(string? name) => name is null or "-" ? null : Runtime.Current.Sprites.Find(name);

    /// <summary>
    /// The shape depends on the sprite, but the sprite itself is set afterwards by AddImage.
    /// Without a value the bar is full, and FillAmount limits other values to 0 to 1.
    /// </summary>
    private static Bar CreateBar(LayoutLine line) => new()
    {
        Shape = Find(line.Sprite) is { IsSliced: true } ? ImageShape.Sliced : ImageShape.Fit,
        Frame = Find(line.Key("frame")),
        FillFrom = line.Key("fill") switch { "up" => FillFrom.Bottom, "clockwise" => FillFrom.Clockwise, _ => FillFrom.Left },
        FillAmount = line.Value("value", 1),
        KeepsEnd = line.Sprite.StartsWith("ui/bar-fill", StringComparison.Ordinal),
        Knob = Find(line.Key("knob")),   // set after FillAmount, which would move the children; the layout has already placed them at the knob
    };

    /// <summary>
    /// Without their keys, Parts and HiddenParts are null, while Pose is an empty array. Poses are
    /// separated by semicolons, because each contains commas.
    /// </summary>
    private static Figure CreateFigure(LayoutLine line) => new()
    {
        Parts = line.Key("parts")?.Split(','),
        HiddenParts = line.Key("hide")?.Split(','),
        Weapon = Find(line.Key("weapon")),
        Pose = line.Key("pose")?.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(part => ReadPose(line, part)).ToArray() ?? [],
    };

    // Written as name:x,y,angle,scaleX,scaleY with y pointing down and clockwise angles. Values at the end can be left out.
    private static PartPose ReadPose(LayoutLine line, string text)
    {
        // The values for numbers that are left out: no shift, no turn, full scale. So arm:3,4,30
        // becomes a pose of arm with 3, -4, -30, 1, 1. A text without a colon is only a name and
        // keeps all of these.
        float[] values = [0, 0, 0, 1, 1];
        var (name, numbers) = text.Split(':') is [var first, var second] ? (first, second.Split(',')) : (text, []);
        for (var i = 0; i < numbers.Length; i++)
        {
            // The index is tested first, so a sixth number is reported and never written past the
            // array.
            if (i >= values.Length || !float.TryParse(numbers[i], CultureInfo.InvariantCulture, out values[i]))
                Log.Error($"{line.Place}: pose {text} needs name:x,y,angle,scaleX,scaleY");
        }
        return new PartPose(name, values[0], -values[1], -values[2], values[3], values[4]);
    }

    private static Text CreateText(LayoutLine line, Type? wanted, bool keepsWords)
    {
        // Links need a RichText, even when the caller doesn't ask for that type.
        var text = wanted == typeof(RichText) || line.Words?.Contains("<link=", StringComparison.Ordinal) == true ? new RichText() : new Text();
        text.Size = line.Value("size", 24);
        text.LineHeight = line.Value("line", 0);
        text.Wraps = line.Has("wrap");
        text.Align = LinePlaces.AlignOf(line, TextAlign.Left);
        text.Place = line.Key("valign") switch { "top" => TextPlace.Top, "bottom" => TextPlace.Bottom, _ => TextPlace.Middle };
        // Three cases: no key means no outline, a bare outline the ink colour, and outline=#ff8800
        // that colour.
        text.Outline = line.Key("outline") is not { } outline ? null : outline.Length == 0 ? TextStyle.Ink : Read(line, outline);
        text.HasGround = line.Has("ground");
        text.IsRegularWeight = line.Key("weight") == "regular";
        text.Angle = -line.Value("rot", 0);
        text.IsScrolled = line.IsScrolled;
        text.MostLines = (int)line.Value("max", 0);

        // No field of a view can refer to a text without a name, so its words are final and can be
        // translated.
        var isLabel = line.Names.Length == 0;
        // For other texts the words are only an example, left out when a type is wanted, unless
        // the caller keeps them.
        if (isLabel || wanted == null || keepsWords)
            text.Content = line.Words ?? "";
        // key=- prevents translation, another key is used as it stands, and without one the key
        // comes from the words.
        if (isLabel && line.Key("key") != "-" && text.Content.Length > 0)
            text.LabelKey = line.Key("key") ?? LabelKey(text.Content);
        return text;
    }

    /// <summary>
    /// An unreadable colour is logged with its place in the file and shown as white.
    /// </summary>
    private static Color Read(LayoutLine line, string text)
    {
        if (Color.TryParse(text, out var color))
            return color;
        Log.Error($"{line.Place}: '{text}' is not a colour like #ff8800");
        return Color.White;
    }
}
