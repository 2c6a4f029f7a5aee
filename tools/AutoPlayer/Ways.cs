using System.Numerics;

namespace AutoPlayer;

/// <summary>Finds the way through a room.</summary>
internal sealed class Ways(Runtime runtime)
{
    private const float Reached = 0.25f;

    private readonly List<Vector2> corners = [];

    /// <summary>In which direction to go next.</summary>
    public Vector2 StepTo(Vector2 here, Vector2 there)
    {
        if (Vector2.Distance(here, there) < Reached)
            return Vector2.Zero;
        var next = there;
        if (runtime.Navigation.FindPath(here, there, corners))
        {
            // What stands in the way may be the very thing to go to: the last bit is walked straight.
            foreach (var corner in corners)
            {
                if (Vector2.Distance(corner, here) <= Reached)
                    continue;
                next = corner;
                break;
            }
        }
        return next == here ? Vector2.Zero : Vector2.Normalize(next - here);
    }
}
