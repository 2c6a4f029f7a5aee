using System.Collections.Concurrent;

namespace Engine.Drawing.Atlases;

/// <summary>Draw sprites in the background, in the order in which they were asked for, on half of the processor's cores.</summary>
internal sealed class SpriteWorkers(Background background)
{
    private readonly int most = Math.Max(1, Environment.ProcessorCount / 2);
    private readonly Queue<SpriteOrder> waiting = [];
    private readonly ConcurrentQueue<SpriteOrder> done = [];
    private int working;

    public void Add(SpriteOrder order)
    {
        lock (waiting)
        {
            waiting.Enqueue(order);
            if (working == most)
                return;
            working++;
        }
        background.Run(Work).Forget();
    }

    public bool TryTake(out SpriteOrder order) => done.TryDequeue(out order!);

    private void Work()
    {
        while (true)
        {
            SpriteOrder? order;
            lock (waiting)
            {
                if (!waiting.TryDequeue(out order))
                {
                    working--;
                    return;
                }
            }
            try
            {
                order.Draw();
            }
            catch (Exception exception)
            {
                Log.Error($"Sprite '{order.Sprite}'", exception);
            }
            done.Enqueue(order);
        }
    }
}
