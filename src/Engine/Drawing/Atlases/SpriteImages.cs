namespace Engine.Drawing.Atlases;

/// <summary>A picture of a sprite in the atlas, drawn for one size.</summary>
/// <param name="Part">where the picture lies in the atlas</param>
/// <param name="Scale">its size, in pixels for each unit of the sprite</param>
/// <param name="Covers">the part of the sprite's view box that it covers, with y down</param>
/// <param name="IsSolid">whether every pixel is opaque</param>
internal sealed record SpriteImage(AtlasPart Part, float Scale, Rect Covers, bool IsSolid)
{
    /// <summary>The next older picture of the same sprite; null when this is the oldest.</summary>
    public SpriteImage? Older { get; set; }
}

/// <summary>The pictures of one sprite that are ready, and the sizes that frames have lately asked for.</summary>
internal sealed class SpriteImages
{
    private readonly (float Scale, int Frame, int Times)[] wishes = new (float, int, int)[3];
    private int nextWish;

    public SpriteImage? Newest { get; private set; }

    public int Count { get; private set; }

    /// <summary>Whether the file cannot be drawn. That is reported once, and the sprite is then left out.</summary>
    public bool IsBroken { get; set; }

    /// <summary>The order by which workers draw the sprite; null when there is none.</summary>
    public SpriteOrder? Order { get; set; }

    /// <summary>Whether a picture is ready on a page that is not about to be dropped.</summary>
    public bool IsAnyReady
    {
        get
        {
            var image = Newest;
            while (image?.Part.Page is { IsGone: true } or { IsRetiring: true })
                image = image.Older;
            return image != null;
        }
    }

    public void Add(SpriteImage image)
    {
        (image.Older, Newest) = (Newest, image);
        Count++;
    }

    public void Remove(SpriteImage image, SpriteImage? newer)
    {
        if (newer == null)
            Newest = image.Older;
        else
            newer.Older = image.Older;
        Count--;
    }

    public bool Has(float scale)
    {
        var image = Newest;
        while (image != null && !IsSame(image.Scale, scale))
            image = image.Older;
        return image != null;
    }

    /// <summary>True when the same size was asked for in several frames in a row, so that it is not part of an animation.</summary>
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
