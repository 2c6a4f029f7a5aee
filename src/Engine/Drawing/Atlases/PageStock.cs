using System.Runtime.InteropServices;

namespace Engine.Drawing.Atlases;

/// <summary>
/// Creates the pages of the atlas and keeps blank textures ready for them. All of this helps machines without a graphics card: there a
/// texture lies in ordinary memory, and a frame would wait up to a quarter of a second until the operating system has provided it. So pages
/// are low as long as that is enough, and their textures are made before a frame needs them. With pages that are simply made when they are
/// needed, the first room of a run stood still twice for some 150 ms, instead of 60.
/// </summary>
/// <param name="background">allocates memory on another thread</param>
/// <param name="makeTexture">makes a texture of this width and height; null without a window</param>
internal sealed class PageStock(Background background, Func<int, int, IDisposable>? makeTexture = null) : IDisposable
{
    private const int Width = 4096;
    private const int LowHeight = 1280;
    private const int HighHeight = 4096;

    /// <summary>The number of textures of the smaller height that are made while the screen is covered, so that a fight does not have to wait for them.</summary>
    private const int SparePages = 2;

    private readonly List<(int Height, IDisposable Texture)> blanks = [];
    private bool isHigh;   // whether new pages for small pictures get the larger of the two heights
    private bool isHighWanted;   // whether the atlas waits for a texture of the larger height
    private Task? search;   // another thread, which allocates memory for the next texture
    private unsafe void* found;

    public AtlasPage Begin(PageKind kind) => kind == PageKind.Small && isHigh
        ? new AtlasPage(Width, HighHeight) { Kind = kind, IsHigh = true }
        : new AtlasPage(Width, LowHeight) { Kind = kind };

    /// <summary>
    /// Gives new pages for small pictures the larger height from now on, because frames would otherwise alternate between several lower pages. Returns false
    /// as long as there is no blank texture for the next such page; it is made soon.
    /// </summary>
    public bool TryGoHigh()
    {
        isHighWanted = makeTexture != null && !blanks.Exists(static blank => blank.Height == HighHeight);
        isHigh |= !isHighWanted;
        return !isHighWanted;
    }

    /// <summary>
    /// Prepares the two textures of the first picture, one for small sprites and one for large ones. The first is taken from a page that is
    /// no longer used.
    /// </summary>
    public void Open(AtlasPage used)
    {
        blanks.Add((used.Height, used.DeviceTexture!));
        Add(LowHeight);
    }

    /// <summary>
    /// Called in each frame: makes a missing texture once there is memory for it. Another thread allocates the memory first and this one frees
    /// it again, so that the operating system has it at hand.
    /// </summary>
    /// <param name="isSeen">whether the player sees the world: then one low texture is enough, and the others wait until the screen is covered</param>
    public unsafe void Fill(bool isSeen)
    {
        var isLowMissing = blanks.Count(static blank => blank.Height == LowHeight) < (isSeen ? 1 : SparePages);
        if (!isLowMissing && !isHighWanted)
            return;
        search ??= background.Run(FindMemory);
        if (!search.IsCompleted)
            return;
        NativeMemory.Free(found);
        found = null;
        search = null;
        Add(isLowMissing ? LowHeight : HighHeight);
        isHighWanted &= isLowMissing;
    }

    /// <summary>Returns a blank texture for the picture.</summary>
    public IDisposable Take(Picture picture)
    {
        var place = picture.Width == Width ? blanks.FindIndex(blank => blank.Height == picture.Height) : -1;
        if (place < 0)
            return makeTexture!(picture.Width, picture.Height);
        var texture = blanks[place].Texture;
        blanks.RemoveAt(place);
        return texture;
    }

    public void Dispose()
    {
        foreach (var (_, texture) in blanks)
            texture.Dispose();
    }

    private void Add(int height) => blanks.Add((height, makeTexture!(Width, height)));

    private unsafe void FindMemory()
    {
        // Allocates as much as the largest page needs, because the system keeps smaller pieces for the thread that has freed them.
        const int Size = Width * HighHeight * 4;
        found = NativeMemory.Alloc(Size);
        NativeMemory.Clear(found, Size);
    }
}
