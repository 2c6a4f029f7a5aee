using System.Numerics;

namespace Engine.Drawing.InMemory;

/// <summary>Does the work of the graphics card in memory, pixel for pixel but slower, so that tools and tests get pictures without a window.</summary>
internal static class SoftwareCard
{
    private const int RowsOfBand = 32;

    public static Pixels Draw(Painter painter, int width, int height)
    {
        var batch = painter.Batch;
        foreach (var run in batch.Runs)
            TakeNews(run.Picture);
        var window = new PictureMemory(width, height);
        // Passes that draw into pictures come first, as on the graphics card, because the window shows those pictures.
        foreach (var pass in painter.Passes.Where(pass => pass.Target != null).Concat(painter.Passes.Where(pass => pass.Target == null)))
            Draw(batch, pass, pass.Target == null ? window : MemoryOf(pass.Target));
        for (var i = 3; i < window.Bytes.Length; i += 4)
            window.Bytes[i] = 255;
        return new Pixels(width, height, window.Bytes);
    }

    private static void Draw(Batch batch, Pass pass, PictureMemory target)
    {
        // Each band of rows draws all quads in order, so several bands can be drawn at the same time.
        Runtime.Current.Background.ForEach(Enumerable.Range(0, (target.Height + RowsOfBand - 1) / RowsOfBand).ToArray(), band =>
        {
            var (top, bottom) = (band * RowsOfBand, Math.Min((band + 1) * RowsOfBand, target.Height));
            if (pass.Background is { } background)
                target.Clear(top, bottom, Batch.Pack(background));
            Span<Vertex> quad = stackalloc Vertex[4];
            for (var i = pass.FirstRun; i < pass.EndRun; i++)
            {
                ref readonly var run = ref batch.Runs[i];
                var view = batch.Views[run.View];
                var filler = new TriangleFiller(target, MemoryOf(run.Picture), run.IsMultiplied, top, bottom);
                for (var q = run.FirstQuad; q < run.FirstQuad + run.QuadCount; q++)
                {
                    batch.Vertices.AsSpan(q * 4, 4).CopyTo(quad);
                    foreach (ref var corner in quad)
                        corner.Position = Vector2.Transform(corner.Position, view);
                    filler.Fill(quad[0], quad[1], quad[2]);
                    filler.Fill(quad[0], quad[2], quad[3]);
                }
            }
        });
    }

    private static void TakeNews(Picture picture)
    {
        var memory = MemoryOf(picture);
        foreach (var (x, y, width, height, pixels) in picture.Uploads)
        {
            for (var row = 0; row < height; row++)
                pixels.AsSpan(row * width * 4, width * 4).CopyTo(memory.Bytes.AsSpan((((y + row) * memory.Width) + x) * 4));
        }
        picture.ForgetUploads();
    }

    private static PictureMemory MemoryOf(Picture picture)
    {
        lock (picture)
            return (PictureMemory)(picture.DeviceTexture ??= new PictureMemory(picture.Width, picture.Height));
    }
}
