using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>Renders a tune: left and right samples for each of its layers, all of the same length.</summary>
/// <param name="tune">what to render</param>
/// <param name="findInstrument">finds the recipe of an instrument by its name</param>
internal sealed class TuneRenderer(Tune tune, Func<string, Recipe> findInstrument) : IDisposable
{
    private const double LongestRing = 10;   // in seconds after the last note

    private readonly record struct Stroke(string Instrument, double Semitones, double Gate, Echo? Echo);

    private sealed record Sides(Samples Left, Samples Right, Samples Room);

    private readonly RecipeRenderer renderer = new();
    private readonly Dictionary<Stroke, Samples> strokes = [];
    private readonly Dictionary<string, Sides> layers = [];

    /// <summary>Renders all layers, by name. The samples are valid until this object is disposed.</summary>
    public Dictionary<string, (Samples Left, Samples Right)> Render()
    {
        var score = new Score(tune);
        var end = SoundFormat.Samples(score.Beats * tune.SecondsPerBeat);
        foreach (var track in tune.Tracks.Values)
            if (!layers.ContainsKey(track.Layer))
                layers[track.Layer] = new Sides(Silence(end), Silence(end), Silence(end));
        foreach (var note in score.Notes)
            Play(note, layers[note.Track.Layer]);
        return layers.ToDictionary(pair => pair.Key, pair => Finish(pair.Value, end));
    }

    public void Dispose()
    {
        foreach (var samples in layers.Values.SelectMany(sides => new[] { sides.Left, sides.Right, sides.Room }).Concat(strokes.Values))
            samples.Dispose();
    }

    /// <summary>Allocates room for the sound after the last note too, so that these large arrays need not grow.</summary>
    private static Samples Silence(int length)
    {
        var x = new Samples(length + SoundFormat.Samples(LongestRing));
        x.Resize(length);
        return x;
    }

    private void Play(Note note, Sides sides)
    {
        var track = note.Track;
        var at = Swing(note.Start);
        var gate = RoundToMilliseconds((Swing(note.Start + note.Length) - at) * tune.SecondsPerBeat * track.Gate);
        var (instrument, semitones) = track.Instrument.Play(note.Pitch);
        var key = new Stroke(instrument, semitones + track.Shift, gate, track.Echo);
        if (!strokes.TryGetValue(key, out var x))
        {
            x = renderer.Render(findInstrument(instrument), instrument, 0, key.Semitones, gate);
            if (track.Echo is { } echo)
                Space.AddEcho(x, echo, echo.Beats * tune.SecondsPerBeat);
            strokes[key] = x;
        }
        var start = SoundFormat.Samples(at * tune.SecondsPerBeat + note.Place * track.Strum);
        var gain = Pitch.Factor(track.Gain + note.Gain);
        var (right, left) = Math.SinCos((track.Pan + 1) * Math.PI / 4);
        sides.Left.Mix(x.Span, start, gain * left);
        sides.Right.Mix(x.Span, start, gain * right);
        if (track.Room is { } room)
            sides.Room.Mix(x.Span, start, gain * Pitch.Factor(room));
    }

    /// <summary>Delays the middle of each beat and stretches the time around it.</summary>
    private double Swing(double beat)
    {
        var whole = Math.Floor(beat);
        var part = beat - whole;
        var middle = 0.5 + tune.Swing;
        return whole + (part < 0.5 ? part * middle / 0.5 : middle + (part - 0.5) * (1 - middle) / 0.5);
    }

    /// <summary>Rounds the exact product, as seconds · 1000 may itself have been rounded to a tie.</summary>
    private static double RoundToMilliseconds(double seconds)
    {
        var milliseconds = seconds * 1000;
        var lost = Math.FusedMultiplyAdd(seconds, 1000, -milliseconds);
        var isTie = milliseconds - Math.Floor(milliseconds) == 0.5;
        return (isTie && lost != 0 ? lost > 0 ? Math.Ceiling(milliseconds) : Math.Floor(milliseconds) : Math.Round(milliseconds)) / 1000;
    }

    /// <summary>Adds reverberation, a little later on the right than on the left, and joins the end of the loop to its start.</summary>
    private (Samples Left, Samples Right) Finish(Sides sides, int end)
    {
        var length = tune.Room.Length ?? 1.2;
        using var heard = Space.Enter(sides.Room.Span, length);
        foreach (var (side, late) in new[] { (sides.Left, 0.0), (sides.Right, 0.0007) })
        {
            using var answer = Space.Answer(heard, length, tune.Room.Size ?? 1.3, late);
            side.Mix(answer.Span, 0);
            side.Scale(Pitch.Factor(tune.Gain));
            if (tune.Loop)
                side.Fold(end);
            else
                RecipeRenderer.Trim(side);
        }
        var longest = Math.Max(sides.Left.Length, sides.Right.Length);
        sides.Left.Resize(longest);
        sides.Right.Resize(longest);
        return (sides.Left, sides.Right);
    }
}
