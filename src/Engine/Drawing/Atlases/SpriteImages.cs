namespace Engine.Drawing.Atlases;

/// <summary>A sprite as it lies in the atlas, drawn for one size. It can be used again for another sprite when its page is gone.</summary>
internal sealed class SpriteImage
{
    public AtlasPart Part { get; private set; }

    public float Scale { get; private set; }

    /// <summary>The part of the sprite's view box, with y down.</summary>
    public Rect Covers { get; private set; }

    /// <summary>Nothing shines through it.</summary>
    public bool IsSolid { get; private set; }

    /// <summary>The one of the same sprite that was ready before.</summary>
    public SpriteImage? Older { get; internal set; }

    public void Fill(in AtlasPart part, float scale, in Rect covers, bool isSolid) => (Part, Scale, Covers, IsSolid) = (part, scale, covers, isSolid);
}

/// <summary>The sizes at which a sprite is ready, and those that somebody has asked for lately.</summary>
internal sealed class SpriteImages
{
    private readonly (float Scale, int Frame, int Times)[] wishes = new (float, int, int)[3];
    private int nextWish;

    public SpriteImage? Newest { get; private set; }

    public int Count { get; private set; }

    /// <summary>A file that cannot be drawn is reported once and then left out.</summary>
    public bool IsBroken { get; set; }

    /// <summary>What the workers are to draw of it, or are drawing.</summary>
    public SpriteOrder? Order { get; set; }

    /// <summary>False also when all its pages are on their way out.</summary>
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
        image.Older = null;
        Count--;
    }

    public bool Has(float scale)
    {
        var image = Newest;
        while (image != null && !IsSame(image.Scale, scale))
            image = image.Older;
        return image != null;
    }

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
