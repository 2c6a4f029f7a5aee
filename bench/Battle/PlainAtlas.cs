/*
 * Paints the 128 × 64 texture by asking Pixel for the colour of each point. The rectangles and
 * Digit repeat the layout that Pixel draws, so both must change together. Most of it is white, to
 * be tinted when it is drawn.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Battle;

/// <summary>The one picture that every sprite of the <see cref="PlainWindow"/> is a part of.</summary>
internal static class PlainAtlas
{
    public static readonly Rectangle Disc = new(0, 0, 32, 32);
    public static readonly Rectangle Tile = new(32, 0, 32, 32);
    /// <summary>
    /// Lies 8 pixels inside the white block, so that linear filtering at its edges mixes in nothing
    /// else.
    /// </summary>
    public static readonly Rectangle Plain = new(72, 8, 16, 16);

    // Three pixels wide and five high, row by row.
    private static readonly string[] digits =
    [
        "111101101101111", "010110010010111", "111001111100111", "111001111001111", "101101111001001",
        "111100111001111", "111100111101111", "111001010010010", "111101111101111", "111101111001111",
    ];

    /// <summary>
    /// Takes 0 to 9. Digits stand 12 pixels apart and are 9 wide, which leaves three clear pixels
    /// between them.
    /// </summary>
    public static Rectangle Digit(int digit) => new(12 * digit, 32, 9, 15);

    public static Texture2D Create(GraphicsDevice device)
    {
        var texture = new Texture2D(device, 128, 64);
        texture.SetData(Enumerable.Range(0, 128 * 64).Select(i => Pixel(i % 128, i / 128)).ToArray());
        return texture;
    }

    private static Color Pixel(int x, int y)
    {
        if (y >= 32)
            return IsInk(x, y - 32) ? Color.White : Color.Transparent;
        if (x >= 64)
            return Color.White;
        if (x >= 32)
            return x == 32 || y == 0 ? Color.LightGray : Color.White;
        var (right, down) = (x - 15.5f, y - 15.5f);
        if ((right * right) + (down * down) > 256)
            return Color.Transparent;
        // The dark stripe from the middle to the right shows which way a turned disc faces.
        return right > 0 && MathF.Abs(down) < 3 ? Color.DimGray : Color.White;
    }

    /// <summary>
    /// Each cell of a digit is 3 × 3 pixels: (16, 7) is column 1, row 2 of the digit 1, so index 7.
    /// The test x &lt; 120 must come first, as x / 12 would otherwise leave the array.
    /// </summary>
    private static bool IsInk(int x, int y) =>
        x < 120 && x % 12 < 9 && y < 15 && digits[x / 12][(x % 12 / 3) + (y / 3 * 3)] == '1';
}
