using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Drawing;
using Engine.Drawing.Atlases;
using Microsoft.Xna.Framework.Graphics;
using Matrix = Microsoft.Xna.Framework.Matrix;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Engine.Display;

/// <summary>Sends what the <see cref="Painter"/> has collected to the graphics card.</summary>
internal sealed class GraphicsCard(GraphicsDevice device, Background background) : IDisposable
{
    // With up to 1024 indices in a call, Mesa, which draws on machines without a graphics card, notices that two triangles form a rectangle
    // and fills it in one go. The whole frame takes a tenth less.
    private const int QuadsInCall = 1024 / 6;

    /// <summary>
    /// The number of blank pages for large pictures that are made while the screen is covered, so that a fight does not have to wait for them.
    /// </summary>
    private const int SparePages = 2;

    private static readonly VertexDeclaration corner = new(
        20,
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    private static readonly BlendState multiplied = new()
    {
        ColorSourceBlend = Microsoft.Xna.Framework.Graphics.Blend.DestinationColor,
        ColorDestinationBlend = Microsoft.Xna.Framework.Graphics.Blend.SourceColor,   // so it is multiplied twice and added up
        AlphaSourceBlend = Microsoft.Xna.Framework.Graphics.Blend.Zero,
        AlphaDestinationBlend = Microsoft.Xna.Framework.Graphics.Blend.One,
    };

    private readonly SpriteEffect effect = new(device);
    private readonly List<Texture2D> blankPages = [];
    private Task? search;   // searches for memory
    private unsafe void* found;
    private int wanted;   // the height of the page that was asked for
    private DynamicVertexBuffer? corners;
    private IndexBuffer? indices;
    private int room;   // in quads

    /// <summary>
    /// Does the slow work of the first picture in advance: makes textures for its two pages, one for small pictures and one for large ones,
    /// and lets the driver compile the shaders.
    /// </summary>
    public void WarmUp()
    {
        var atlas = new Atlas(new Background(useThreads: false));
        var batch = new Batch(atlas);
        batch.SetView(Matrix3x2.Identity, 1, default);
        batch.Fill(Matrix3x2.Identity, new Rect(0, 0, 1, 1), Color.Black);
        Fill(batch);
        Draw(batch, new Pass(null, Color.Black, 0, batch.RunCount), null);
        var page = atlas.AnyPage;
        blankPages.Add((Texture2D)page.DeviceTexture!);
        AddBlank(Atlas.LowHeight);
    }

    /// <summary>Whether a blank page of this height is ready. If not, it is made in one of the next frames.</summary>
    public bool HasBlank(int height)
    {
        var isThere = blankPages.Exists(page => page.Height == height);
        wanted = isThere ? 0 : height;
        return isThere;
    }

    /// <summary>
    /// Makes blank pages before a frame has to wait for them. Without a graphics card they lie in ordinary memory, which the operating
    /// system may take long to provide. So another thread allocates it first and frees it again, and the system then has it at hand.
    /// </summary>
    /// <param name="isSeen">whether the player sees the world: then only one page is made, and the others wait until the screen is covered</param>
    public unsafe void FillStock(bool isSeen)
    {
        var missing = isSeen ? 1 : SparePages;
        foreach (var blank in blankPages)
            missing -= blank.Height == Atlas.LowHeight ? 1 : 0;
        if (missing <= 0 && wanted == 0)
            return;
        search ??= background.Run(FindMemory);
        if (!search.IsCompleted)
            return;
        NativeMemory.Free(found);
        found = null;
        search = null;
        AddBlank(missing > 0 ? Atlas.LowHeight : wanted);
        wanted = missing > 0 ? wanted : 0;
    }

    public void Show(Painter painter)
    {
        // Each frame adds a few pictures to the textures. Copying everything that is new in one frame could take too long.
        for (var i = 0; i < painter.Atlas.Pages.Count; i++)
            TextureOf(painter.Atlas.Pages[i]);
        var batch = painter.Batch;
        Fill(batch);
        // Pictures come first, because the window loses its content when the card draws into another target.
        for (var i = 0; i < painter.Passes.Count; i++)
        {
            if (painter.Passes[i].Target is { } target)
                Draw(batch, painter.Passes[i], TargetOf(target));
        }
        for (var i = 0; i < painter.Passes.Count; i++)
        {
            if (painter.Passes[i].Target == null)
                Draw(batch, painter.Passes[i], null);
        }
    }

    public void Dispose()
    {
        corners?.Dispose();
        indices?.Dispose();
        effect.Dispose();
        foreach (var blank in blankPages)
            blank.Dispose();
    }

    private void Fill(Batch batch)
    {
        if (corners == null || room < batch.QuadCount)
        {
            Dispose(corners, indices);
            room = Math.Max(2048, (int)BitOperations.RoundUpToPowerOf2((uint)batch.QuadCount));
            corners = new DynamicVertexBuffer(device, corner, room * 4, BufferUsage.WriteOnly);
            indices = new IndexBuffer(device, IndexElementSize.ThirtyTwoBits, room * 6, BufferUsage.WriteOnly);
            indices.SetData(CountIndices(room));
        }
        if (batch.QuadCount > 0)
            corners.SetData(batch.Vertices, 0, batch.QuadCount * 4, SetDataOptions.Discard);
    }

    private void Draw(Batch batch, in Pass pass, RenderTarget2D? target)
    {
        device.SetRenderTarget(target);
        if (pass.Background is { } background)
            device.Clear(ToCard(background));
        device.SetVertexBuffer(corners);
        device.Indices = indices;
        device.RasterizerState = RasterizerState.CullNone;
        device.DepthStencilState = DepthStencilState.None;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        var view = -1;
        for (var i = pass.FirstRun; i < pass.EndRun; i++)
        {
            ref readonly var run = ref batch.Runs[i];
            if (run.QuadCount == 0)
                continue;
            if (run.View != view)
            {
                view = run.View;
                effect.TransformMatrix = ToCard(batch.Views[view]);
                effect.CurrentTechnique.Passes[0].Apply();
            }
            device.BlendState = run.IsMultiplied ? multiplied : run.IsSolid ? BlendState.Opaque : BlendState.AlphaBlend;
            device.Textures[0] = TextureOf(run.Picture);
            var end = run.FirstQuad + run.QuadCount;
            for (var quad = run.FirstQuad; quad < end; quad += QuadsInCall)
                device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, quad * 6, Math.Min(QuadsInCall, end - quad) * 2);
        }
    }

