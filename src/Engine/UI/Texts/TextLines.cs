using System.Numerics;
using Engine.Drawing;

namespace Engine.UI.Texts;

/// <summary>A piece of a line with one look. X and Baseline are relative to the lower left corner of the rectangle.</summary>
internal readonly record struct TextRun(string Source, int Start, int Length, Font Font, float X, float Baseline, float Width, float Size, TextLook Look)
{
    public Rect Box => new(X, Baseline - (Size * 0.3f), Width, Size * 1.3f);
}

/// <summary>
/// The words of a text, broken into lines and placed in its rectangle. A text without enough room gets smaller, and is cut off when even
/// that is not enough. The object can be filled again, because numbers change often.
/// </summary>
internal sealed class TextLines
{
    private const float Spacing = 1.32f;
    private const float LeastSize = 14;   // the smallest letters, reached only by texts much longer than their layout expects

    private static readonly List<TextLine> lines = [];   // shared by all texts to save memory; filled only while one of them is being placed

    private readonly List<TextRun> runs = new(capacity: 1);   // room for one piece, because most texts have one look and one line
    private Matrix3x2 lastMatrix;

    public void Fill(Text text, in MarkedText words, Vector2 room)
    {
        runs.Clear();
        (Size, Height, lastMatrix) = (0, 0, default);
        if (words.Plain.Length == 0)
            return;
        if (!(room.X > 0))
            room.X = float.PositiveInfinity;
        Size = FindSize(text, words, room, out var isCut);
        var height = HeightOfLine(text);
        Height = lines.Count * height;
        var top = text.Place switch
        {
            TextPlace.Top => room.Y,
            TextPlace.Bottom => Height,
            _ => (room.Y + Height) / 2,
        };
        for (var i = 0; i < lines.Count; i++)
        {
            var free = float.IsFinite(room.X) ? room.X - lines[i].Width : 0;
            var x = text.Align switch { TextAlign.Center => free / 2, TextAlign.Right => free, _ => 0 };
            Place(words, lines[i], x, top - ((i + 0.5f) * height) - (Size * 0.355f), !text.IsRegularWeight, isCut && i == lines.Count - 1);
        }
    }

    public IReadOnlyList<TextRun> Runs => runs;

    /// <summary>The size of the letters, smaller than requested when the text had too little room.</summary>
    public float Size { get; private set; }

    public float Height { get; private set; }

    /// <summary>The area behind the words, with a small margin at both sides.</summary>
    public Rect Ground
    {
        get
        {
            var box = runs[0].Box;
            for (var i = 1; i < runs.Count; i++)
                box = box.Joined(runs[i].Box);
            return Rect.Around(box.Center, box.Size + new Vector2(Size * 0.8f, 0));
        }
    }

    public string? FindLink(Vector2 point)
    {
        foreach (var run in runs)
        {
            if (run.Look.Link != null && run.Box.Contains(point))
                return run.Look.Link;
        }
        return null;
    }

    /// <summary>Draws the first letters of the text. All outlines come first, so that none covers a neighbouring letter.</summary>
    public void Draw(Batch batch, in Matrix3x2 matrix, Color color, Color? outline, int letters)
    {
        batch.IsTextAtRest = matrix == lastMatrix || batch.Atlas.IsExact;
        lastMatrix = matrix;
        for (var (i, left) = (0, letters); outline is { } dark && i < runs.Count && left > 0; left -= runs[i++].Length)
        {
            var run = runs[i];
            batch.DrawOutline(run.Font, run.Source.AsSpan(run.Start, Math.Min(left, run.Length)), matrix,
                new Vector2(run.X, run.Baseline), run.Size, dark.WithAlpha(dark.A * color.A));
        }
        for (var (i, left) = (0, letters); i < runs.Count && left > 0; left -= runs[i++].Length)
        {
            var run = runs[i];
            var shown = run.Look.Color is { } own ? own.WithAlpha(own.A * color.A) : color;
            batch.DrawText(run.Font, run.Source.AsSpan(run.Start, Math.Min(left, run.Length)), matrix,
                new Vector2(run.X, run.Baseline), new TextStyle(run.Size, shown));
        }
        batch.IsTextAtRest = false;
    }

