using System.Numerics;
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

    private static readonly VertexDeclaration corner = new(
        20,
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    private static readonly BlendState multiplied = new()
    {
        ColorSourceBlend = Microsoft.Xna.Framework.Graphics.Blend.DestinationColor,
        ColorDestinationBlend = Microsoft.Xna.Framework.Graphics.Blend.SourceColor,   // source × target is added twice, so that a light of 0.5 changes nothing and 1 doubles the brightness
        AlphaSourceBlend = Microsoft.Xna.Framework.Graphics.Blend.Zero,
        AlphaDestinationBlend = Microsoft.Xna.Framework.Graphics.Blend.One,
    };

    private readonly SpriteEffect effect = new(device);
    private readonly DrawnMarks? marks = device.Adapter.Description.Contains("llvmpipe", StringComparison.Ordinal) ? new DrawnMarks() : null;
    private DynamicVertexBuffer? corners;
    private IndexBuffer? indices;
    private int room;   // the number of quads that the vertex and index buffers can hold

    /// <summary>Creates the pages of the sprite atlas and keeps blank ones ready.</summary>
    public PageStock Pages { get; } = new(background, (width, height) => new Texture2D(device, width, height));

    /// <summary>Does the slow work of the first picture in advance: makes the textures that hold its sprites, and lets the driver compile the shaders.</summary>
    public void WarmUp()
    {
        var atlas = new Atlas(new Background(useThreads: false));
        var batch = new Batch(atlas);
        batch.SetView(Matrix3x2.Identity, 1, default);
        batch.Fill(Matrix3x2.Identity, new Rect(0, 0, 1, 1), Color.Black);
        Fill(batch);
        Draw(batch, new Pass(null, Color.Black, 0, batch.RunCount), null);
        Pages.Open(atlas.AnyPage);
    }

    public void Show(Painter painter)
    {
        // Each frame adds a few pictures to the textures. Copying everything that is new in one frame could take too long.
        for (var i = 0; i < painter.Atlas.Pages.Count; i++)
            TextureOf(painter.Atlas.Pages[i]);
        var batch = painter.Batch;
        Fill(batch);
        // Passes that draw into pictures come first, because the window loses its content when the card draws into another target.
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
        Pages.Dispose();
    }

    private void Fill(Batch batch)
    {
        if (corners == null || room < batch.QuadCount)
        {
            corners?.Dispose();
            indices?.Dispose();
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
        marks?.Add();
    }

    private Texture2D TextureOf(Picture picture)
    {
        if (picture is CameraPicture target)
            return TargetOf(target);
        var texture = (Texture2D)(picture.DeviceTexture ??= Pages.Take(picture));
        if (picture.Uploads.Count == 0)
            return texture;
        foreach (var (x, y, width, height, pixels) in picture.Uploads)
            texture.SetData(0, new Rectangle(x, y, width, height), pixels, 0, width * height * 4);
        picture.ForgetUploads();
        return texture;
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

    private static Microsoft.Xna.Framework.Color ToCard(Color color) =>
        new(color.R * color.A, color.G * color.A, color.B * color.A, color.A);

    private static Matrix ToCard(in Matrix3x2 matrix) => new(
        matrix.M11, matrix.M12, 0, 0,
        matrix.M21, matrix.M22, 0, 0,
        0, 0, 1, 0,
        matrix.M31, matrix.M32, 0, 1);
}
