namespace Engine.Drawing.Atlases;

/// <summary>
/// Holds every sprite that was drawn lately at the sizes at which it was drawn. What is missing entirely is drawn before
/// the frame is shown, if there is time for it, and else a frame or two later; a better size is drawn in the background and takes
/// over when it is ready.
/// </summary>
internal sealed class Atlas
{
    public const int PageSize = 4096;

    /// <summary>
    /// Of most pages. Where there is no graphics card, a frame waits until the system has found memory for a whole new page. Those with small pictures
    /// are higher from the first <see cref="TryGather"/> on, since frames would go from one to the other.
    /// </summary>
    public const int LowHeight = 1280;

    private const int AlonePixels = 1024;   // whatever is longer has a page of its own

    /// <summary>
    /// Nearly all that a frame draws is no larger than this: figures, shots, letters. Large pictures are kept on other pages, which they soon
    /// fill. So a frame seldom goes from page to page, and the graphics card gets few calls.
    /// </summary>
    private const int SmallPixels = 160 * 160;

    private const long UsualBytes = 400_000_000;
    private const long BytesPerPixel = 100;   // of the screen

    /// <summary>So many may become ready in the midst of a fight without leaving anything to the garbage collector.</summary>
    private const int ImagesOfFights = 1000;

    private const int LeastPixels = 8;   // what shrinks to nothing needs no smaller picture
    private const int MostImages = 8;

    /// <summary>So many pixels at once may go to the graphics card without being needed yet.</summary>
    private const int MostPixelsAtOnce = 500_000;

    /// <summary>After so many frames without being drawn a page is no longer needed.</summary>
    private const int LongUnused = 60;

    private readonly List<AtlasPage> pages = [];
    private readonly List<SpriteOrder> missing = [];
    private readonly Background background;
    private readonly SpriteWorkers workers;
    private readonly Action<SpriteOrder> drawInTime;
    private readonly Stack<SpriteOrder> freeOrders = [];
    private readonly Stack<SpriteImage> freeImages = new(2 * ImagesOfFights);
    private int smallHeight = LowHeight;   // of pages with small pictures
    private int expected;   // orders that the workers have

    public Atlas(Background background)
    {
        (this.background, workers) = (background, new SpriteWorkers(background));
        drawInTime = order =>
        {
            if (IsExact || HasTime())
                order.Draw();
        };
    }

    /// <summary>Above this, pages that were not drawn lately make room.</summary>
    public long MostBytes { get; set; } = UsualBytes;

    /// <summary>Pictures and tools show exact sizes at once and wait for them.</summary>
    public bool IsExact { get; set; }

    /// <summary>What is missing is drawn in the background, and left out until then.</summary>
    public bool IsPatient { get; set; }

    public int Frame { get; private set; } = 1;

    public IReadOnlyList<AtlasPage> Pages => pages;

    /// <summary>For plain colours, which every page has.</summary>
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

    /// <summary>All sprites that were expected have been drawn.</summary>
    public bool IsReady => expected == 0;

    /// <summary>Whether the frame can wait for another sprite.</summary>
    public Func<bool> HasTime { get; set; } = static () => true;

    /// <summary>Whether the graphics card has a texture ready for a page of this height, and else makes one as long as it is asked.</summary>
    public Func<int, bool> HasTexture { get; set; } = static _ => true;

    /// <summary>Called for each sprite that a frame has to wait for.</summary>
    public Action<Sprite>? Missed { get; set; }

