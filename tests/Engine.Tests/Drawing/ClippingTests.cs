using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class ClippingTests
{
    [TestCase(100, 0, 100 * 60)]
    [TestCase(100, 30, (40 * 60) + (MathF.PI * 30 * 30))]
    [TestCase(0, 0, 0)]
    [TestCase(0, 30, 0)]
    public void A_clip_keeps_its_own_area(float width, float corner, float expected)
    {
        var box = new Rect(0, 0, width, 60);
        using var runtime = new Runtime();
        var batch = runtime.Painter.Batch;
        batch.SetView(Matrix3x2.Identity, 1, default);
        batch.PushClip(Matrix3x2.Identity, box, corner);
        batch.Fill(Matrix3x2.Identity, box.Grown(50), Color.White);
        batch.PopClip();
        Assert.That(CoveredArea(batch), Is.EqualTo(expected).Within(0.01f * expected));
    }

    [Test]
    public void Clips_in_clips_and_mirrored_views_work()
    {
        using var runtime = new Runtime();
        var batch = runtime.Painter.Batch;
        var mirrored = Matrix3x2.CreateScale(-1, 1);
        batch.SetView(Matrix3x2.Identity, 1, default);
        batch.PushClip(Matrix3x2.Identity, new Rect(-50, 0, 50, 50));
        batch.PushClip(mirrored, new Rect(30, 0, 70, 50));
        batch.Fill(mirrored, new Rect(0, 10, 100, 10), Color.White);
        Assert.That(CoveredArea(batch), Is.EqualTo(200).Within(0.1f));
    }

    // The area that the batch has drawn. Half transparent parts count half.
    private static float CoveredArea(Batch batch)
    {
        var area = 0f;
        for (var i = 0; i < batch.QuadCount * 4; i += 4)
            area += Triangle(batch, i, i + 1, i + 2) + Triangle(batch, i, i + 2, i + 3);
        return area;
    }

    private static float Triangle(Batch batch, int a, int b, int c)
    {
        var (one, two, three) = (batch.Vertices[a], batch.Vertices[b], batch.Vertices[c]);
        var (side, other) = (two.Position - one.Position, three.Position - one.Position);
        var opacity = ((one.Color >> 24) + (two.Color >> 24) + (three.Color >> 24)) / (3 * 255f);
        return MathF.Abs((side.X * other.Y) - (side.Y * other.X)) / 2 * opacity;
    }
}
