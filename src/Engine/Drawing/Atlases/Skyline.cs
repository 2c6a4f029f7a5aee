namespace Engine.Drawing.Atlases;

/// <summary>Packs rectangles into a larger one. It remembers how high each column is filled, and places the next rectangle where it ends lowest.</summary>
internal sealed class Skyline(int width, int height)
{
    private readonly List<(int X, int Y, int Width)> steps = [(0, 0, width)];

    public bool TryPlace(int wide, int high, out int x, out int y)
    {
        (x, y) = (0, 0);
        var (best, bestEnd, bestWidth) = (-1, int.MaxValue, int.MaxValue);
        for (var i = 0; i < steps.Count; i++)
        {
            var top = TopFrom(i, wide);
            if (top < 0 || top + high > height || top + high > bestEnd || (top + high == bestEnd && steps[i].Width >= bestWidth))
                continue;
            (best, bestEnd, bestWidth) = (i, top + high, steps[i].Width);
            (x, y) = (steps[i].X, top);
        }
        if (best < 0)
            return false;
        Raise(best, wide, bestEnd);
        return true;
    }

    // The lowest place at which a rectangle of this width fits when its left side is at the given step of the skyline; -1 when it fits nowhere there.
    private int TopFrom(int index, int wide)
    {
        if (steps[index].X + wide > width)
            return -1;
        var top = 0;
        for (var left = wide; left > 0; left -= steps[index++].Width)
            top = Math.Max(top, steps[index].Y);
        return top;
    }

    private void Raise(int index, int wide, int end)
    {
        var x = steps[index].X;
        var covered = wide;
        while (covered > 0)
        {
            var step = steps[index];
            if (step.Width > covered)
            {
                steps[index] = (step.X + covered, step.Y, step.Width - covered);
                break;
            }
            covered -= step.Width;
            steps.RemoveAt(index);
        }
        steps.Insert(index, (x, end, wide));
        if (index > 0 && steps[index - 1].Y == end)
        {
            steps[index - 1] = (steps[index - 1].X, end, steps[index - 1].Width + wide);
            steps.RemoveAt(index);
        }
    }
}
