namespace Engine.Drawing.Atlases;

/// <summary>
/// Holds the pictures of all sprites drawn lately, in the sizes in which they were used. A missing sprite is drawn before the frame is
/// shown if there is time, or else a frame or two later. Other sizes are drawn in the background and replace the old picture when they are
/// ready.
/// </summary>
internal sealed class Atlas
{
    private const int AlonePixels = 1024;   // in pixels; a picture with a longer side gets a page of its own

    /// <summary>
    /// The most pixels of a small picture. Nearly everything in a frame is small: figures, shots, letters. Large pictures have pages of
    /// their own, which they soon fill. So a frame seldom changes the page, and the graphics card gets few calls.
    /// </summary>
    private const int SmallPixels = 160 * 160;

    private const long UsualBytes = 400_000_000;
    private const long BytesPerPixel = 100;   // memory that the atlas may use for each pixel of the screen

    private const int LeastPixels = 8;   // no picture is drawn smaller than this, even for a sprite that shrinks to nothing
    private const int MostImages = 8;

    /// <summary>The most pixels that are copied to the graphics card in one frame ahead of their use.</summary>
    private const int MostPixelsAtOnce = 500_000;

    /// <summary>The number of frames after which a page that was not used may be dropped.</summary>
    private const int LongUnused = 60;

    private readonly List<AtlasPage> pages = [];
    private readonly List<SpriteOrder> missing = [];
    private readonly Background background;
    private readonly SpriteWorkers workers;
    private readonly Action<SpriteOrder> drawInTime;
    private int expected;   // how many sprites the workers have not drawn yet

    public Atlas(Background background)
    {
        (this.background, workers, Stock) = (background, new SpriteWorkers(background), new PageStock(background));
        drawInTime = order =>
        {
            if (IsExact || HasTime())
                order.Draw();
        };
    }

    /// <summary>The bytes that all pages together may take. Above that, pages that were not used lately are dropped.</summary>
    public long MostBytes { get; set; } = UsualBytes;

    /// <summary>Whether frames wait until every sprite is drawn at its exact size. Meant for tools and for pictures that they take.</summary>
    public bool IsExact { get; set; }

    /// <summary>Whether missing sprites are drawn in the background and left out of the frame, instead of holding it up.</summary>
    public bool IsPatient { get; set; }

    public int Frame { get; private set; } = 1;

    public IReadOnlyList<AtlasPage> Pages => pages;

    public PageStock Stock { get; set; }

    /// <summary>A page for plain colours. Any will do, as all have a white corner.</summary>
    public AtlasPage AnyPage
    {
        get
        {
            if (pages.Count == 0)
                Begin(PageKind.Small);
            return pages[^1];
        }
    }

    public bool IsAnythingMissing => missing.Count > 0;

    public bool IsReady => expected == 0;

    /// <summary>Returns whether the frame has time to wait for another sprite.</summary>
    public Func<bool> HasTime { get; set; } = static () => true;

    /// <summary>Called for each sprite that a frame has to wait for.</summary>
    public Action<Sprite>? Missed { get; set; }

    /// <summary>The best available picture of a sprite for a size, in pixels for each sprite unit.</summary>
    /// <param name="sprite">the sprite to draw</param>
    /// <param name="scale">the current size</param>
    /// <param name="restScale">the size without any animation; the first picture is drawn in steps of it</param>
    public SpriteImage? Find(Sprite sprite, float scale, float restScale)
    {
        if (!(scale > 0))
            return null;
        var images = sprite.Images;
        var longest = MathF.Max(sprite.Size.X, sprite.Size.Y);
        scale = Math.Clamp(scale, LeastPixels / longest, sprite.MostPixels / longest);
        SpriteImage? nearest = null;
        var least = float.MaxValue;
        SpriteImage? newer = null;
        for (var (image, older) = (images.Newest, images.Newest?.Older); image != null; (image, older) = (older, older?.Older))
        {
            if (image.Part.Page.IsGone)
            {
                images.Remove(image, newer);
                continue;
            }
            newer = image;
            if (SpriteImages.IsSame(image.Scale, scale))
                return Use(sprite, image);
            // A picture that is too fine is better than one that is too coarse.
            var far = image.Scale > scale ? image.Scale / scale : scale / image.Scale * 1.2f;
            if (far < least)
                (nearest, least) = (image, far);
        }
        if (images.IsBroken)
            return null;
        if (nearest == null)
            Miss(sprite, IsExact ? scale : StepNear(scale, restScale));
        else if (IsExact)
            Miss(sprite, scale);
        else if (images.IsSteady(scale, Frame) && images.Count < MostImages)
            Improve(sprite, scale);
        else if (least > 1.7f)
            Improve(sprite, StepNear(scale, restScale));
        return nearest == null ? null : Use(sprite, nearest);
    }

