namespace Engine.Physics;

/// <summary>A collider inside a trigger, and the stints of both when it came in.</summary>
internal readonly record struct Touch(Collider Other, int TriggerStint, int OtherStint);

/// <summary>
/// Compares after each step what is inside each trigger with what was. (The library's own sensors miss what does not
/// move and allocate for each pair.)
/// </summary>
internal sealed class TriggerReports(PhysicsWorld world)
{
    private static readonly List<Collider> nothing = [];

    private readonly List<Collider> triggers = [];
    private readonly List<(TriggerReport Kind, Collider Trigger, Collider Other)> reports = [];

    public void Add(Collider trigger)
    {
        if (trigger.IsWatched)
            return;
        trigger.IsWatched = true;
        triggers.Add(trigger);
    }

    public void Report()
    {
        var kept = 0;
        for (var i = 0; i < triggers.Count; i++)
        {
            var trigger = triggers[i];
            Compare(trigger);
            trigger.IsWatched = trigger is { IsLive: true, IsTrigger: true };
            if (trigger.IsWatched)
                triggers[kept++] = trigger;
        }
        triggers.RemoveRange(kept, triggers.Count - kept);

        // Told only now, when all is compared: what one of them does must not change what another sees.
        for (var i = 0; i < reports.Count; i++)
        {
            var (kind, trigger, other) = reports[i];
            if (trigger.Exists() && (kind == TriggerReport.Exit || (trigger.IsLive && other.IsLive)))
                trigger.Entity.Tell(kind, other);
        }
        reports.Clear();
    }

    private void Compare(Collider trigger)
    {
        var inside = trigger is { IsTrigger: true, IsAtWork: true } ? world.Inside(trigger) : nothing;
        var touched = trigger.Touched;
        if (inside.Count == 0 && touched.Count == 0)
            return;

        var kept = 0;
        for (var i = 0; i < touched.Count; i++)
        {
            var touch = touched[i];
            if (touch == new Touch(touch.Other, trigger.Stint, touch.Other.Stint) && inside.Contains(touch.Other))
                touched[kept++] = touch;
            else
                reports.Add((TriggerReport.Exit, trigger, touch.Other));
        }
        touched.RemoveRange(kept, touched.Count - kept);

        foreach (var other in inside)
        {
            var touch = new Touch(other, trigger.Stint, other.Stint);
            var isNew = !touched.Contains(touch);
            reports.Add((isNew ? TriggerReport.Enter : TriggerReport.Stay, trigger, other));
            if (isNew)
                touched.Add(touch);
        }
    }
}
