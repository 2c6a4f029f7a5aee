namespace Zantor.Timers;

/// <summary>Calls timers and whoever else registers, once a frame in the order of registration.</summary>
public sealed class TimerManager
{
    private readonly List<ITickable> tickables = [];
    private readonly List<ITickable> tickingCopy = [];
    private readonly HashSet<ITickable> failing = [];

    public void Add(ITickable tickable)
    {
        if (!tickables.Contains(tickable))
            tickables.Add(tickable);
    }

    public void Remove(ITickable tickable)
    {
        tickables.Remove(tickable);
        failing.Remove(tickable);
    }

    /// <summary>Who is added meanwhile waits for the next frame; who is removed meanwhile is still called in this one.</summary>
    public void Tick(float deltaTime)
    {
        tickingCopy.Clear();
        tickingCopy.AddRange(tickables);
        for (var i = 0; i < tickingCopy.Count; i++)
        {
            var tickable = tickingCopy[i];
            try
            {
                tickable.Tick(deltaTime);
            }
            catch (Exception exception)
            {
                if (failing.Add(tickable))   // one line, not one a frame
                    Log.Error($"The tick of {tickable.GetType().Name}", exception);
            }
        }
        tickingCopy.Clear();
    }

    /// <summary>Forgets everybody. Timers that ran never call back.</summary>
    public void Clear()
    {
        tickables.Clear();
        tickingCopy.Clear();
        failing.Clear();
    }
}
