namespace Engine.Sound.Recipes;

/// <summary>An effect, or one note of an instrument. The properties are named like the fields of the recipe files.</summary>
internal sealed record Recipe
{
    public string About { get; init; } = "";
    public required Layer[] Layers { get; init; }
    public double? Drive { get; init; }
    public Filter[] Filter { get; init; } = [];
    public Echo? Echo { get; init; }
    public Room? Room { get; init; }
    public double Gain { get; init; }

    /// <summary>The length of a loop in seconds; null for a sound that ends.</summary>
    public double? Loop { get; init; }

    /// <summary>Whether all other sounds get softer while this one plays.</summary>
    public bool Front { get; init; }

    public int Takes { get; init; } = 1;
    public Vary Vary { get; init; } = new();

    /// <summary>The pitch of each take (one version of the sound) in semitones, when the takes are played in a fixed order.</summary>
    public double[]? Series { get; init; }

    public int TakeCount => Series?.Length ?? Takes;
}

/// <summary>How much the takes, which are versions of one sound, differ from each other.</summary>
internal sealed record Vary
{
    public double Pitch { get; init; }
    public double Gain { get; init; }
    public double Time { get; init; }
}

internal sealed record Echo
{
    /// <summary>In recipes of effects and instruments, the time between two echoes in seconds.</summary>
    public double Time { get; init; }

    /// <summary>In tunes, the time between two echoes in beats.</summary>
    public double Beats { get; init; }

    public double Feedback { get; init; } = 0.3;
    public double Gain { get; init; } = -9;
}

internal sealed record Room
{
    public double Gain { get; init; } = -12;
    public double? Length { get; init; }
    public double? Size { get; init; }
}
