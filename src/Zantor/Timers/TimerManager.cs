namespace Zantor.Timers;

/// <summary>Calls all registered timers and other objects once a frame, in the order of registration.</summary>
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

    /// <summary>Objects added during the round are first called in the next frame; those removed during it are still called in this one.</summary>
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
                if (failing.Add(tickable))   // an object that fails in every frame is logged only once
                    Log.Error($"The tick of {tickable.GetType().Name}", exception);
            }
        }
        tickingCopy.Clear();
    }

    /// <summary>Removes all objects. Their timers will never call back.</summary>
    public void Clear()
    {
        tickables.Clear();
        tickingCopy.Clear();
        failing.Clear();
    }
}
