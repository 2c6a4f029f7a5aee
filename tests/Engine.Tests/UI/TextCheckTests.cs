/*
 * Puts two texts, and in one case a cover, on a canvas, runs a frame and checks which faults
 * FindBadTexts reports for them.
 */
using System.Numerics;
using Engine.UI;

namespace Engine.Tests.UI;

public sealed class TextCheckTests
{
    private const string Long = "One long sentence after the other that nobody has the room for, however small its letters may become";

    /// <summary>Shows a text of 200×40 in the middle of the screen, and a second text or a cover near it.</summary>
    [TestCase("Short", 300, false, "")]
    [TestCase(Long, 300, false, "is cut off")]
    [TestCase("Short", 10, false, "lies over")]
    [TestCase("Short", 10, true, "", Description = "a panel lies between them")]
    [TestCase("Short", 950, false, "leaves the screen")]
    public void Words_that_cannot_be_read_are_found(string words, float right, bool isCovered, string expected)
    {
        using var runtime = new Runtime(new RuntimeOptions { HasFonts = true });
        var canvas = runtime.Scenes.Persistent.Add(new Entity("Canvas"));
        canvas.Add(new Canvas());
        Place(new Text { Content = "First", Align = TextAlign.Center }, 0, new Vector2(200, 40));
        // The cover is added between the two texts, so it hides the first and lies below the
        // second, and their overlap is no fault.
        if (isCovered)
            Place(new Image { TakesTouches = true }, 0, new Vector2(600, 300));
        // Both boxes are 200 wide. A shift of 300 leaves a gap of 100, 10 makes them overlap, and
        // 950 puts the right edge 1050 from the middle, past the 960 of a screen 1920 wide.
        Place(new Text { Content = words, Align = TextAlign.Center, Wraps = true }, right, new Vector2(200, 40));
        runtime.RunFrame(1 / 60.0);
        var faults = runtime.Interface.FindBadTexts();
        // Without an expected phrase no fault at all may be reported.
        Assert.That(faults, expected.Length == 0 ? Is.Empty : Has.Exactly(1).Contains(expected));

        void Place(Graphic graphic, float x, Vector2 size)
        {
            var entity = new Entity("Part", canvas);
            entity.Add(new Element { Size = size });
            entity.Add(graphic);
            entity.Transform.Position = new Vector3((runtime.Screen.Width / 2) + x, runtime.Screen.Height / 2, 0);
        }
    }
}
