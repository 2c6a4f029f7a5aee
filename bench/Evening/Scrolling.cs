using System.Globalization;
using Engine.UI;

namespace Evening;

/// <summary>Measures the frames of an open view while its longest list, if it has one, goes up and down.</summary>
internal sealed class Scrolling(Runtime runtime)
{
    private const int Frames = 60;
    private const float Speed = 40;   // screen units a frame

    private readonly List<(string View, double Median, int Quads, int Calls)> results = [];
    private readonly List<double> times = new(Frames);
    private ScrollView? list;
    private float way;

    public void Begin()
    {
        times.Clear();
        way = Speed;
        list = runtime.Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(Find).MaxBy(found => found.Range);
    }

    /// <summary>To be called after each frame. Returns false when it has measured enough of them.</summary>
    public bool GoOn(string view, double time)
    {
        times.Add(time);
        if (list != null)
        {
            if (list.Offset + way < 0 || list.Offset + way > list.Range)
                way = -way;
            list.Offset += way;
        }
        if (times.Count < Frames)
            return true;
        times.Sort();
        results.Add((view, times[Frames / 2], runtime.Painter.Batch.QuadCount, runtime.Painter.Batch.RunCount));
        return false;
    }

    public void Print()
    {
        Console.WriteLine("half of the frames take longer while their lists are scrolled:");
        foreach (var (view, median, quads, calls) in results.OrderByDescending(one => one.Median).Take(20))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {median,6:0.00} ms  {view}, {quads} quads in {calls} calls"));
    }

    private static IEnumerable<ScrollView> Find(Entity entity)
    {
        if (!entity.ActiveInHierarchy)
            return [];
        var below = entity.Children.SelectMany(Find);
        return entity.Get<ScrollView>() is { } own ? below.Append(own) : below;
    }
}