    /// <summary>The best picture that is ready for the size, in pixels for each unit of the sprite.</summary>
    /// <param name="sprite">What is drawn.</param>
    /// <param name="scale">The size now.</param>
    /// <param name="restScale">The size of such sprites when nothing grows or shrinks; the first picture keeps to its steps.</param>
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
                freeImages.Push(image);
                continue;
            }
            newer = image;
            if (SpriteImages.IsSame(image.Scale, scale))
                return Use(sprite, image);
            var far = image.Scale > scale ? image.Scale / scale : scale / image.Scale * 1.2f;   // rather too fine than too coarse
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

    /// <summary>Draws a sprite in the background that will be needed soon, so that no frame has to wait for it.</summary>
    public void Expect(Sprite sprite, float scale)
    {
        if (!sprite.Images.IsBroken && !sprite.Images.IsAnyReady)
            DrawBeside(sprite, MathF.Min(scale, sprite.MostPixels / MathF.Max(sprite.Size.X, sprite.Size.Y)));
    }

    /// <summary>
    /// Draws what the last round of drawing missed, as long as there is time. What is left goes to the workers, and frames leave it out
    /// until they have it. Call it until nothing is missing, then draw again.
    /// </summary>
    public void DrawMissing()
    {
        background.ForEach(missing, drawInTime);
        foreach (var order in missing)
        {
            order.IsMissed = false;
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

    /// <summary>Takes over what was drawn in the background, and forgets pages that nobody has drawn for long.</summary>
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
    /// Has all small pictures that are still drawn move to the newest of their high pages, or to a new one before it is full, and drops the others.
    /// Call it when frames may take longer, as letters move at once, and again while it answers false: the new page has no texture yet.
    /// </summary>
    public bool TryGather()
    {
        while (freeImages.Count < ImagesOfFights)
            freeImages.Push(new SpriteImage());
        var newest = pages.FindLast(static page => page is { Kind: PageKind.Small, Height: PageSize, IsHalfFull: false });
        if (newest == null && !HasTexture(PageSize))
            return false;
        smallHeight = PageSize;
        foreach (var page in pages)
            page.IsRetiring |= page.Kind == PageKind.Small && page != newest;
        return true;
    }

    /// <summary>A large screen may have more, as all pictures are larger there.</summary>
    public void FitTo(int screenWidth, int screenHeight) => MostBytes = Math.Max(UsualBytes, BytesPerPixel * screenWidth * screenHeight);

    /// <summary>Puts pixels on a page with room for them.</summary>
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
            pages.Insert(0, new AtlasPage(width + 10, height + 10));   // with room for the white corner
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
        pages.Add(new AtlasPage(PageSize, kind == PageKind.Small ? smallHeight : LowHeight) { Kind = kind });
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
                // What is drawn from it would have to move, which costs time: one at a time, and only in need.
                oldest.IsRetiring = bytes > 2 * MostBytes;
                return;
            }
            Drop(oldest);
        }
    }

    private bool IsUnused(AtlasPage page) => page.LastUsed < Frame - LongUnused;

    /// <param name="bytes">Of all pages but those that are on their way out.</param>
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
                oldest = page;   // of equals the one that came first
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
        // What a worker has already begun is not drawn a second time.
        var order = IsExact ? null : sprite.Images.Order;
        order ??= Order(sprite, scale);
        order.IsMissed = true;
        missing.Add(order);
        Missed?.Invoke(sprite);
    }

    private void Improve(Sprite sprite, float scale)
    {
        if (!sprite.Images.Has(scale))
            DrawBeside(sprite, scale);
    }

    /// <summary>Draws it while the game goes on; a later frame has it.</summary>
    private void DrawBeside(Sprite sprite, float scale)
    {
        if (sprite.Images.Order == null)
            GiveAway(Order(sprite, scale));
    }

    private SpriteOrder Order(Sprite sprite, float scale)
    {
        if (!freeOrders.TryPop(out var order))
            order = new SpriteOrder();
        order.Begin(sprite, scale);
        return order;
    }

    private void GiveAway(SpriteOrder order)
    {
        expected++;
        order.IsGivenAway = true;
        order.Sprite!.Images.Order = order;
        workers.Add(order);
    }

    private void Store(SpriteOrder order)
    {
        var images = order.Sprite!.Images;
        if (images.Order == order)
            images.Order = null;
        if (!order.IsTaken)
            Take(order, images);
        if (order.IsGivenAway || order.IsMissed)
            return;   // it will come here once more
        order.End();
        freeOrders.Push(order);
    }

    private void Take(SpriteOrder order, SpriteImages images)
    {
        order.IsTaken = true;
        if (order.Result is not { } raster)
        {
            images.IsBroken = true;
            return;
        }
        if (!freeImages.TryPop(out var image))
            image = new SpriteImage();
        image.Fill(AddWithEdge(raster.Pixels, raster.Width, raster.Height), order.Scale, raster.Covers, order.IsSolid);
        images.Add(image);
    }
}
