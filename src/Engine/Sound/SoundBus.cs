using Engine.Sound.Recipes;

namespace Engine.Sound;

/// <summary>A group of sounds with a common volume. Sounds on a muted bus play on without being heard.</summary>
public sealed class SoundBus
{
    private const float SilentDb = -80;

    private readonly List<SoundBus> children = [];
    private readonly SoundBus? parent;
    private float factor = 1;
    private float volumeDb;
    private float target = 1;
    private float step;   // by how much the volume changes in each second of a fade

    internal SoundBus(string name, SoundBus? parent = null)
    {
        Name = name;
        this.parent = parent;
    }

    public string Name { get; }

    /// <summary>The volume in decibels: 0 leaves sounds unchanged, -80 and below is silence.</summary>
    public float VolumeDb
    {
        get => volumeDb;
        set
        {
            volumeDb = value;
            factor = target = value <= SilentDb ? 0 : (float)Pitch.Factor(value);
        }
    }

    /// <summary>Whether sounds on this bus get softer while other buses are loud, like music during a fight.</summary>
    public bool GivesWay { get; set; }

    /// <summary>The volume as a factor, with those of all buses above.</summary>
    internal float Factor => parent == null ? factor : factor * parent.Factor;

    public SoundBus Add(string name)
    {
        var child = new SoundBus(name, this);
        children.Add(child);
        return child;
    }

    public void FadeTo(float db, float seconds)
    {
        var before = factor;
        VolumeDb = db;
        if (seconds <= 0)
            return;
        factor = before;
        step = MathF.Abs(target - factor) / seconds;
    }

    /// <summary>This bus or the first one below it with that name.</summary>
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
