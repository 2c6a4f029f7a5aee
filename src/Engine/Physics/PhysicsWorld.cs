using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// Everything solid, and the queries about it. There is no gravity. Queries find solid colliders on the layers of the mask, never triggers;
/// when the order does not matter otherwise, older colliders come first. Results go into lists of the caller, which are cleared first, so
/// that nothing is allocated.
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

    /// <summary>Whether the game has changed any collider or body since the last step or query.</summary>
    internal bool HasStale => stale.Count > 0;

    /// <summary>The body whose entity physics is moving now, so that this is not taken for a move by the game.</summary>
    internal Rigidbody? Writing { get; set; }

    /// <summary>Sets the pairs of layers that bump into each other or set off each other's triggers. Before the first call all pairs do.</summary>
    public void SetMeetings(params ReadOnlySpan<(string First, string Second)> pairs)
    {
        Array.Clear(meetings);
        foreach (var (first, second) in pairs)
        {
            var (a, b) = (PhysicsLayers.Index(first), PhysicsLayers.Index(second));
            meetings[a] |= 1 << b;
            meetings[b] |= 1 << a;
        }
    }

    /// <summary>Finds the first collider on a ray; false when there is none. A ray that begins inside a collider hits it at distance 0.</summary>
    public bool Raycast(Vector2 from, Vector2 direction, float length, int mask, out RayHit hit)
    {
        RefreshStale();
        return finder.Ray(from, Direction(direction) * length, mask, null, out hit);
    }

    /// <summary>Finds all colliders on a ray, the nearest first, and returns their number.</summary>
    public int RaycastAll(Vector2 from, Vector2 direction, float length, int mask, List<RayHit> hits)
    {
        RefreshStale();
        hits.Clear();
        finder.Ray(from, Direction(direction) * length, mask, hits, out _);
        return hits.Count;
    }

    /// <summary>Some collider at that point; null when there is none.</summary>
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
    /// Finds the first collider that a collider would hit if it moved. One that it already touches counts only when the way leads into it;
    /// colliders of its own body never count.
    /// </summary>
    public bool Cast(Collider collider, Vector2 direction, float distance, int mask, out RayHit hit)
    {
        RefreshStale();
        return finder.Cast(collider, Direction(direction) * distance, mask, out hit);
    }

    internal int MeetingsOf(int layer) => meetings[layer];

    internal void ReportChange(int layer) => changes[layer]++;

    /// <summary>A number that changes whenever a solid collider on these layers appears, disappears or is moved by the game.</summary>
    internal int VersionOf(int mask)
    {
        RefreshStale();
        var sum = 0;
        for (var layer = 0; layer < changes.Length; layer++)
            sum += (mask & (1 << layer)) != 0 ? changes[layer] : 0;
        return sum;
    }

    /// <summary>All solid colliders whose box touches the given one. The list is valid until the next query.</summary>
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

    /// <summary>Shows all bodies part of the way to their latest position, for frames between two steps.</summary>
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
        Bodies.Fly(stepTime, Triggers);
        Triggers.Tell();
    }

    /// <summary>Applies what the game has changed. Called before each step and each query.</summary>
    internal void RefreshStale()
    {
        for (var i = 0; i < stale.Count; i++)   // updating a node may mark more of them, which are added to the end of the list
            stale[i].Refresh();
        stale.Clear();
    }

    private static Vector2 Direction(Vector2 direction)
    {
        var length = direction.Length();
        return length > 1e-6f ? direction / length : Vector2.Zero;
    }
}