    // Finds the largest size at which the text fits, and breaks its lines. A single line first gets smaller, and becomes two lines when that is not enough.
    private float FindSize(Text text, in MarkedText words, Vector2 room, out bool isCut)
    {
        var (size, isBold) = (text.Size, !text.IsRegularWeight);
        isCut = false;
        if (!text.Wraps)
        {
            var width = words.Measure(size, isBold);
            while (width > room.X + 3 && size > Text.SmallestSize)
                width = words.Measure(--size, isBold);
            if (width <= room.X + 3)
            {
                TextBreaker.Break(words, size, isBold, float.PositiveInfinity, lines);
                return size;
            }
        }
        for (; ; size--)
        {
            Size = size;
            var fits = TextBreaker.Break(words, size, isBold, room.X, lines);
            var most = text.IsScrolled || room.Y <= 0 ? int.MaxValue : Math.Max(1, (int)(((room.Y + (size * 0.5f)) / HeightOfLine(text)) + 0.01f));
            if (text.MostLines > 0)
                most = Math.Min(most, text.MostLines);
            if (fits && lines.Count <= most)
            {
                size = WithoutLonelySign(words, size, isBold, room.X);
                EvenOut(words, size, isBold, room.X);
                return size;
            }
            if (size > LeastSize)
                continue;
            isCut = lines.Count > most;
            if (isCut)
                lines.RemoveRange(most, lines.Count - most);
            return size;
        }
    }

    // Makes the text a little smaller when its last line would hold only a single character.
    private float WithoutLonelySign(in MarkedText words, float size, bool isBold, float room)
    {
        const float Smaller = 0.87f;
        if (lines.Count < 2 || lines[^1].Width > size * 1.5f)
            return size;
        var count = lines.Count;
        for (var tried = size - 1; tried >= size * Smaller; tried--)
        {
            if (TextBreaker.Break(words, tried, isBold, room, lines) && lines.Count < count)
                return Size = tried;
        }
        TextBreaker.Break(words, size, isBold, room, lines);
        return size;
    }

    // Breaks the text into as many lines as before, but if possible not inside phrases and without a very short last line.
    private static void EvenOut(in MarkedText words, float size, bool isBold, float room)
    {
        const float LeastOfLast = 0.45f, Narrowest = 0.6f, Step = 0.04f;
        var (count, best) = (lines.Count, room);
        if (count < 2)
            return;
        var byPhrases = TextBreaker.Break(words, size, isBold, room, lines, byPhrases: true) && lines.Count == count;
        if (!byPhrases)
            TextBreaker.Break(words, size, isBold, room, lines);
        for (var tried = room * (1 - Step); lines[^1].Width < tried * LeastOfLast && tried > room * Narrowest; tried -= room * Step)
        {
            if (!TextBreaker.Break(words, size, isBold, tried, lines, byPhrases) || lines.Count != count)
            {
                TextBreaker.Break(words, size, isBold, best, lines, byPhrases);
                return;
            }
            best = tried;
        }
    }

    private float HeightOfLine(Text text) => text.LineHeight > 0 ? text.LineHeight * Size / text.Size : Size * Spacing;

    private void Place(in MarkedText words, in TextLine line, float x, float baseline, bool isBold, bool isCut)
    {
        var room = x + line.Width;
        for (int start = line.Start, end; start < line.End; start = end)
        {
            var look = words.LookAt(start, out end);
            end = Math.Min(end, line.End);
            var font = MarkedText.FontFor(look, isBold);
            var size = look.Size ?? Size;
            var width = font.Measure(words.Plain.AsSpan(start, end - start), size);
            runs.Add(new TextRun(words.Plain, start, end - start, font, x, baseline, width, size, look));
            x += width;
        }
        if (isCut && runs.Count > 0)
            CutOff(runs[^1], room);
    }

    // Replaces the last letters by three dots.
    private void CutOff(TextRun last, float room)
    {
        const string Dots = "…";
        var dots = last.Font.Measure(Dots, last.Size);
        var (length, width) = (last.Length, last.Width);
        while (length > 1 && (last.X + width + dots > room || last.Source[last.Start + length - 1] == ' '))
            width = last.Font.Measure(last.Source.AsSpan(last.Start, --length), last.Size);
        runs[^1] = last with { Length = length, Width = width };
        runs.Add(last with { Source = Dots, Start = 0, Length = 1, X = last.X + width, Width = dots });
    }
}
