using System.Numerics;
using Engine.Physics;

namespace Engine.Navigation;

public enum AgentState
{
    /// <summary>The agent has no destination.</summary>
    Idle,
    Moving,

    Reached,

    /// <summary>The agent is as near as it can get, but not at its destination.</summary>
    Blocked,
}

/// <summary>
/// Walks its entity to a destination, around obstacles and other agents. It steers the entity's <see cref="Rigidbody"/>, so that blows and
/// walls still have an effect; without one it moves the entity itself.
/// </summary>
public sealed class NavigationAgent : Component
{
    private const float SearchPause = 0.2f;
    private const float GivesUpAfter = 3;
    private const float LooksAhead = 1.2f;

    // Directions to try, as an angle to the wanted one in radians, with a share of the speed. Those to the right are preferred a little, so
    // that two agents who meet pass each other.
    private static readonly (float Angle, float Share, float Dislike)[] directions =
    [
        (-0.35f, 1, 0.12f), (0.35f, 1, 0.17f), (-0.7f, 1, 0.3f), (0.7f, 1, 0.35f), (-1.2f, 1, 0.6f), (1.2f, 1, 0.65f),
        (0, 0.4f, 0.5f), (-1.7f, 0.8f, 0.9f), (1.7f, 0.8f, 0.95f), (0, 0, 1.1f),
    ];

    private readonly List<Vector2> corners = new(32);
    private Rigidbody? body;
    private Ground? ground;
    private int groundVersion;
    private int corner;
    private bool needsPath;
    private float searchIn;
    private float bestDistance;
    private float timeWithoutProgress;
    private bool isUnreachable;
    private Vector2 wanted;
    private Vector2 steering;

    /// <summary>The radius of free space that the agent needs; best a little more than that of its collider.</summary>
    public float Radius { get; set; } = NavigationWorld.UsualRadius;

    /// <summary>
    /// The centre of the space that the agent needs, relative to its entity. For flying figures it is not at the entity, as they are above their shadow.
    /// </summary>
    public Vector2 Offset { get; set; }

    /// <summary>The layers that the agent cannot cross; null for those of <see cref="NavigationWorld.Obstacles"/>.</summary>
    public int? Obstacles { get; set; }

    /// <summary>The speed in world units a second.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether the agent stands still for now; it keeps its path.</summary>
    public bool IsStopped { get; set; }

    public AgentState State { get; private set; }

    /// <summary>The place that the agent walks to: the one asked for, or the nearest that it can reach.</summary>
    public Vector2 Destination { get; private set; }

    /// <summary>The agent's actual speed in the last steps.</summary>
    public Vector2 Velocity { get; private set; }

    /// <summary>Whether the agent is in an area, on ground where it can stand or just beside that.</summary>
    public bool IsOnGround => FindGround() is { } here && here.FindNearest(FindPlace(), 1) >= 0;

    /// <summary>The position of the agent when the step began.</summary>
    internal Vector2 Place { get; private set; }

    /// <summary>Whether others should walk around this agent, because it does not move on.</summary>
    internal bool IsInTheWay => State != AgentState.Moving || IsStopped || timeWithoutProgress > 0.5f;

    /// <summary>Sets a destination. It can be called in each frame; the path is searched again only when necessary.</summary>
    public void GoTo(Vector2 place)
    {
        place += Offset;
        var target = place;
        isUnreachable = false;
        if (FindGround() is { } here && here.FindNearest(FindPlace(), 1) is >= 0 and var start
            && (here.CellAt(place) is var end && (end < 0 || !here.IsFree(end) || !here.AreConnected(start, end))))
        {
            var nearest = -1;
            for (var within = 1; nearest < 0 && within < 200; within *= 2)   // begins with a small circle, because the nearest free cell is mostly close by
                nearest = here.FindNearest(place, within, start);
            target = here.CenterOf(nearest);
            isUnreachable = Vector2.Distance(target, place) > 1;
        }
        if (State == AgentState.Moving && target == Destination)
            return;
        if (State != AgentState.Moving || Vector2.DistanceSquared(target, Destination) > 1)
            (bestDistance, timeWithoutProgress) = (float.PositiveInfinity, 0);
        (Destination, State, needsPath) = (target, AgentState.Moving, true);
    }

    /// <summary>Prepares the ground that the agent will walk on, so that a fight does not have to wait for it.</summary>
    public void Prepare(Vector2 place) => FindGround(place + Offset);

    public void ClearPath()
    {
        State = AgentState.Idle;
        corners.Clear();
        (wanted, steering) = (Vector2.Zero, Vector2.Zero);
    }

    protected internal override void OnEnabled()
    {
        Runtime.Current.Navigation.Agents.Add(this);
        body = Entity.Get<Rigidbody>();
        Place = FindPlace();
    }

    protected internal override void OnDisabled()
    {
        Runtime.Current.Navigation.Agents.Remove(this);
        ClearPath();
        (Velocity, ground) = (Vector2.Zero, null);
    }

