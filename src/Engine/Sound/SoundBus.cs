using Engine.Sound.Recipes;

namespace Engine.Sound;

/// <summary>A group of sounds with a volume of its own. What plays on a muted bus goes on unheard.</summary>
public sealed class SoundBus
{
    private const float SilentDb = -80;

    private readonly List<SoundBus> children = [];
    private readonly SoundBus? parent;
    private float factor = 1;
    private float volumeDb;
    private float target = 1;
    private float step;   // change a second on the way there

    internal SoundBus(string name, SoundBus? parent = null)
    {
        Name = name;
        this.parent = parent;
    }

    public string Name { get; }

    /// <summary>0 leaves sounds as they are; -80 and below is silence.</summary>
    public float VolumeDb
    {
        get => volumeDb;
        set
        {
            volumeDb = value;
            factor = target = value <= SilentDb ? 0 : (float)Pitch.Factor(value);
        }
    }

    /// <summary>Its sounds are softer while those of other buses are loud, as music is under a fight.</summary>
    public bool GivesWay { get; set; }

    /// <summary>With the volumes of all buses above it.</summary>
    internal float Factor => parent == null ? factor : factor * parent.Factor;

    public SoundBus Add(string name)
    {
        var child = new SoundBus(name, this);
        children.Add(child);
        return child;
    }

    /// <summary>Brings the volume there in so many seconds.</summary>
    public void FadeTo(float db, float seconds)
    {
        var before = factor;
        VolumeDb = db;
        if (seconds <= 0)
            return;
        factor = before;
        step = MathF.Abs(target - factor) / seconds;
    }

    /// <summary>The first bus of that name at or below this one.</summary>
    public SoundBus? Find(string name)
    {
        if (Name == name)
            return this;
        foreach (var child in children)
        {
            if (child.Find(name) is { } found)
                return found;
        }
        return null;
    }

    internal void Advance(float seconds)
    {
        if (factor != target)
            factor = factor < target ? MathF.Min(target, factor + (step * seconds)) : MathF.Max(target, factor - (step * seconds));
        foreach (var child in children)
            child.Advance(seconds);
    }
}
