using System.Text;

namespace Engine.UI.Texts;

internal readonly record struct TextLine(int Start, int End, float Width);

/// <summary>Breaks a text at its line ends, between words, and between characters of scripts without spaces.</summary>
internal static class TextBreaker
{
    private const string NeverFirst = "、。，．・！？：；）」』】》％ー〜…々ぁぃぅぇぉっゃゅょァィゥェォッャュョ”’!?),.:;%\u00a0";
    private const string NeverBehindBlank = "—!?:;»…";   // no line begins with these, even after a space: French puts one before some, Russian before a dash
    private const string NeverLast = "（「『【《“‘(0123456789";   // no line ends with these; a number stays together with what it counts
    private const string InsideWords = "おごいえきけぎげしせじちみめりれびべ";   // hiragana after which a word mostly goes on
    private const string Particles = "をはのに", MoreParticles = "はもがのでとかをにへやし";
    private const float LeastOfPhrases = 0.45f;

    /// <summary>
    /// Breaks a text into lines; false when a word was wider than a line and had to be broken. With <paramref name="byPhrases"/>, Chinese
    /// and Japanese lines end with a phrase if it fills most of the line.
    /// </summary>
    public static bool Break(in MarkedText text, float size, bool isBold, float room, List<TextLine> lines, bool byPhrases = false)
    {
        lines.Clear();
        var (plain, fits) = (text.Plain, true);
        var (start, x) = (0, 0f);
        var (breakAt, widthBefore) = (0, 0f);   // the last place where the current line can end, and its width up to there
        var wordEnd = 0f;
        var (phraseAt, phraseWidth) = (0, 0f);
        var (look, lookEnd) = (default(TextLook), 0);
        for (int i = 0, length; i < plain.Length; i += length)
        {
            length = 1;
            if (plain[i] == '\n')
            {
                lines.Add(new TextLine(start, i, x));
                (start, x, breakAt) = (i + 1, 0, i + 1);
                continue;
            }
            if (i >= lookEnd || i == start)
                look = text.LookAt(i, out lookEnd);
            if (i > start && plain[i] != ' ' && MayBreakBefore(plain, i))
            {
                (breakAt, widthBefore) = (i, plain[i - 1] == ' ' ? wordEnd : x);
                if (byPhrases && EndsPhrase(plain, i))
                    (phraseAt, phraseWidth) = (breakAt, widthBefore);
            }
            else if (plain[i] == ' ' && (i == 0 || plain[i - 1] != ' '))
                wordEnd = x;

            Rune.DecodeFromUtf16(plain.AsSpan(i), out var letter, out length);
            x += MarkedText.FontFor(look, isBold).WidthOf(letter) * (look.Size ?? size);
            if (x <= room || plain[i] == ' ' || i == start)
                continue;
            if (breakAt <= start)
                (breakAt, widthBefore, fits) = (i, x, false);
            else if (phraseAt > start && phraseWidth > room * LeastOfPhrases)
                (breakAt, widthBefore) = (phraseAt, phraseWidth);
            lines.Add(new TextLine(start, plain[breakAt - 1] == ' ' ? TrimmedEnd(plain, breakAt) : breakAt, widthBefore));
            (start, i, length, x) = (breakAt, breakAt, 0, 0);
        }
        lines.Add(new TextLine(start, plain.Length, x));
        return fits;
    }

    private static int TrimmedEnd(string text, int end)
    {
        while (end > 0 && text[end - 1] == ' ')
            end--;
        return end;
    }

    private static bool MayBreakBefore(string text, int i) => text[i - 1] == ' '
        ? !NeverBehindBlank.Contains(text[i], StringComparison.Ordinal)
        : ((IsIdeograph(text[i]) || IsIdeograph(text[i - 1]))
            && !(IsKatakana(text[i]) && IsKatakana(text[i - 1]))
            && !NeverFirst.Contains(text[i], StringComparison.Ordinal)
            && !NeverLast.Contains(text[i - 1], StringComparison.Ordinal));

    // Guesses the end of a phrase without a dictionary: after a punctuation mark, and in Japanese after the hiragana that follow a word.
    // Further hiragana mostly belong to the same word, except for single particles.
    private static bool EndsPhrase(string text, int i) => text[i - 1] is ' ' or '、' or '。' or '，' or '：' or '；' or '！' or '？' or '…'
        || (IsHiragana(text[i - 1]) && (!IsHiragana(text[i])
            ? !InsideWords.Contains(text[i - 1], StringComparison.Ordinal)
            : i > 1 && text[i - 2] is >= '\u30a1' and <= '\u9fff' && Particles.Contains(text[i - 1], StringComparison.Ordinal)
                && !MoreParticles.Contains(text[i], StringComparison.Ordinal)));

    private static bool IsHiragana(char sign) => sign is >= '\u3041' and <= '\u3096';

    private static bool IsKatakana(char sign) => sign is >= '\u30a1' and <= '\u30fa' or 'ー';

    private static bool IsIdeograph(char sign) => sign is >= '\u3001' and <= '\u30ff' or >= '\u3400' and <= '\u9fff' or >= '\uff01' and <= '\uff60';
}
