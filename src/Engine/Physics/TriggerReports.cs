using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// A collider inside a trigger. The stints are the numbers that both had when it entered; a collider gets a new number each time it is switched on.
/// </summary>
internal readonly record struct Touch(Collider Other, int TriggerStint, int OtherStint);

/// <summary>
/// Compares after each step which colliders are inside each trigger and which were before. Fast triggers, such as shots, also report what
/// they have passed, and are put back to that place for the time of the report.
/// </summary>
internal sealed class TriggerReports(PhysicsWorld world)
{
    private static readonly List<Collider> nothing = [];

    private readonly List<Collider> triggers = [];
    private readonly List<Report> reports = [];

    /// <param name="Kind">what has happened</param>
    /// <param name="Trigger">the trigger that is told</param>
    /// <param name="Other">the collider that it has met</param>
    /// <param name="Place">where the trigger's body was then; null when it is still there</param>
    private readonly record struct Report(TriggerReport Kind, Collider Trigger, Collider Other, Vector2? Place = null);

    public void Add(Collider trigger)
    {
        if (trigger.IsWatched)
            return;
        trigger.IsWatched = true;
        triggers.Add(trigger);
    }

    public void Tell()
    {
        var kept = 0;
        for (var i = 0; i < triggers.Count; i++)
        {
            var trigger = triggers[i];
            if (!trigger.FliesFreely)
                Compare(trigger);
            trigger.IsWatched = trigger is { IsLive: true, IsTrigger: true, FliesFreely: false };
            if (trigger.IsWatched)
                triggers[kept++] = trigger;
        }
        triggers.RemoveRange(kept, triggers.Count - kept);

        // Triggers report only after all of them are compared, because a report may change what the others would find.
        for (var i = 0; i < reports.Count; i++)
            Tell(reports[i]);
        reports.Clear();
    }

    private static void Tell(in Report report)
    {
        var (kind, trigger, other, place) = report;
        if (!trigger.Exists() || (kind != TriggerReport.Exit && (!trigger.IsLive || !other.IsLive)))
            return;
        if (kind != TriggerReport.Enter || trigger.Body is not { } body)
        {
            trigger.Entity.Tell(kind, other);
            return;
        }
        if (body.IsTakenAway)
        {
            // An earlier report has stopped the trigger or sent it elsewhere.
            Forget(trigger.Touched, other);
            return;
        }
        if (place == null)
        {
            trigger.Entity.Tell(kind, other);
            return;
        }
        var end = body.Position;
        body.GoBackTo(place.Value);
        trigger.Entity.Tell(kind, other);
        if (!body.IsTakenAway)
            body.GoBackTo(end);
    }

    public void Compare(Collider trigger)
    {
        if (trigger is { IsTrigger: true, IsAtWork: true, Body: { } body } && body.FreeWay is var way && IsFast(trigger.WorldShape, way))
        {
            ComparePassed(trigger, body.Position, way);
            return;
        }
        var inside = trigger is { IsTrigger: true, IsAtWork: true } ? world.Inside(trigger) : nothing;
        ReportLeft(trigger, inside, static (inside, other) => inside.Contains(other));
        foreach (var other in inside)
            Meet(trigger, other, null);
    }

    private void ComparePassed(Collider trigger, Vector2 end, Vector2 way)
    {
        var passages = world.Passed(trigger, way);
        ReportLeft(trigger, passages, IsInside);
        foreach (var (other, fraction, _) in passages)
            Meet(trigger, other, end - (way * (1 - fraction)));
    }

    /// <summary>Forgets what is no longer inside the trigger, and reports it.</summary>
    private void ReportLeft<T>(Collider trigger, List<T> found, Func<List<T>, Collider, bool> isInside)
    {
        var touched = trigger.Touched;
        var kept = 0;
        for (var i = 0; i < touched.Count; i++)
        {
            var touch = touched[i];
            if (IsSame(touch, trigger) && isInside(found, touch.Other))
                touched[kept++] = touch;
            else if ((trigger.Entity.Wanted & Wanted.TriggerExit) != 0)
                reports.Add(new Report(TriggerReport.Exit, trigger, touch.Other));
        }
        touched.RemoveRange(kept, touched.Count - kept);
    }

    private void Meet(Collider trigger, Collider other, Vector2? place)
    {
        var touch = new Touch(other, trigger.Stint, other.Stint);
        if (trigger.Touched.Contains(touch))
        {
            if ((trigger.Entity.Wanted & Wanted.TriggerStay) != 0)
                reports.Add(new Report(TriggerReport.Stay, trigger, other));
            return;
        }
        trigger.Touched.Add(touch);
        reports.Add(new Report(TriggerReport.Enter, trigger, other, place));
    }

    private static void Forget(List<Touch> touched, Collider other)
    {
        for (var i = touched.Count - 1; i >= 0; i--)
        {
            if (touched[i].Other == other)
                touched.RemoveAt(i);
        }
    }

    private static bool IsSame(in Touch touch, Collider trigger) =>
        touch == new Touch(touch.Other, trigger.Stint, touch.Other.Stint);

    private static bool IsInside(List<Passage> passages, Collider other)
    {
        foreach (var passage in passages)
        {
            if (passage.Other == other)
                return passage.IsInside;
        }
        return false;
    }

    /// <summary>Whether the shape has moved by more than half of its own size in one step.</summary>
    private static bool IsFast(in Shape shape, Vector2 way)
    {
        var size = shape.High - shape.Low;
        var half = MathF.Min(size.X, size.Y) / 2;
        return way.LengthSquared() > half * half;
    }
}
