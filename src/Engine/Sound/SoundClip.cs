using Engine.Sound.Rendering;

namespace Engine.Sound;

/// <summary>A sound that can be played: an effect, by its name, or a tune, as "music/name".</summary>
public sealed class SoundClip
{
    private readonly Func<Take[]>? render;
    private int lastTake, climbed;   // so many takes of a series have followed each other
    private double silentFrom;

    /// <param name="name">by which the game asks for it</param>
    /// <param name="render">makes the samples of all takes; none: a clip that stays silent</param>
    internal SoundClip(string name, Func<Take[]>? render)
    {
        Name = name;
        this.render = render;
        Takes = render == null ? [] : null;
    }

    public string Name { get; }

    /// <summary>How many versions there are. A source plays one of them, or each time another.</summary>
    public int TakeCount { get; internal init; } = 1;

    /// <summary>It sounds until it is stopped.</summary>
    public bool Loops { get; internal init; }

    /// <summary>The layers of a tune, of which the first sounds from the start.</summary>
    public IReadOnlyList<string> Layers { get; internal init; } = [];

    internal bool IsTune { get; init; }

    /// <summary>What the player must not miss: everything else is softer beside it.</summary>
    public bool IsInFront { get; internal init; }

    /// <summary>The takes follow each other, then go on among the upper half, and start again after a second of silence.</summary>
    public bool IsSeries { get; internal init; }

    /// <summary>Samples a side that it has at most, known before it is rendered.</summary>
    internal int LongestLength { get; init; }

    /// <summary>None until it is rendered; empty when it cannot be.</summary>
    internal Take[]? Takes { get; set; }

    internal bool IsRendering { get; set; }

    internal Take[] Render() => render?.Invoke() ?? [];

    internal int ChooseTake(double now, RandomSource random)
    {
        if (!IsSeries)
            return lastTake = ChooseOther(0, random);
        if (now > silentFrom + 1)
            climbed = 0;
        lastTake = climbed < TakeCount ? climbed++ : ChooseOther(TakeCount / 2, random);
        silentFrom = now + (double)(Takes is { Length: > 0 } takes ? takes[lastTake].Length : LongestLength) / Recipes.SoundFormat.Rate;
        return lastTake;
    }

    // The same samples twice in a row sound like a machine.
    private int ChooseOther(int first, RandomSource random)
    {
        if (first >= TakeCount - 1)
            return TakeCount - 1;
        var take = random.Range(first, TakeCount - 1);
        return take < lastTake ? take : take + 1;
    }
}