    /// <summary>Draws, in the background, a sprite that will soon be needed, so that no frame has to wait for it.</summary>
    public void Expect(Sprite sprite, float scale)
    {
        if (!sprite.Images.IsBroken && !sprite.Images.IsAnyReady)
            DrawBeside(sprite, MathF.Min(scale, sprite.MostPixels / MathF.Max(sprite.Size.X, sprite.Size.Y)));
    }

    /// <summary>
    /// Draws the sprites that were missing when the frame was last put together, as long as there is time. The workers draw the rest, and frames leave it out
    /// until then. Put the frame together again afterwards, and repeat both until nothing is missing.
    /// </summary>
    public void DrawMissing()
    {
        background.ForEach(missing, drawInTime);
        foreach (var order in missing)
        {
            if (order.IsDrawn)
            {
                Store(order);
                continue;
            }
            order.IsLate = true;
            if (!order.IsGivenAway)
                GiveAway(order);
        }
        missing.Clear();
    }

    /// <summary>Puts the sprites drawn in the background onto pages, and drops pages that were not used for long.</summary>
    public void NextFrame()
    {
        Frame++;
        for (var pixels = 0; pixels < MostPixelsAtOnce && workers.TryTake(out var order);)
        {
            expected--;
            pixels += order is { IsTaken: false, Result: { } raster } ? raster.Width * raster.Height : 0;
            order.IsGivenAway = false;
            Store(order);
        }
        if (Frame % 60 == 0)
            MakeRoom();
    }

    /// <summary>
    /// Gathers all small pictures that are in use on a single page of the larger height: the newest one, or a new one if that is half full. The other pages
    /// are dropped. Call it only when a frame may take longer, because all letters move at once. False means that the new page has no texture yet; call it
    /// again then.
    /// </summary>
    public bool TryGather()
    {
        var newest = pages.FindLast(static page => page is { Kind: PageKind.Small, IsHigh: true, IsHalfFull: false });
        if (newest == null && !Stock.TryGoHigh())
            return false;
        foreach (var page in pages)
            page.IsRetiring |= page.Kind == PageKind.Small && page != newest;
        return true;
    }

    /// <summary>Allows more memory for large screens, on which all pictures are larger.</summary>
    public void FitTo(int screenWidth, int screenHeight) => MostBytes = Math.Max(UsualBytes, BytesPerPixel * screenWidth * screenHeight);

    public AtlasPart Add(ReadOnlySpan<byte> pixels, int stride, int width, int height) =>
        AddWithEdge(PagePixels.WithEdge(pixels, stride, width, height), width, height);

    private AtlasPart AddWithEdge(byte[] pixels, int width, int height)
    {
        var part = AddToPage(pixels, width, height)
            ?? throw new InvalidOperationException($"No page holds {width} × {height} pixels");
        part.Page.LastUsed = Frame;
        return part;
    }

    private AtlasPart? AddToPage(byte[] pixels, int width, int height)
    {
        if (Math.Max(width, height) > AlonePixels)
        {
            pages.Insert(0, new AtlasPage(width + 10, height + 10));   // larger than the picture, for the white corner that every page has
            return pages[0].Add(pixels, width, height);
        }
        var kind = width * height > SmallPixels ? PageKind.Large : PageKind.Small;
        for (var i = pages.Count - 1; i >= 0; i--)
        {
            if (pages[i].Kind == kind && !pages[i].IsRetiring && pages[i].Add(pixels, width, height) is { } part)
                return part;
        }
        return Begin(kind).Add(pixels, width, height);
    }

