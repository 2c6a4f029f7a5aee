namespace Engine.Sound.Recipes;

internal enum Wave { Sine, Triangle, Fm, Saw, Square, Noise, Pink, Crackle, Pluck }

/// <summary>One voice of a recipe: a wave, its effects, and the times at which it plays.</summary>
internal sealed record Layer
{
    public Wave Wave { get; init; }
    public SoundPath Pitch { get; init; } = Recipes.Pitch.Hertz("C4");
    public double Shift { get; init; }
    public Vibrato? Vibrato { get; init; }

    public SoundPath Duty { get; init; } = 0.5;
    public SoundPath Index { get; init; } = 1;
    public double Ratio { get; init; } = 1;
    public double Ring { get; init; } = 1;
    public double Damp { get; init; } = 0.5;

    public double? Drive { get; init; }
    public Crush? Crush { get; init; }
    public Filter[] Filter { get; init; } = [];

    public double Attack { get; init; } = 0.002;
    public double Hold { get; init; }
    public double Decay { get; init; } = 0.1;
    public double Sustain { get; init; }
    public double Release { get; init; } = 0.05;
    public Tremolo? Tremolo { get; init; }
    public double Gain { get; init; }

    public double[] At { get; init; } = [0];
    public double[] Steps { get; init; } = [0];
    public double Fade { get; init; }
}

internal sealed record Vibrato
{
    public required double Rate { get; init; }
    public required double Depth { get; init; }
    public double Delay { get; init; }
}

internal sealed record Tremolo
{
    public required double Rate { get; init; }
    public required double Depth { get; init; }
}

internal sealed record Crush
{
    public double Bits { get; init; } = 16;
    public double Rate { get; init; } = SoundFormat.Rate;
}

internal enum FilterType { Low, High, Band }

internal sealed record Filter
{
    public required FilterType Type { get; init; }
    public required SoundPath Freq { get; init; }
    public double Q { get; init; } = 0.7;

    /// <summary>How much the pitch follows the played note: 1 fully, 0 not at all.</summary>
    public double Follow { get; init; }
}
