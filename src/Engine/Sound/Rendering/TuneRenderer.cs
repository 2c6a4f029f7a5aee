using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>Renders a tune section by section, so that a long loop can be heard as soon as its first section is ready.</summary>
/// <param name="tune">what to render</param>
/// <param name="findInstrument">finds the recipe of an instrument by its name</param>
internal sealed class TuneRenderer(Tune tune, Func<string, Recipe> findInstrument) : IDisposable
{
    private const double LongestRing = 5;   // how many seconds the sound may ring on after the last note

    private readonly record struct Stroke(string Instrument, double Semitones, double Gate, Echo? Echo);

    private sealed record Sides(Samples Left, Samples Right, Samples Room) : IDisposable
    {
        public void Dispose()
        {
            Left.Dispose();
            Right.Dispose();
            Room.Dispose();
        }
    }

    private readonly RecipeRenderer renderer = new();
    private readonly Dictionary<Stroke, Samples> strokes = [];
    private readonly string[] layers = [.. tune.Tracks.Values.Select(track => track.Layer).Distinct()];

    /// <param name="heard">called with a loop once its first section is ready; the rest is rendered much faster than it is played</param>
    public Take Render(Action<Take>? heard = null)
    {
        var score = new Score(tune);
        return tune.Loop ? RenderLoop(score, heard) : RenderOnce(score);
    }

    public void Dispose()
    {
        foreach (var samples in strokes.Values)
            samples.Dispose();
    }

    // The last section rings on into the beginning, which is heard from the second time on.
    private Take RenderLoop(Score score, Action<Take>? heard)
    {
        var take = new Take(layers.Length, StartOf(score.Beats));
        foreach (var section in score.Sections)
        {
            Add(take, StartOf(section.Start), Render(section));
            take.SetReady(StartOf(section.End));
            if (section.Start == 0)
                heard?.Invoke(take);
        }
        return take;
    }

    private Take RenderOnce(Score score)
    {
        var sides = Render(new Section(0, score.Beats, [.. score.Notes]));
        foreach (var side in sides.SelectMany(layer => new[] { layer.Left, layer.Right }))
            RecipeRenderer.Trim(side);
        var take = new Take(layers.Length, sides.Max(layer => Math.Max(layer.Left.Length, layer.Right.Length)));
        Add(take, 0, sides);
        take.SetReady(take.Length);
        return take;
    }

    private static void Add(Take take, int start, Sides[] sides)
    {
        for (var i = 0; i < sides.Length; i++)
        {
            take.Add(i, start, sides[i].Left, sides[i].Right);
            sides[i].Dispose();
        }
    }

    private int StartOf(int beat) => SoundFormat.Samples(beat * tune.SecondsPerBeat);

    private Sides[] Render(Section section)
    {
        var start = StartOf(section.Start);
        var length = StartOf(section.End) - start;
        Sides[] sides = [.. layers.Select(_ => new Sides(Silence(length), Silence(length), Silence(length)))];
        foreach (var note in section.Notes)
            Play(note, start, sides[Array.IndexOf(layers, note.Track.Layer)]);
        foreach (var layer in sides)
            Finish(layer);
        return sides;
    }

    /// <summary>Allocates room for the sound after the last note too, so that these large arrays need not grow.</summary>
    private static Samples Silence(int length)
    {
        var x = new Samples(length + SoundFormat.Samples(LongestRing));
        x.Resize(length);
        return x;
    }

    private void Play(Note note, int sectionStart, Sides sides)
    {
        var track = note.Track;
        var at = Swing(note.Start);
        var gate = Math.Round((Swing(note.Start + note.Length) - at) * tune.SecondsPerBeat * track.Gate, 3);   // so that notes of the same length are rendered once
        var (instrument, semitones) = track.Instrument.Play(note.Pitch);
        var key = new Stroke(instrument, semitones + track.Shift, gate, track.Echo);
        if (!strokes.TryGetValue(key, out var x))
        {
            x = renderer.Render(findInstrument(instrument), instrument, 0, key.Semitones, gate);
            if (track.Echo is { } echo)
                Space.AddEcho(x, echo, echo.Beats * tune.SecondsPerBeat);
            strokes[key] = x;
        }
        var start = SoundFormat.Samples(at * tune.SecondsPerBeat + note.Place * track.Strum) - sectionStart;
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

    /// <summary>Adds reverberation, a little later on the right than on the left.</summary>
    private void Finish(Sides sides)
    {
        var length = tune.Room.Length ?? 1.2;
        using var heard = Space.Enter(sides.Room.Span, length);
        foreach (var (side, late) in new[] { (sides.Left, 0.0), (sides.Right, 0.0007) })
        {
            using var answer = Space.Answer(heard, length, tune.Room.Size ?? 1.3, late);
            side.Mix(answer.Span, 0);
            side.Scale(Pitch.Factor(tune.Gain));
        }
    }
}
