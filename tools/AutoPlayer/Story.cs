namespace AutoPlayer;

/// <summary>The last actions of a player, for the message after an error.</summary>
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
