/*
 * Checks the line breaks of a wrapping Text on a canvas, by joining the runs of its Lines with
 * bars and comparing them with the expected text.
 */
using System.Numerics;
using Engine.UI;

namespace Engine.Tests.UI;

public sealed class TextLinesTests
{
    /// <summary>The room is measured in Chinese characters. In the expected text a bar separates the lines.</summary>
    [TestCase("걸으면 저절로 쏴요", 6, "걸으면|저절로 쏴요", Description = "Korean has words")]
    [TestCase("それはちょっと", 5, "それは|ちょっと", Description = "small kana belong to the sign before them")]
    [TestCase("塔は全部で10階です", 7, "塔は全部で|10階です", Description = "a number belongs to what it counts")]
    [TestCase("调到设置“帮助”", 6, "调到设置|“帮助”")]
    [TestCase("扉にも一番、宝箱にも一番。", 8, "扉にも一番、|宝箱にも一番。", Description = "phrases stay together")]
    [TestCase("金の宝石をためてください", 8, "金の宝石を|ためてください", Description = "and particles with their word")]
    [TestCase("調査ごとにヒーローもう1人", 9, "調査ごとに|ヒーローもう1人", Description = "words in katakana stay whole")]
    [TestCase("Больше идёшь — больше берёшь", 8, "Больше|идёшь —|больше|берёшь", Description = "no dash begins a line")]
    [TestCase("Walk, and it shoots by itself.", 13, "Walk, and it shoots|by itself.", Description = "the last line is no mere rest")]
    public void Lines_end_where_readers_expect_it(string words, float room, string expected)
    {
        using var runtime = new Runtime(new RuntimeOptions { HasFonts = true });
        var canvas = runtime.Scenes.Persistent.Add(new Entity("Canvas"));
        canvas.Add(new Canvas());
        var entity = new Entity("Words", canvas);
        // The width alone forces the breaks: a room of 8 gives 8 × 20 + 1 = 161 units, while the
        // height of 400 leaves space for the few lines of each case.
        entity.Add(new Element { Size = new Vector2((room * 20) + 1, 400) });
        var text = entity.Add(new Text { Content = words, Size = 20, Wraps = true });
        // No frame is run before this, so reading Lines has to lay the text out by itself. A space
        // at a break belongs to neither run, which is why none stands beside the bars.
        Assert.That(string.Join('|', text.Lines.Runs.Select(run => run.Source.Substring(run.Start, run.Length))), Is.EqualTo(expected));
    }
}
