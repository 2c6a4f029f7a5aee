using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// All that is solid, and the questions about it. There is no gravity. Queries see the solid colliders whose layer is
/// in the mask, never triggers; where the order is open, older colliders come first. Lists are the caller's and are
/// emptied first, so that nothing is allocated.
/// </summary>
public sealed class PhysicsWorld
{
    private readonly int[] meetings = new int[32];
    private readonly int[] changes = new int[32];
    private readonly List<PhysicsNode> stale = [];
    private readonly Collisions collisions;
    private readonly Finder finder;

    internal PhysicsWorld()
    {
        Array.Fill(meetings, ~0);
        finder = new Finder(Map);
        collisions = new Collisions(this);
        Triggers = new TriggerReports(this);
    }

    internal ColliderMap Map { get; } = new();

    internal BodyList Bodies { get; } = new();

    internal TriggerReports Triggers { get; }

    /// <summary>Whether the game has changed something since the last step or query.</summary>
    internal bool HasStale => stale.Count > 0;

    /// <summary>The body whose entity is being moved by physics itself, which must not be taken for a move by the game.</summary>
    internal Rigidbody? Writing { get; set; }

    /// <summary>
    /// Names all pairs of layers that bump into each other or set off each other's triggers. Before the first call all
    /// do.
    /// </summary>
    public void SetMeetings(params ReadOnlySpan<(string First, string Second)> pairs)
    {
        Array.Clear(meetings);
        foreach (var (first, second) in pairs)
        {
            var (a, b) = (PhysicsLayers.Index(first), PhysicsLayers.Index(second));
            meetings[a] |= 1 << b;
            meetings[b] |= 1 << a;
        }
        Bodies.RefreshReach();
    }

    /// <summary>The first thing on a ray. One that begins inside a collider meets it at distance 0.</summary>
    public bool Raycast(Vector2 from, Vector2 direction, float length, int mask, out RayHit hit)
    {
        RefreshStale();
        return finder.Ray(from, Direction(direction) * length, mask, null, out hit);
    }

    /// <summary>Everything on a ray, the nearest first. Returns how many there are.</summary>
    public int RaycastAll(Vector2 from, Vector2 direction, float length, int mask, List<RayHit> hits)
    {
        RefreshStale();
        hits.Clear();
        finder.Ray(from, Direction(direction) * length, mask, hits, out _);
        return hits.Count;
    }

    /// <summary>Any one collider at that point.</summary>
    public Collider? OverlapPoint(Vector2 point, int mask) => OverlapCircle(point, 0, mask);

    public Collider? OverlapCircle(Vector2 center, float radius, int mask)
    {
        RefreshStale();
        var found = finder.Overlap(center, radius, mask);
        return found.Count > 0 ? found[0] : null;
    }

    public int OverlapCircle(Vector2 center, float radius, int mask, List<Collider> found)
    {
        RefreshStale();
        found.Clear();
        found.AddRange(finder.Overlap(center, radius, mask));
        return found.Count;
    }

    /// <summary>
    /// What a collider would meet first if it moved so. What it already touches counts only when the way leads into it;
    /// colliders of its own body never do.
    /// </summary>
    public bool Cast(Collider collider, Vector2 direction, float distance, int mask, out RayHit hit)
    {
        RefreshStale();
        return finder.Cast(collider, Direction(direction) * distance, mask, out hit);
    }

    internal int MeetingsOf(int layer) => meetings[layer];

    internal void ReportChange(int layer) => changes[layer]++;

    /// <summary>Another number whenever something solid on these layers has come, gone or been put elsewhere.</summary>
    internal int VersionOf(int mask)
    {
        RefreshStale();
        var sum = 0;
        for (var layer = 0; layer < changes.Length; layer++)
            sum += (mask & (1 << layer)) != 0 ? changes[layer] : 0;
        return sum;
    }

    /// <summary>All solid colliders whose box touches the given one. The result is good until the next query.</summary>
    internal List<Collider> Near(Vector2 low, Vector2 high, int mask)
    {
        RefreshStale();
        return finder.InBox(low, high, mask);
    }

    internal void AddStale(PhysicsNode node) => stale.Add(node);

    internal List<Collider> Inside(Collider trigger) =>
        finder.Overlap(trigger, meetings[trigger.Entity.Layer]);

    internal List<Passage> Passed(Collider trigger, Vector2 way) =>
        finder.Pass(trigger, way, meetings[trigger.Entity.Layer]);

    internal void ShowLastStep()
    {
        RefreshStale();
        Bodies.ShowLastStep();
    }

    /// <summary>For frames that fall between two steps: places the entities so far on their way to the last one.</summary>
    internal void ShowBetweenSteps(float fraction)
    {
        RefreshStale();
        Bodies.ShowBetweenSteps(fraction);
    }

    internal void Step(float stepTime)
    {
        RefreshStale();
        collisions.Step(Bodies.Solid, stepTime);
        collisions.Report();
        RefreshStale();
        Bodies.Fly(stepTime, Map, Triggers);
        Triggers.Tell();
    }

    /// <summary>Takes over what the game has changed; before each step and each query.</summary>
    internal void RefreshStale()
    {
        for (var i = 0; i < stale.Count; i++)   // bodies may mark more
            stale[i].Refresh();
        stale.Clear();
    }

    private static Vector2 Direction(Vector2 direction)
    {
        var length = direction.Length();
        return length > 1e-6f ? direction / length : Vector2.Zero;
    }
}