    private Texture2D TextureOf(Picture picture)
    {
        if (picture is CameraPicture target)
            return TargetOf(target);
        var texture = (Texture2D)(picture.DeviceTexture ??= FindBlank(picture) ?? new Texture2D(device, picture.Width, picture.Height));
        if (picture.Uploads.Count == 0)
            return texture;
        foreach (var (x, y, width, height, pixels) in picture.Uploads)
            texture.SetData(0, new Rectangle(x, y, width, height), pixels, 0, width * height * 4);
        picture.ForgetUploads();
        return texture;
    }

    private void AddBlank(int height) => blankPages.Add(new Texture2D(device, Atlas.PageSize, height));

    private unsafe void FindMemory()
    {
        // The size of the largest page; systems keep smaller pieces for the thread that has freed them.
        const int Size = Atlas.PageSize * Atlas.PageSize * 4;
        found = NativeMemory.Alloc(Size);
        NativeMemory.Clear(found, Size);
    }

    private Texture2D? FindBlank(Picture picture)
    {
        var blank = blankPages.Find(blank => (blank.Width, blank.Height) == (picture.Width, picture.Height));
        return blank != null && blankPages.Remove(blank) ? blank : null;
    }

    private RenderTarget2D TargetOf(CameraPicture picture) => (RenderTarget2D)(picture.DeviceTexture ??= new RenderTarget2D(
        device, picture.Width, picture.Height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents));

    private static int[] CountIndices(int quads)
    {
        var result = new int[quads * 6];
        for (var quad = 0; quad < quads; quad++)
        {
            var (first, start) = (quad * 4, quad * 6);
            (result[start], result[start + 1], result[start + 2]) = (first, first + 1, first + 2);
            (result[start + 3], result[start + 4], result[start + 5]) = (first, first + 2, first + 3);
        }
        return result;
    }

    private static void Dispose(params ReadOnlySpan<IDisposable?> old)
    {
        foreach (var thing in old)
            thing?.Dispose();
    }

    private static Microsoft.Xna.Framework.Color ToCard(Color color) =>
        new(color.R * color.A, color.G * color.A, color.B * color.A, color.A);

    private static Matrix ToCard(in Matrix3x2 matrix) => new(
        matrix.M11, matrix.M12, 0, 0,
        matrix.M21, matrix.M22, 0, 0,
        0, 0, 1, 0,
        matrix.M31, matrix.M32, 0, 1);
}
