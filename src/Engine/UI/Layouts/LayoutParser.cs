/*
 * Turns the text of one layout file into a tree of LayoutLine objects, in which the indentation,
 * two blanks for each level, decides which line contains which. Parse goes through the text once
 * and gives the first line to ParseFirst and the later ones to ParseElement; both leave the words
 * at the end to ReadKeys. WindowAround wraps an element that scrolls before it joins the tree. No
 * state is kept between calls, and problems in the text go to the report callback instead of being
 * thrown.
 */
using System.Globalization;
using System.Numerics;

namespace Engine.UI.Layouts;

/// <summary>Reads the text of a layout file. A faulty line is reported and left out; the others are still used.</summary>
internal static class LayoutParser
{
    /// <summary>
    /// The kinds that an element can have. "view" and "widget" are not among them, because they can
    /// only begin a file.
    /// </summary>
    private static readonly string[] kinds = ["group", "sprite", "nine", "fill", "text", "bar", "art", "list", "cell", "picture", "use"];

    public static LayoutLine? Parse(string file, string text, Action<string> report)
    {
        // The chain of open lines, with the depth as index: above[0] is the first line of the
        // file, and the last entry is the line accepted most recently.
        var above = new List<LayoutLine>();
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            // Counted before blank lines and comments are skipped, so that reports give the line's
            // real place in the file.
            number++;
            var line = raw.TrimEnd('\r', ' ');
            var start = line.TrimStart(' ');
            if (start.Length == 0 || start[0] == '#')
                continue;
            var parsed = above.Count == 0
                ? ParseFirst(file, number, start, report)
                : ParseElement(file, number, start, report);
            if (parsed == null)
            {
                // Without a valid first line there is nothing to attach the others to, so the
                // whole file is given up.
                if (above.Count == 0)
                    return null;
                continue;
            }
            if (above.Count > 0)
            {
                var blanks = line.Length - start.Length;
                // At least 1, as all elements lie inside the first line, and at most one level
                // below the line before. With three open lines, 4 blanks give depth 2: the third
                // is closed and the new line goes into above[1]. 3 blanks give depth 1 and a
                // report, but the line is still used.
                var depth = Math.Clamp(blanks / 2, 1, above.Count);
                if (blanks != depth * 2)
                    report($"{file}.txt:{number}: wrong number of blanks at the beginning");
                above.RemoveRange(depth, above.Count - depth);
                // The window joins the tree, but the chain gets the line itself, so deeper lines
                // become children of the scrolled content and not of the window. A group is not
                // wrapped and keeps its scroll key.
                above[^1].Children.Add(parsed.Has("scroll") && parsed.Kind != "group" ? WindowAround(parsed) : parsed);
            }
            above.Add(parsed);
        }
        if (above.Count == 0)
            report($"{file}.txt: is empty");
        return above.Count > 0 ? above[0] : null;
    }

    private static LayoutLine? ParseFirst(string file, int number, string line, Action<string> report)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var size = new Vector2(Screen.LeastWidth, Screen.LeastHeight);
        var isWidget = words[0] == "widget";
        // The name must equal that of the file. A widget also states its size, while a view starts
        // from the least size of the screen.
        if (words.Length < 2 || words[0] is not ("view" or "widget") || words[1] != file
            || (isWidget && (words.Length < 4 || !TryRead(words[2], out size.X) || !TryRead(words[3], out size.Y))))
        {
            report($"{file}.txt:{number}: must begin with 'view {file}' or 'widget {file} w h'");
            return null;
        }
        var first = new LayoutLine { File = file, Number = number, Kind = words[0], Sprite = file, Size = size };
        ReadKeys(first, words.AsSpan(isWidget ? 4 : 2), report);
        return first;
    }

    private static LayoutLine? ParseElement(string file, int number, string line, Action<string> report)
    {
        string? text = null;
        // The text takes the rest of the line from the first quote that follows a blank, so keys
        // must stand before it. Only a quote at the very end closes it; those inside stay part of
        // the text.
        if (line.IndexOf(" \"", StringComparison.Ordinal) is > 0 and var quote)
        {
            text = line[(quote + 2)..];
            if (text.EndsWith('"'))
                text = text[..^1];
            else
                report($"{file}.txt:{number}: the text has no end");
            text = text.Replace("\\n", "\n", StringComparison.Ordinal);
            line = line[..quote];
        }
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (!kinds.Contains(words[0]))
        {
            report($"{file}.txt:{number}: unknown kind {words[0]}");
            return null;
        }
        Span<float> box = stackalloc float[4];
        for (var i = 0; i < 4; i++)
        {
            // A line with too few words fails at the first number, so it is reported once.
            if (words.Length >= 7 && TryRead(words[i + 3], out box[i]))
                continue;
            report($"{file}.txt:{number}: needs: kind name sprite x y w h");
            return null;
        }
        var element = new LayoutLine
        {
            File = file,
            Number = number,
            Kind = words[0],
            Names = words[1] == "-" ? [] : words[1].Split(','),
            Sprite = words[2],
            Corner = new Vector2(box[0], box[1]),
            Size = new Vector2(box[2], box[3]),
            Words = text,
        };
        ReadKeys(element, words.AsSpan(7), report);
        return element;
    }

    /// <summary>Puts a scroll view around a list or text that scrolls. The scroll view takes over the line's place.</summary>
    private static LayoutLine WindowAround(LayoutLine line)
    {
        const string Overhang = "18";   // room for marks and frames that stick out of the cells
        var window = new LayoutLine
        {
            File = line.File,
            Number = line.Number,
            Kind = "group",
            Corner = line.Corner,
            Size = line.Size,
            Edges = line.Edges,
            Children = [line],
        };
        // Has to come before the loop, which takes the mask key away from the line.
        if (line.Kind == "list" && !line.Has("mask"))
            window.SetKey("overhang", Overhang);
        // These keys move to the window. The names stay with the line, so a view's field gets the
        // list or text itself.
        foreach (var key in (string[])["scroll", "mask"])
        {
            if (line.Key(key) is not { } value)
                continue;
            window.SetKey(key, value);
            line.SetKey(key, null);
        }
        (line.Corner, line.Edges, line.IsScrolled) = (Vector2.Zero, Edges.Fill, true);
        return window;
    }

    private static void ReadKeys(LayoutLine line, ReadOnlySpan<string> words, Action<string> report)
    {
        foreach (var word in words)
        {
            if (word[0] == '@')
            {
                foreach (var edge in word[1..].Split('-'))
                {
                    if (Enum.TryParse<Edges>(edge, ignoreCase: true, out var parsed))
                        line.Edges |= parsed;
                    else
                        report($"{line.Place}: unknown anchor {word}");
                }
                continue;
            }
            var equals = word.IndexOf('=');
            // A word without = gets an empty value, which is enough for keys that are only tested
            // with Has. Only the first = separates, and a repeated key replaces the earlier value.
            line.SetKey(equals < 0 ? word : word[..equals], equals < 0 ? "" : word[(equals + 1)..]);
        }
    }

    /// <summary>
    /// The invariant culture reads 1.5 alike on all systems. This number style has no thousands
    /// separators, so 1,5 is refused instead of becoming 15.
    /// </summary>
    private static bool TryRead(string word, out float value) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
