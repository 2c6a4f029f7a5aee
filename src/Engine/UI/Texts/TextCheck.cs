/*
 * Walks the display list and reports unreadable texts as lines of words. Run first judges each
 * visible text alone with FindFault and notes its box on the screen, then compares the noted texts
 * in pairs with Cover. The notes keep the order of the list, so the later text of a pair counts as
 * the upper one. They are only added to, so each check needs a new object.
 */
using System.Numerics;

namespace Engine.UI.Texts;

/// <summary>Finds words on the screen that players could not read: cut off, tiny, outside their place or over other words.</summary>
internal sealed class TextCheck(DisplayList list)
{
    private const float LeastSize = 19;   // the height of the smallest readable letters, on a screen with 1080 lines
    private const float Slack = 4;

    private readonly List<(int Index, Text Text, Rect Words)> texts = [];

    public List<string> Run(Rect screen)
    {
        var faults = new List<string>();
        for (var i = 0; i < list.Count; i++)
        {
            var (element, opacity, clip, _) = list[i];
            if (element.Graphic is not Text { Color.A: > 0 } text || opacity < 0.1f || text.Lines.Runs.Count == 0)
                continue;
            var words = BoxOf(text);
            if (!words.Overlaps(screen) || !list.IsInsideClip(clip, words.Center))
                continue;
            // Texts in a clip can scroll and floating ones move with the world, so both may pass
            // the screen's edge.
            if (FindFault(text, words, screen, clip >= 0 || Floats(text)) is { } fault)
                faults.Add($"{NameOf(text)} {fault}: {text.Content}");
            texts.Add((i, text, words));
        }
        for (var i = 0; i < texts.Count; i++)
        {
            for (var j = i + 1; j < texts.Count; j++)
            {
                if (Cover(texts[i], texts[j]))
                    faults.Add($"{NameOf(texts[j].Text)} lies over {NameOf(texts[i].Text)}: {texts[j].Text.Content} / {texts[i].Text.Content}");
            }
        }
        return faults;
    }

    private static string? FindFault(Text text, in Rect words, in Rect screen, bool mayLeave)
    {
        var lines = text.Lines;
        // Screen width per unit of the text's own width. Letters shrunk from 30 to 24 at a scale
        // of 0.75 come to 18, below 19, and count as tiny.
        var scale = words.Width / Math.Max(1, WordsOf(text).Width);
        // TextLines.CutOff adds its dots as a run with a Source of its own, so a longer text that
        // merely ends in "…" is not reported. The first fault that applies wins.
        return lines.Runs[^1].Source == "…" ? "is cut off"
            : lines.Size < text.Size && lines.Size * scale < LeastSize ? $"is tiny ({lines.Size:0} of {text.Size:0})"
            : text.Element.Width > 0 && WordsOf(text).Width > text.Element.Width + Slack ? "is wider than its place"
            : !mayLeave && (words.X < screen.X - Slack || words.Right > screen.Right + Slack) ? "leaves the screen"
            : null;
    }

    private static Rect WordsOf(Text text)
    {
        // Needs at least one run, or the corners stay at these extremes; Run skips texts without
        // runs.
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var run in text.Lines.Runs)
        {
            min = Vector2.Min(min, new Vector2(run.X, run.Baseline));
            max = Vector2.Max(max, new Vector2(run.X + run.Width, run.Baseline + (run.Size * 0.7f)));
        }
        return Rect.FromCorners(min, max);
    }

    /// <summary>
    /// Runs are placed relative to the lower left corner of the rectangle, hence the shift by
    /// Local.Min before the matrix.
    /// </summary>
    private static Rect BoxOf(Text text) =>
        WordsOf(text).Transformed(Matrix3x2.CreateTranslation(text.Element.Local.Min) * text.Transform.Matrix);

    private static string NameOf(Text text)
    {
        var view = text.Entity.GetInParents<ViewRoot>()?.Entity;
        return $"{view?.Name} > {(text.Entity.Name.Length > 1 ? text.Entity.Name : text.LabelKey)}";
    }

    // Whether the text follows something in the world. Such texts may overlap for a moment.
    private static bool Floats(Text text) => text.Entity.GetInParents<Canvas>() is { IsOutermost: false };

    private bool Cover((int Index, Text Text, Rect Words) below, (int Index, Text Text, Rect Words) above)
    {
        var shared = Rect.FromCorners(Vector2.Max(below.Words.Min, above.Words.Min), Vector2.Min(below.Words.Max, above.Words.Max));
        if (shared.Width < Slack || shared.Height < Slack || Floats(below.Text) || Floats(above.Text))
            return false;
        // An image between the two that takes touches and covers the middle of the shared area,
        // such as a panel, hides the lower text there.
        for (var i = below.Index + 1; i < above.Index; i++)
        {
            if (list[i].Element.Graphic is Image { TakesTouches: true } && list[i].Element.ScreenBox.Contains(shared.Center))
                return false;
        }
        return true;
    }
}