    /// <summary>Works out the direction in which the agent wants to go in this step.</summary>
    internal void Plan(float stepTime)
    {
        var place = FindPlace();
        Velocity = Vector2.Lerp(Velocity, (place - Place) / stepTime, 0.2f);
        if (Velocity.LengthSquared() < 1e-4f)
            Velocity = Vector2.Zero;
        Place = place;
        wanted = Vector2.Zero;
        searchIn -= stepTime;
        ground = FindGround();
        if (State != AgentState.Moving || IsStopped || ground == null || body is { Simulated: false })
            return;

        needsPath |= ground.Version != groundVersion;
        if (needsPath && searchIn <= 0)
            FindWay(ground);
        if (corners.Count == 0)
            return;
        TakeNextCorner(ground);
        var way = corners[corner] - place;
        var distance = way.Length();
        if (corner == corners.Count - 1 && distance < 0.02f)
        {
            Arrive(isUnreachable ? AgentState.Blocked : AgentState.Reached);
            return;
        }
        WatchProgress(distance, stepTime);
        wanted = way / distance * MathF.Min(Speed, corner == corners.Count - 1 ? distance / stepTime : Speed);
    }

    /// <summary>Chooses the direction nearest to the wanted one in which the agent will not soon meet another.</summary>
    internal void Avoid(List<NavigationAgent> others)
    {
        steering = wanted;
        if (wanted == Vector2.Zero || ground == null)
            return;
        var speed = wanted.Length();
        var best = Cost(wanted, 0, speed, others);
        if (best == 0)
            return;
        foreach (var (angle, share, dislike) in directions)
        {
            var (sin, cos) = MathF.SinCos(angle);
            var choice = new Vector2((wanted.X * cos) - (wanted.Y * sin), (wanted.X * sin) + (wanted.Y * cos)) * share;
            if (dislike >= best)
                continue;
            var cost = Cost(choice, dislike, speed, others);
            if (cost < best)
                (best, steering) = (cost, choice);
        }
    }

    internal void Move(float stepTime)
    {
        if (steering == Vector2.Zero)
            return;
        if (body.Exists())
            body.Steer(steering);
        else
            Transform.Position += new Vector3(steering * stepTime, 0);
    }

    private float Cost(Vector2 choice, float dislike, float speed, List<NavigationAgent> others)
    {
        var cost = dislike;
        if (dislike > 0 && choice != Vector2.Zero && !ground!.IsFree(Place + (choice / speed * 0.3f)))
            cost += 1;
        foreach (var other in others)
        {
            if (other == this)
                continue;
            var away = other.Place - Place;
            var room = (Radius + other.Radius) * 0.8f;   // agents may brush past each other
            var reach = room + (speed * 2 * LooksAhead);
            var distance = away.LengthSquared();
            if (distance > reach * reach)
                continue;
            // Both agents turn aside half as much as needed: the relative speed is computed as if the other one did the same.
            var closing = other.State == AgentState.Moving && !other.IsStopped
                ? (choice * 2) - steering - other.steering
                : choice;
            var toward = Vector2.Dot(away, closing);
            if (toward <= 0)
                continue;
            if (distance < room * room)
            {
                cost += 0.8f * toward / (MathF.Sqrt(distance) * speed + 1e-4f);
                continue;
            }
            var speedSquared = closing.LengthSquared();
            var left = (toward * toward) - (speedSquared * (distance - (room * room)));
            if (left <= 0)
                continue;
            var time = (toward - MathF.Sqrt(left)) / speedSquared;
            if (time < LooksAhead)
                cost += 1 - (time / LooksAhead);
        }
        return cost;
    }

    private void FindWay(Ground here)
    {
        var start = here.FindNearest(Place, 1);
        var end = here.CellAt(Destination);
        if (start < 0)
            return;
        if (end < 0 || !here.IsFree(end) || !here.AreConnected(start, end))
        {
            // An obstacle has appeared since the agent set out.
            isUnreachable = true;
            end = here.FindNearest(Destination, 100, start);
            Destination = here.CenterOf(end);
        }
        if (!Runtime.Current.Navigation.TryFindPath(this, here, start, end, corners))
            return;
        corners[^1] = Destination;
        (corner, needsPath, searchIn, groundVersion) = (0, false, SearchPause, here.Version);
    }

    private void TakeNextCorner(Ground here)
    {
        var cell = here.CellAt(Place);
        while (corner < corners.Count - 1)
        {
            var distance = Vector2.DistanceSquared(Place, corners[corner]);
            var isPassed = distance < 0.01f
                || (distance < 0.25f && cell >= 0 && here.IsFree(cell) && PathFinder.Sees(here, cell, here.CellAt(corners[corner + 1])));
            if (!isPassed)
                return;
            corner++;
        }
    }

    private void WatchProgress(float toCorner, float stepTime)
    {
        var distance = toCorner;
        for (var i = corner; i < corners.Count - 1; i++)
            distance += Vector2.Distance(corners[i], corners[i + 1]);
        if (distance < bestDistance - 0.1f)
        {
            (bestDistance, timeWithoutProgress) = (distance, 0);
            return;
        }
        timeWithoutProgress += stepTime;
        // The agent was pushed aside or held up, and another path may be better now.
        needsPath |= timeWithoutProgress > 0.4f;
        if (timeWithoutProgress > GivesUpAfter)
            Arrive(AgentState.Blocked);
    }

    private void Arrive(AgentState state)
    {
        ClearPath();
        State = state;
    }

    private Vector2 FindPlace() => Offset + (body.Exists() ? body.Position : new Vector2(Transform.Position.X, Transform.Position.Y));

    private Ground? FindGround() => FindGround(FindPlace());

    private Ground? FindGround(Vector2 place)
    {
        var navigation = Runtime.Current.Navigation;
        return navigation.AreaAt(place)?.GroundFor(Obstacles ?? navigation.Obstacles, Radius);
    }
}
