using System.Text.Json;

namespace Engine.Sound.Recipes;

/// <summary>A piece of music: patterns of notes, played by tracks, in the order of sections.</summary>
internal sealed record Tune
{
    public string About { get; init; } = "";
    public string Key { get; init; } = "";
    public required double Tempo { get; init; }
    public int Beats { get; init; } = 4;
    public double Swing { get; init; }
    public double Pulse { get; init; } = 1.5;
    public double Gain { get; init; }
    public Room Room { get; init; } = new();
    public bool Loop { get; init; } = true;
    public required Dictionary<string, Track> Tracks { get; init; }
    public required Dictionary<string, string> Patterns { get; init; }

    /// <summary>For each section its bars, and for each track the patterns that it plays.</summary>
    public required Dictionary<string, JsonElement>[] Order { get; init; }

    public double SecondsPerBeat => 60 / Tempo;
}

internal sealed record Track
{
    public required Instrument Instrument { get; init; }
    public string Layer { get; init; } = "calm";
    public double Gain { get; init; }
    public double Pan { get; init; }

    /// <summary>The steps of a pattern in one beat.</summary>
    public int Steps { get; init; } = 4;

    public double Shift { get; init; }
    public double Gate { get; init; } = 0.9;
    public double Strum { get; init; }
    public Echo? Echo { get; init; }

    /// <summary>How much of the sound gets reverberation, in dB; null for none.</summary>
    public double? Room { get; init; }
}

/// <summary>A single instrument, or a kit in which each letter stands for one.</summary>
internal sealed record Instrument(string? Name, Dictionary<string, string>? Kit)
{
    /// <summary>The instrument for a note of a pattern, and its pitch in semitones above middle C.</summary>
    public (string Name, int Semitones) Play(string note)
    {
        if (Kit == null)
            return (Name!, Pitch.NoteNumber(note) - Pitch.MiddleC);
        return Kit.TryGetValue(note, out var drum) ? (drum, 0) : throw new FormatException($"the kit has no \"{note}\"");
    }
}
