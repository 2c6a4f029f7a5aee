namespace Engine.Drawing.Atlases;

/// <summary>A sprite as it lies in the atlas, drawn for one size. Covers is the part of its view box, with y down; through a solid one nothing shines.</summary>
internal sealed record SpriteImage(AtlasPart Part, float Scale, Rect Covers, bool IsSolid);

/// <summary>The sizes at which a sprite is ready, and those that somebody has asked for lately.</summary>
internal sealed class SpriteImages
{
    private readonly (float Scale, int Frame, int Times)[] wishes = new (float, int, int)[3];
    private int nextWish;

    public List<SpriteImage> Ready { get; } = [];

    public bool IsAnyReady => Ready.Exists(static image => !image.Part.Page.IsGone);

    /// <summary>A file that cannot be drawn is reported once and then left out.</summary>
    public bool IsBroken { get; set; }

    /// <summary>What the workers are to draw of it, or are drawing.</summary>
    public SpriteOrder? Order { get; set; }

    /// <summary>True when the same size has been asked for in several frames on end: it is not just being animated.</summary>
    public bool IsSteady(float scale, int frame)
    {
        const int Enough = 4;
        for (var i = 0; i < wishes.Length; i++)
        {
            ref var wish = ref wishes[i];
            if (!IsSame(wish.Scale, scale) || frame - wish.Frame > 1)
                continue;
            if (wish.Frame != frame)
                wish = (scale, frame, wish.Times + 1);
            return wish.Times >= Enough;
        }
        wishes[nextWish] = (scale, frame, 1);
        nextWish = (nextWish + 1) % wishes.Length;
        return false;
    }

    public static bool IsSame(float one, float other) => MathF.Abs(one - other) <= 0.004f * other;
}
