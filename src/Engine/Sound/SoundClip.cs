using Engine.Sound.Rendering;

namespace Engine.Sound;

/// <summary>A sound that can be played: an effect by its name, or a tune as "music/name".</summary>
public sealed class SoundClip
{
    private readonly Func<Action<Take[]>?, Take[]>? render;
    private int lastTake, climbed;   // climbed: how many takes of a series were played in a row
    private double silentFrom;

    /// <param name="name">the name by which the game asks for the clip</param>
    /// <param name="render">makes the samples of all takes, see <see cref="Render"/>; null for a clip that stays silent</param>
    internal SoundClip(string name, Func<Action<Take[]>?, Take[]>? render)
    {
        Name = name;
        this.render = render;
        Takes = render == null ? [] : null;
    }

    public string Name { get; }

    /// <summary>The number of versions of the clip. A play that asks for none of them gets a random one, but not the last one again.</summary>
    public int TakeCount { get; internal init; } = 1;

    public bool Loops { get; internal init; }

    /// <summary>The layers of a tune. Only the first one can be heard at the start.</summary>
    public IReadOnlyList<string> Layers { get; internal init; } = [];

    /// <summary>The samples at which the sections of a tune begin.</summary>
    internal IReadOnlyList<int> Sections { get; init; } = [0];

    internal bool IsTune { get; init; }

    /// <summary>Whether the player must not miss this sound, so that all others get softer beside it.</summary>
    public bool IsInFront { get; internal init; }

    /// <summary>
    /// Whether the versions of the sound are played in order. After the last one they go on within the upper half, and after a second of silence from the
    /// start.
    /// </summary>
    public bool IsSeries { get; internal init; }

    /// <summary>The greatest length that the clip can have, in samples for each side. Known before the clip is rendered.</summary>
    internal int LongestLength { get; init; }

    /// <summary>The rendered versions of the sound. Null until they are ready; empty when the clip cannot be rendered.</summary>
    internal Take[]? Takes { get; set; }

    internal bool IsRendering { get; set; }

    /// <param name="heard">called with a long tune once its beginning is ready</param>
    internal Take[] Render(Action<Take[]>? heard = null) => render?.Invoke(heard) ?? [];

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

    /// <summary>The sample at which the section begins that sounds at the given one. A loop that plays unheard counts on after its end.</summary>
    internal int SectionAt(int position)
    {
        var place = position % Math.Max(LongestLength, 1);
        return Sections.Last(start => start <= place);
    }

    // Chooses another take than the last time, as the same one twice in a row sounds mechanical.
    private int ChooseOther(int first, RandomSource random)
    {
        if (first >= TakeCount - 1)
            return TakeCount - 1;
        var take = random.Range(first, TakeCount - 1);
        return take < lastTake ? take : take + 1;
    }
}
