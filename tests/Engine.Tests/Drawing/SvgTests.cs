/*
 * Puts small SVG drawings through SpriteSource and compares the raster, pixel by pixel, with
 * expected colours. The drawing tests share one temporary file: Start creates it, Draw writes the
 * elements into it and has it drawn, and End deletes it. A drawing that is refused comes back as
 * null, and the tests for this also expect the file to be named in the error log. The last test
 * leaves the temporary file aside and draws the sprites of the content folder.
 */
using Engine.Drawing.Atlases;

namespace Engine.Tests.Drawing;

public sealed class SvgTests
{
    private string path = "";

    /// <summary>
    /// GetTempFileName creates an empty file at once, so End finds something to delete even if a
    /// test fails before it draws.
    /// </summary>
    [SetUp]
    public void Start() => path = Path.GetTempFileName();

    [TearDown]
    public void End() => File.Delete(path);

    // Each drawing is three pixels wide. The expected text has their colours, from left to right.
    [TestCase("""<path d="M1,0 H3 V1 H1 Z"/>""", "00000000 000000FF 000000FF")]
    [TestCase("""<g fill="#102030"><path d="M0,0 H2 V1 H0 Z"/><path d="M2,0 h1 v1 h-1 Z" fill="#405060"/></g>""", "102030FF 102030FF 405060FF")]
    [TestCase("""<path d="M0,0 H3" stroke="#102030" stroke-width="2"/>""", "102030FF 102030FF 102030FF")]
    [TestCase("""<path d="M1.5,.5 h0" stroke="#102030" stroke-width="9" stroke-linecap="round"/>""", "102030FF 102030FF 102030FF", Description = "a dot")]
    [TestCase("""<rect x="-1" y="-1" width="3" height="3" fill="none" stroke="#102030" stroke-width="2"/>""", "00000000 102030FF 102030FF")]
    [TestCase("""<rect width="1" height="1" transform="translate(1) scale(2 1)"/>""", "00000000 000000FF 000000FF")]
    [TestCase("""<g transform="rotate(180 1.5 .5)"><rect width="1" height="1"/></g>""", "00000000 00000000 000000FF")]
    [TestCase("""<defs><rect id="box" width="1" height="1"/></defs><use href="#box" x="2" fill="#102030"/>""", "00000000 00000000 102030FF")]
    [TestCase("""<g opacity=".2"><rect width="2" height="1"/><rect x="1" width="2" height="1"/></g>""", "00000033 00000033 00000033", Description = "a group fades as a whole")]
    [TestCase("""<clipPath id="cut"><rect x="1" width="1" height="1"/></clipPath><rect width="3" height="1" clip-path="url(#cut)"/>""", "00000000 000000FF 00000000")]
    [TestCase("""<path fill-rule="evenodd" d="M0,0 H3 V1 H0 Z M1,0 H2 V1 H1 Z"/>""", "000000FF 00000000 000000FF")]
    [TestCase("""<path d="M0,.5 H3" stroke="#000000" stroke-dasharray="1"/>""", "000000FF 00000000 000000FF")]
    [TestCase("""<rect width="3" height="1" ry=".5"/>""", "000000E0 000000FF 000000E0", Description = "round corners")]
    [TestCase("""
        <defs><linearGradient id="half"><stop offset=".5" stop-color="#102030"/><stop offset=".5" stop-color="#ffffff" stop-opacity=".2"/></linearGradient></defs>
        <rect x="1" width="2" height="1" fill="url(#half)"/>
        """, "00000000 102030FF FFFFFF33", Description = "a gradient spans the box of its shape")]
    [TestCase("""
        <defs><radialGradient id="sun" gradientUnits="userSpaceOnUse" cx="0" cy=".5" r="2"><stop offset=".5" stop-color="#102030"/><stop offset=".5" stop-color="#405060"/></radialGradient></defs>
        <rect x="0" width="3" height="1" fill="url(#sun)"/>
        """, "102030FF 405060FF 405060FF")]
    public void Draws(string elements, string pixels)
    {
        // A refused drawing is null, and Value then throws, which fails the case before any
        // comparison.
        var bytes = Draw(elements)!.Value.PlainPixels();
        // Four bytes make a pixel, so eight hex digits are cut off at a time: red, green, blue and
        // alpha. Colours are not multiplied by alpha: white with an opacity of .2 is FFFFFF33, as
        // .2 * 255 = 51 = 0x33.
        Assert.That(string.Join(' ', Convert.ToHexString(bytes).Chunk(8).Select(pixel => new string(pixel))), Is.EqualTo(pixels));
    }

    /// <summary>
    /// Refusing means two things together: no raster at all, rather than one with a part left out,
    /// and an error that leads to the file.
    /// </summary>
    [TestCase("<text>no</text>")]
    [TestCase("""<rect width="1" height="1" filter="url(#blur)"/>""")]
    [TestCase("""<rect width="1" height="1" fill="red"/>""")]
    [TestCase("""<rect width="1" height="1" fill="url(#nothing)"/>""")]
    [TestCase("""<g id="itself"><use href="#itself"/></g>""")]
    [TestCase("""<g transform="skewX(3)"/>""")]
    [TestCase("""<rect width="NaN" height="1"/>""")]
    [TestCase("""<rect width="1" height="1" opacity="1.2"/>""")]
    [TestCase("""<linearGradient id="other" href="#half"/><rect width="1" height="1" fill="url(#other)"/>""")]
    [TestCase("""<linearGradient id="half"><stop offset="0" stop-color="#102030"/><stop offset="1" stop-color="#ffffff"/></linearGradient><path d="M0,0 H3" stroke="url(#half)"/>""", Description = "a gradient needs an area")]
    [TestCase("""<clipPath id="cut"><path d="M0,0 H3 V1 Z" clip-rule="evenodd"/></clipPath><rect width="3" height="1" clip-path="url(#cut)"/>""")]
    public void Reports_what_it_cannot_draw(string elements)
    {
        using var log = new ErrorLog();
        Assert.That(Draw(elements), Is.Null);
        log.Expect(path);
    }

    [Test]
    public void All_sprites_of_the_game_can_be_drawn()
    {
        var folder = Path.Combine(new RuntimeOptions().ContentFolder, "sprites");
        // The query is lazy and runs when the assertion goes through it, and what it yields are
        // file paths, so a failure names the broken sprites. One pixel is enough, because only
        // null or not null counts.
        var broken = Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories).AsParallel()
            .Where(file => new SpriteSource(file, null, null, null).Draw(1, 1, 1) == null);
        Assert.That(broken, Is.Empty);
    }

    private Raster? Draw(string elements)
    {
        // The view box is three units wide and one high, and three pixels are asked for below, so
        // one unit is one pixel and the expected colours can be read off the coordinates.
        File.WriteAllText(path, $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 3 1">{elements}</svg>""");
        return new SpriteSource(path, null, null, null).Draw(3, 1, 1);
    }
}
