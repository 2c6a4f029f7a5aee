namespace AutoPlayer;

/// <summary>The last things that somebody has done, for the message when something goes wrong.</summary>
public sealed class Story
{
    private const int Remembered = 25;

    private readonly Queue<string> done = [];

    public void Add(string what)
    {
        done.Enqueue(what);
        if (done.Count > Remembered)
            done.Dequeue();
    }

    public override string ToString() => string.Join(" | ", done);
}
