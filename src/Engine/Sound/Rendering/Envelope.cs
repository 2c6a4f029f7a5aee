using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>The volume of one note over time: attack, hold, decay, sustain while the note is held, release.</summary>
internal readonly struct Envelope
{
    private readonly int attack, hold, decay, gate, release;
    private readonly double sustain;

    /// <param name="layer">gives the times</param>
    /// <param name="gateSeconds">how long the note is held; null for an effect</param>
    public Envelope(Layer layer, double? gateSeconds)
    {
        attack = SoundFormat.Samples(layer.Attack);
        hold = SoundFormat.Samples(layer.Hold);
        decay = SoundFormat.Samples(layer.Decay);
        sustain = layer.Sustain;
        gate = attack + hold + decay;
        var releases = sustain != 0;
        if (gateSeconds is { } seconds)
        {
            var held = Math.Max(SoundFormat.Samples(seconds), 1);
            releases = sustain != 0 || held <= gate;   // a sound that has died away needs no release
            gate = sustain != 0 ? held : Math.Min(held, gate);
        }
        release = releases ? SoundFormat.Samples(layer.Release) : 0;
    }

    public int Length => gate + release;

    public void Apply(Span<float> x)
    {
        var i = 0;
        var level = 0.0;
        for (; i < Math.Min(attack, gate); i++)
            x[i] *= (float)(level = (double)i / attack);
        if (i < Math.Min(attack + hold, gate))
            (i, level) = (Math.Min(attack + hold, gate), 1);
        var decayed = Math.Min(attack + hold + decay, gate);
        if (i < decayed)
            level = Fall(x[i..decayed], decay, sustain, 1 - sustain);
        i = Math.Max(i, decayed);
        if (i < gate)
        {
            level = sustain;
            foreach (ref var sample in x[i..gate])
                sample *= (float)sustain;
        }
        Fall(x[gate..Length], release, 0, level);
    }

    /// <summary>Multiplies the samples by a volume that falls from floor + height to floor, fast at first. Returns the last volume.</summary>
    private static double Fall(Span<float> x, int count, double floor, double height)
    {
        var end = Math.Exp(-5);
        var (power, step) = (1.0, Math.Exp(-5.0 / count));
        var level = floor + height;
        foreach (ref var sample in x)
        {
            level = floor + height * ((power - end) / (1 - end));
            sample *= (float)level;
            power *= step;
        }
        return level;
    }
}
