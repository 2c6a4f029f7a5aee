using System.Numerics;
using System.Text;
using Engine.Drawing;

namespace Engine.UI.Texts;

/// <summary>A piece of a text with one look. X and the baseline are seen from the lower left corner of the rectangle.</summary>
internal readonly record struct TextRun(string Words, float X, float Baseline, float Width, float Size, Color? Color, string? Link);

/// <summary>The words of a text, broken into lines and placed in its rectangle.</summary>
internal sealed class TextLines
{
    private readonly List<TextRun> runs = [];

    public TextLines(Text text, string content, Vector2 room)
    {
        if (content.Length == 0)
            return;
        var size = text.Size;
        if (!text.Wraps)
        {
            while (size > Text.SmallestSize && WidthOf(content, size) > room.X + 3)
                size--;
        }
        var lines = Break(content, text.Wraps ? room.X : float.PositiveInfinity, size);
        var height = text.LineHeight > 0 ? text.LineHeight : size * 1.32f;
        var top = text.Place switch
        {
            TextPlace.Top => room.Y,
            TextPlace.Bottom => lines.Count * height,
            _ => (room.Y + (lines.Count * height)) / 2,
        };
        Size = size;
        Height = lines.Count * height;
        var look = default(TextLook);
        for (var i = 0; i < lines.Count; i++)
        {
            var free = room.X - WidthOf(lines[i], size);
            var x = text.Align switch { TextAlign.Center => free / 2, TextAlign.Right => free, _ => 0 };
            Place(lines[i], x, top - ((i + 0.5f) * height) - (size * 0.355f), size, ref look);
        }
    }

    public IReadOnlyList<TextRun> Runs => runs;

    /// <summary>The size of the words, smaller than asked for when they had no room.</summary>
    public float Size { get; }

    public float Height { get; }

    /// <summary>Width of one line of text; tags take no room.</summary>
    public static float WidthOf(string text, float size)
    {
        if (!text.Contains('<', StringComparison.Ordinal))
            return Runtime.Current.Fonts.Bold.Measure(text, size);
        var (width, look, start) = (0f, default(TextLook), 0);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] != '<' || TextLook.TagEnd(text, i) is not (> 0 and var end))
                continue;
            width += Runtime.Current.Fonts.Bold.Measure(text.AsSpan(start, i - start), look.Size ?? size);
            look = Apply(look, text.AsSpan(i + 1, end - i - 2));
            (start, i) = (end, end - 1);
        }
        return width + Runtime.Current.Fonts.Bold.Measure(text.AsSpan(start), look.Size ?? size);
    }

    public string? FindLink(Vector2 point)
    {
        foreach (var run in runs)
        {
            if (run.Link != null && point.X >= run.X && point.X <= run.X + run.Width
                && point.Y >= run.Baseline - (run.Size * 0.3f) && point.Y <= run.Baseline + run.Size)
                return run.Link;
        }
        return null;
    }

    /// <summary>Draws all outlines first, so that none lies over its neighbour.</summary>
    public void Draw(Batch batch, in Matrix3x2 matrix, Color color, Color? outline)
    {
        var font = Runtime.Current.Fonts.Bold;
        for (var i = 0; outline is { } dark && i < runs.Count; i++)
            batch.DrawOutline(font, runs[i].Words, matrix, new Vector2(runs[i].X, runs[i].Baseline), runs[i].Size, dark.WithAlpha(dark.A * color.A));
        for (var i = 0; i < runs.Count; i++)
        {
            var shown = runs[i].Color is { } own ? own.WithAlpha(own.A * color.A) : color;
            batch.DrawText(font, runs[i].Words, matrix, new Vector2(runs[i].X, runs[i].Baseline), new TextStyle(runs[i].Size, shown));
        }
    }

    private static TextLook Apply(TextLook look, ReadOnlySpan<char> tag) => tag switch
    {
        "/color" => look with { Color = null },
        "/size" => look with { Size = null },
        "/link" => look with { Link = null, Color = null },
        _ => look.With(tag),
    };

    /// <summary>Breaks at line ends and, where a line gets too wide, between words or between the signs of scripts without blanks.</summary>
    private static List<string> Break(string text, float width, float size)
    {
        var lines = new List<string>();
        foreach (var paragraph in text.Split('\n'))
        {
            var line = new StringBuilder();
            foreach (var (blank, word) in Words(paragraph, breaks: float.IsFinite(width)))
            {
                if (line.Length > 0 && WidthOf($"{line}{(blank ? " " : "")}{word}", size) > width)
                {
                    lines.Add(line.ToString());
                    line.Clear();
                }
                else if (blank && line.Length > 0)
                {
                    line.Append(' ');
                }
                line.Append(word);
            }
            lines.Add(line.ToString());
        }
        return lines;
    }

    private static IEnumerable<(bool Blank, string Word)> Words(string paragraph, bool breaks)
    {
        if (!breaks)
        {
            yield return (false, paragraph);
            yield break;
        }
        var (start, blank) = (0, false);
        for (var i = 0; i < paragraph.Length; i++)
        {
            if (paragraph[i] == '<' && TextLook.TagEnd(paragraph, i) is > 0 and var end)
            {
                i = end - 1;
            }
            else if (paragraph[i] == ' ')
            {
                if (i > start)
                    yield return (blank, paragraph[start..i]);
                (start, blank) = (i + 1, true);
            }
            else if (i > start && MayBreakBefore(paragraph, i))
            {
                yield return (blank, paragraph[start..i]);
                (start, blank) = (i, false);
            }
        }
        if (start < paragraph.Length)
            yield return (blank, paragraph[start..]);
    }

    private static bool MayBreakBefore(string text, int i) =>
        (IsIdeograph(text[i]) || IsIdeograph(text[i - 1])) && !"、。，．！？：；）」』】％ー…!?),.:;%".Contains(text[i], StringComparison.Ordinal)
        && !"（「『【(".Contains(text[i - 1], StringComparison.Ordinal);

    private static bool IsIdeograph(char sign) => sign is >= '\u3001' and <= '\u30ff' or >= '\u3400' and <= '\u9fff' or >= '\uff01' and <= '\uff60';

    private void Place(string line, float x, float baseline, float size, ref TextLook look)
    {
        var start = 0;
        for (var i = 0; i < line.Length; i++)
        {
            if (line[i] != '<' || TextLook.TagEnd(line, i) is not (> 0 and var end))
                continue;
            x += Add(line[start..i], x, baseline, look, size);
            look = Apply(look, line.AsSpan(i + 1, end - i - 2));
            (start, i) = (end, end - 1);
        }
        Add(start == 0 ? line : line[start..], x, baseline, look, size);
    }

    private float Add(string words, float x, float baseline, TextLook look, float size)
    {
        if (words.Length == 0)
            return 0;
        var shown = look.Size ?? size;
        var width = Runtime.Current.Fonts.Bold.Measure(words, shown);
        runs.Add(new TextRun(words, x, baseline, width, shown, look.Color, look.Link));
        return width;
    }
}