    private AtlasPage Begin(PageKind kind)
    {
        pages.Add(Stock.Begin(kind));
        return pages[^1];
    }

    private static float StepNear(float scale, float restScale) =>
        restScale * MathF.Pow(2, MathF.Round(2 * MathF.Log2(scale / restScale)) / 2);

    private void MakeRoom()
    {
        for (var i = pages.Count - 1; i >= 0; i--)
        {
            if (pages[i].IsRetiring && IsUnused(pages[i]))
                Drop(pages[i]);
        }
        while (FindOldest(out var bytes) is { } oldest && bytes > MostBytes)
        {
            if (!IsUnused(oldest))
            {
                // Pictures on the oldest page would have to be drawn again elsewhere, which takes time. So only one page is dropped at
                // once, and only if memory is short.
                oldest.IsRetiring = bytes > 2 * MostBytes;
                return;
            }
            Drop(oldest);
        }
    }

    private bool IsUnused(AtlasPage page) => page.LastUsed < Frame - LongUnused;

    /// <param name="bytes">the size of all pages that are not about to be dropped</param>
    private AtlasPage? FindOldest(out long bytes)
    {
        bytes = 0;
        AtlasPage? oldest = null;
        for (var i = pages.Count - 1; i >= 0; i--)
        {
            var page = pages[i];
            if (page.IsRetiring)
                continue;
            bytes += page.ByteCount;
            if (oldest == null || page.LastUsed <= oldest.LastUsed)
                oldest = page;   // of pages that were last used in the same frame, the one that was added first
        }
        return oldest;
    }

    private void Drop(AtlasPage page)
    {
        page.IsGone = true;
        page.Dispose();
        pages.Remove(page);
    }

    private SpriteImage Use(Sprite sprite, SpriteImage image)
    {
        image.Part.Page.LastUsed = Frame;
        if (image.Part.Page.IsRetiring)
            DrawBeside(sprite, image.Scale);
        return image;
    }

    private void Miss(Sprite sprite, float scale)
    {
        if (IsPatient || (!IsExact && sprite.Images.Order is { IsLate: true }))
        {
            DrawBeside(sprite, scale);
            return;
        }
        foreach (var known in missing)
        {
            if (known.Sprite == sprite && (!IsExact || SpriteImages.IsSame(known.Scale, scale)))
                return;
        }
        // A sprite that a worker has already begun is not drawn a second time.
        var order = IsExact ? null : sprite.Images.Order;
        order ??= new SpriteOrder(sprite, scale);
        missing.Add(order);
        Missed?.Invoke(sprite);
    }

    private void Improve(Sprite sprite, float scale)
    {
        if (!sprite.Images.Has(scale))
            DrawBeside(sprite, scale);
    }

    /// <summary>Draws a sprite in the background; a later frame shows it.</summary>
    private void DrawBeside(Sprite sprite, float scale)
    {
        if (sprite.Images.Order == null)
            GiveAway(new SpriteOrder(sprite, scale));
    }

    private void GiveAway(SpriteOrder order)
    {
        expected++;
        order.IsGivenAway = true;
        order.Sprite.Images.Order = order;
        workers.Add(order);
    }

    private void Store(SpriteOrder order)
    {
        var images = order.Sprite.Images;
        if (images.Order == order)
            images.Order = null;
        if (order.IsTaken)
            return;   // a frame has drawn the sprite before the worker did
        order.IsTaken = true;
        if (order.Result is not { } raster)
        {
            images.IsBroken = true;
            return;
        }
        var part = AddWithEdge(raster.Pixels, raster.Width, raster.Height);
        images.Add(new SpriteImage(part, order.Scale, raster.Covers, order.IsSolid));
    }
}
