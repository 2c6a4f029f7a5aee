/*
 * Checks where TextBreaker.Break ends the lines of plain Korean, Japanese and Chinese texts, by
 * cutting the words at the ranges it returns and joining the pieces with bars.
 */
using Engine.UI.Texts;

namespace Engine.Tests.UI;

public sealed class TextBreakerTests
{
    /// <summary>The room is so many Chinese signs wide; a bar stands between the lines.</summary>
    [TestCase("걸으면 저절로 쏴요", 6, "걸으면 저절로|쏴요", Description = "Korean has words")]
    [TestCase("扉の向こうには、試練", 7, "扉の向こうに|は、試練")]
    [TestCase("それはちょっと", 5, "それは|ちょっと", Description = "small kana belong to the sign before them")]
    [TestCase("塔は全部で10階です", 7, "塔は全部で|10階です", Description = "a number belongs to what it counts")]
    [TestCase("设置的“帮助”里", 6, "设置的“帮|助”里")]
    [TestCase("设置里的“帮助”", 5, "设置里的|“帮助”")]
    public void Lines_end_where_readers_expect_it(string words, float room, string expected)
    {
        using var runtime = new Runtime(new RuntimeOptions { HasFonts = true });
        var lines = new List<TextLine>();
        // At size 20 a room of 6 becomes 6 × 20 + 1 = 121, so six full signs fit with one unit to
        // spare.
        TextBreaker.Break(new MarkedText(words, isPlain: true), 20, isBold: false, (room * 20) + 1, lines);
        Assert.That(string.Join('|', lines.Select(line => words[line.Start..line.End])), Is.EqualTo(expected));
    }
}
