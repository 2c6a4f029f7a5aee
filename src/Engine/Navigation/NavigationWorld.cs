using System.Numerics;

namespace Engine.Navigation;

/// <summary>All areas and the agents that walk on them.</summary>
public sealed class NavigationWorld
{
    /// <summary>The radius for which paths are searched when an agent has none of its own.</summary>
    public const float UsualRadius = 0.4f;

    private const int MostSearchesInStep = 4;

    private readonly PathFinder finder = new();
    private int searchesLeft;
    private int firstToSearch;

    /// <summary>The layers that agents on foot cannot cross; the game sets them once.</summary>
    public int Obstacles { get; set; } = ~0;

    internal List<NavigationArea> Areas { get; } = [];

    internal List<NavigationAgent> Agents { get; } = [];

    /// <summary>Finds the nearest place, within a distance, on which an agent can stand; false when there is none.</summary>
    public bool FindNearest(Vector2 place, float within, out Vector2 found)
    {
        found = place;
        foreach (var area in Areas)
        {
            var ground = area.GroundFor(Obstacles, UsualRadius);
            if (ground.IsFree(place))
                return true;
            var nearest = ground.FindNearest(place, within);
            if (nearest < 0)
                continue;
            found = ground.CenterOf(nearest);
            return true;
        }
        return false;
    }

    /// <summary>Finds the corners of the shortest path for an agent, without its start; false when there is none.</summary>
    public bool FindPath(Vector2 from, Vector2 to, List<Vector2> corners)
    {
        corners.Clear();
        if (AreaAt(from) is not { } area)
            return false;
        var ground = area.GroundFor(Obstacles, UsualRadius);
        var start = ground.FindNearest(from, 1);
        var end = ground.CellAt(to);
        if (start < 0 || end < 0 || !ground.IsFree(end) || !ground.AreConnected(start, end))
            return false;
        finder.Begin(ground);
        finder.Find(start, end, corners);
        corners[^1] = to;
        return true;
    }

    internal NavigationArea? AreaAt(Vector2 place)
    {
        foreach (var area in Areas)
        {
            if (area.Holds(place))
                return area;
        }
        return null;
    }

    internal void Step(float stepTime)
    {
        if (Agents.Count == 0)
            return;
        searchesLeft = MostSearchesInStep;
        firstToSearch = (firstToSearch + 1) % Agents.Count;   // another agent may search first in each step, so that none has to wait for ever
        for (var i = 0; i < Agents.Count; i++)
            Agents[(firstToSearch + i) % Agents.Count].Plan(stepTime);
        foreach (var agent in Agents)
            agent.Avoid(Agents);
        foreach (var agent in Agents)
            agent.Move(stepTime);
    }

    /// <summary>Searches a path; false when there were enough searches in this step, and the agent has to ask again in the next.</summary>
    internal bool TryFindPath(NavigationAgent walker, Ground ground, int from, int to, List<Vector2> corners)
    {
        if (searchesLeft == 0)
            return false;
        searchesLeft--;
        finder.Begin(ground);
        foreach (var other in Agents)
        {
            if (other != walker && other.IsInTheWay)
                finder.AddStanding(other.Place, other.Radius + (walker.Radius / 2));
        }
        finder.Find(from, to, corners);
        return true;
    }
}
