using System.Numerics;
using Engine.Physics;
using Game.Rooms.Traps;

namespace AutoPlayer;

/// <summary>Finds a way between spikes in the floor, or over as few as possible.</summary>
internal sealed class Thorns(Runtime runtime)
{
    private const float Step = 0.25f;
    private const float Body = 0.35f;        // a little more than the hero's real size
    private const float BodyHeight = 0.25f;  // height of the centre of the hero's body above his feet
    private const float Pain = 20;      // a step on spikes counts like this many others
    private const float Beside = 1.5f;
    private const int MostPlaces = 8000;

    private static readonly (int X, int Y)[] sides = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private readonly List<Rect> plates = [];

    /// <summary>Finds the way; false when there are no spikes or no way.</summary>
    public bool FindPath(Vector2 from, Vector2 to, List<Vector2> places)
    {
        plates.Clear();
        foreach (var spikes in runtime.Scenes.FindAll<ATrapSpike>())
        {
            if (!spikes.IsHarmless && spikes.trigger.Entity is var area && area.Get<BoxCollider>() is { } box)
                plates.Add(Rect.Around(new Vector2(area.Transform.Position.X, area.Transform.Position.Y - BodyHeight) + box.Offset, box.Size + new Vector2(2 * Body)));
        }
        if (plates.Count == 0)
            return false;
        if (runtime.Navigation.FindNearest(to, Beside, out var free))
            to = free;
        var start = (X: MathF.Round(from.X / Step), Y: MathF.Round(from.Y / Step));
        var (open, before, cost) = (new PriorityQueue<(int X, int Y), float>(), new Dictionary<(int X, int Y), (int X, int Y)>(), new Dictionary<(int X, int Y), float>());
        open.Enqueue((0, 0), 0);
        cost[(0, 0)] = 0;
        while (open.TryDequeue(out var place, out _) && cost.Count < MostPlaces)
        {
            if (Vector2.Distance(At(place), to) <= Step)
            {
                places.Clear();
                for (; place != (0, 0); place = before[place])
                    places.Insert(0, At(place));
                return places.Count > 0;
            }
            foreach (var (x, y) in sides)
            {
                var next = (place.X + x, place.Y + y);
                if (!runtime.Navigation.FindNearest(At(next), 0.05f, out _))
                    continue;
                var length = cost[place] + (MathF.Sqrt(Math.Abs(x) + Math.Abs(y)) * (plates.Exists(plate => plate.Contains(At(next))) ? Pain : 1));
                if (cost.TryGetValue(next, out var known) && known <= length)
                    continue;
                (cost[next], before[next]) = (length, place);
                open.Enqueue(next, length + (Vector2.Distance(At(next), to) / Step));
            }
        }
        return false;

        // A grid that does not depend on the start. Otherwise a narrow way could be found at one moment and missed at the next.
        Vector2 At((int X, int Y) place) => Step * new Vector2(start.X + place.X, start.Y + place.Y);
    }
}
