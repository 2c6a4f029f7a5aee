namespace Engine.Drawing.Atlases;

/// <summary>A part of a page, in pixels and in texture coordinates.</summary>
internal readonly struct AtlasPart(AtlasPage page, int x, int y, int width, int height)
{
    public readonly AtlasPage Page = page;
    public readonly int Width = width;
    public readonly int Height = height;
    public readonly float Left = (float)x / page.Width;
    public readonly float Top = (float)y / page.Height;
    public readonly float Right = (float)(x + width) / page.Width;
    public readonly float Bottom = (float)(y + height) / page.Height;
}

internal enum PageKind
{
    /// <summary>A page for one picture that fills it.</summary>
    Single,
    Small,
    Large,
}

/// <summary>One texture that holds many pictures. Its first corner is white, so that plain colours need no other texture.</summary>
internal sealed class AtlasPage : Picture
{
    private const int WhiteSize = 4;
    private readonly Skyline free;
    private int filled;   // the pixels of the page that pictures take up

    public AtlasPage(int width, int height)
        : base(width, height)
    {
        free = new Skyline(width, height);
        var white = PagePixels.Rent(WhiteSize, WhiteSize);
        Array.Fill(white, (byte)255);
        White = Add(white, WhiteSize, WhiteSize) ?? throw new InvalidOperationException("A page has room for its white corner");
    }

    public AtlasPart White { get; }

    public PageKind Kind { get; init; }

    /// <summary>Whether the page has room for all small pictures that a frame draws.</summary>
    public bool IsHigh { get; init; }

    /// <summary>The last frame that drew something from this page.</summary>
    public int LastUsed { get; set; }

    /// <summary>Whether the page is about to be dropped. Its pictures move to other pages when they are next drawn.</summary>
    public bool IsRetiring { get; set; }

    public bool IsGone { get; set; }

    public bool IsHalfFull => 2 * filled > Width * Height;

    public long ByteCount => 4L * Width * Height;

    /// <summary>Puts pixels in the form of <see cref="PagePixels"/> onto the page, which keeps the array; null when there is no room.</summary>
    public AtlasPart? Add(byte[] pixels, int width, int height)
    {
        if (!free.TryPlace(width + 2, height + 2, out var x, out var y))
            return null;
        filled += (width + 2) * (height + 2);
        Uploads.Add(new Upload(x, y, width + 2, height + 2, pixels));
        return new AtlasPart(this, x + 1, y + 1, width, height);
    }

    internal override void ForgetUploads()
    {
        foreach (var upload in Uploads)
            Buffers.Return(upload.Pixels);
        base.ForgetUploads();
    }
}
