using System.Numerics;

namespace AutoPlayer;

/// <summary>
/// Finds the way through a room and keeps to it. Otherwise, between two ways of equal length, the other one could seem shorter after each step.
/// </summary>
internal sealed class Ways(Runtime runtime)
{
    private const float Reached = 0.25f;
    private const float Arrived = 0.1f;   // less than the step that leads through a door
    private const float SameGoal = 0.5f;
    private const float Beside = 1.5f;
    private const double KeepSeconds = 1.5;
    private const double StuckSeconds = 0.5;

    private static readonly float[] asides = [-70, 70, -140, 140];   // the last two lead out of a corner

    private readonly List<Vector2> corners = [];
    private readonly Thorns thorns = new(runtime);
    private Vector2 goal;
    private double searchAt;
    private Vector2 last;
    private double movedAt;
    private double askedAt;
    private double asideUntil;
    private int asideCount = -1;

    public static Vector2 Turn(Vector2 way, float degrees) => Vector2.Transform(way, Matrix3x2.CreateRotation(degrees * MathF.PI / 180));

    /// <summary>The direction of the next step.</summary>
    public Vector2 StepTo(Vector2 here, Vector2 there)
    {
        if (Vector2.Distance(here, there) < Arrived)
            return Vector2.Zero;
        var now = runtime.Clock.GameTime;
        if (now >= searchAt || Vector2.Distance(goal, there) > SameGoal)
        {
            (goal, searchAt) = (there, now + KeepSeconds);
            // The target itself may be an obstacle, so the last part is walked in a straight line.
            if (!thorns.FindPath(here, there, corners) && !runtime.Navigation.FindPath(here, there, corners)
                && (!runtime.Navigation.FindNearest(there, Beside, out var near) || !runtime.Navigation.FindPath(here, near, corners)))
                corners.Clear();
        }
        while (corners.Count > 0 && Vector2.Distance(corners[0], here) <= Reached)
            corners.RemoveAt(0);
        var next = corners.Count > 0 ? corners[0] : there;
        return next == here ? Vector2.Zero : Turn(Vector2.Normalize(next - here), StepsAside(here, now) ? asides[asideCount % asides.Length] : 0);
    }

    // Whether the hero is stuck and has to step aside. Paths are made for his feet, but his head may touch an obstacle.
    private bool StepsAside(Vector2 here, double now)
    {
        if (Vector2.Distance(last, here) > Arrived || now - askedAt > StuckSeconds)
            (last, movedAt) = (here, now);
        askedAt = now;
        if (now - movedAt > StuckSeconds)
            (asideCount, asideUntil, movedAt) = (asideCount + 1, now + StuckSeconds, now + StuckSeconds);
        return now < asideUntil;
    }
}
