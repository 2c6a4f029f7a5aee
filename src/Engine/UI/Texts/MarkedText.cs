using System.Text;
using Engine.Drawing;

namespace Engine.UI.Texts;

/// <summary>A text without its tags, and the looks that the tags give to its parts.</summary>
internal readonly struct MarkedText
{
    private readonly List<(int Start, TextLook Look)>? looks;   // null for a text without tags

    public MarkedText(string text, bool isPlain)
    {
        if (isPlain || !text.Contains('<', StringComparison.Ordinal))
        {
            Plain = text;
            return;
        }
        looks = [(0, default)];
        var (plain, look) = (new StringBuilder(text.Length), default(TextLook));
        for (var i = 0; i < text.Length; i++)
        {
            if (TextLook.TagEnd(text, i) is not (> 0 and var end))
            {
                plain.Append(text[i]);
                continue;
            }
            look = look.With(text.AsSpan(i + 1, end - i - 2));
            if (looks[^1].Start == plain.Length)
                looks[^1] = (plain.Length, look);
            else
                looks.Add((plain.Length, look));
            i = end - 1;
        }
        Plain = plain.ToString();
    }

    public string Plain { get; }

    /// <summary>The look of the letter at an index, and the end of the part that has the same look.</summary>
    public TextLook LookAt(int place, out int end)
    {
        end = Plain.Length;
        if (looks == null)
            return default;
        var index = looks.Count - 1;
        while (looks[index].Start > place)
            index--;
        if (index + 1 < looks.Count)
            end = looks[index + 1].Start;
        return looks[index].Look;
    }

    /// <summary>The width of the whole text on one line.</summary>
    public float Measure(float size, bool isBold)
    {
        var width = 0f;
        for (int start = 0, end; start < Plain.Length; start = end)
        {
            var look = LookAt(start, out end);
            width += FontFor(look, isBold).Measure(Plain.AsSpan(start, end - start), look.Size ?? size);
        }
        return width;
    }

    public static Font FontFor(in TextLook look, bool isBold) =>
        isBold || look.IsBold ? Runtime.Current.Fonts.Bold : Runtime.Current.Fonts.Regular;
}
