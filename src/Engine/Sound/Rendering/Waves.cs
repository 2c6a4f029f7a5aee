using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>The raw waves of a layer, before any effect.</summary>
internal static class Waves
{
    public static void Fill(Span<float> x, Layer layer, double semitones, Noise noise)
    {
        if (layer.Wave is Wave.Noise or Wave.Pink)
        {
            for (var i = 0; i < x.Length; i++)
                x[i] = (float)noise.Next();
            if (layer.Wave == Wave.Pink)
                Pink(x);
            return;
        }
        var pitches = new double[x.Length / SoundFormat.Block + 1];
        layer.Pitch.Read(pitches, glide: true);
        var factor = Pitch.Ratio(semitones + layer.Shift);
        foreach (ref var pitch in pitches.AsSpan())
            pitch *= factor;
        if (layer.Wave == Wave.Pluck)
        {
            Pluck(x, pitches[0], layer.Ring, layer.Damp, noise);
            return;
        }
        if (layer.Vibrato is { } vibrato)
            Swing(pitches, vibrato);
        foreach (ref var pitch in pitches.AsSpan())
            pitch = Math.Min(pitch / SoundFormat.Rate, 0.45);
        switch (layer.Wave)
        {
            case Wave.Sine: Sine(x, pitches); break;
            case Wave.Triangle: Triangle(x, pitches); break;
            case Wave.Fm: Fm(x, pitches, layer.Ratio, Blocks(layer.Index, pitches.Length)); break;
            case Wave.Saw: Saw(x, pitches); break;
            case Wave.Square: Square(x, pitches, Blocks(layer.Duty, pitches.Length)); break;
            case Wave.Crackle: Crackle(x, pitches, noise); break;
            default: throw new InvalidOperationException($"No such wave: {layer.Wave}");
        }
    }

    private static double[] Blocks(SoundPath path, int count)
    {
        var blocks = new double[count];
        path.Read(blocks, glide: false);
        return blocks;
    }

    private static void Swing(Span<double> pitches, Vibrato vibrato)
    {
        for (var i = 0; i < pitches.Length; i++)
        {
            var t = (double)(i * SoundFormat.Block) / SoundFormat.Rate;
            var swell = vibrato.Delay > 0 ? Math.Min(1, t / vibrato.Delay) : 1;
            pitches[i] *= Pitch.Ratio(swell * vibrato.Depth * Math.Sin(Math.Tau * vibrato.Rate * t));
        }
    }

    // The pitch is constant within a block, so each sample follows from the one before by the same rotation.
    private static void Sine(Span<float> x, ReadOnlySpan<double> steps)
    {
        var phase = 0.0;
        for (var start = 0; start < x.Length; start += SoundFormat.Block)
        {
            var step = steps[start / SoundFormat.Block];
            var block = x.Slice(start, Math.Min(SoundFormat.Block, x.Length - start));
            var (sin, cos) = Math.SinCos(Math.Tau * phase);
            var (turnSin, turnCos) = Math.SinCos(Math.Tau * step);
            foreach (ref var sample in block)
            {
                sample = (float)sin;
                (sin, cos) = (sin * turnCos + cos * turnSin, cos * turnCos - sin * turnSin);
            }
            phase = Fraction(phase + step * SoundFormat.Block);
        }
    }

    private static void Fm(Span<float> x, ReadOnlySpan<double> steps, double ratio, ReadOnlySpan<double> index)
    {
        double phase = 0, modulator = 0;
        for (var start = 0; start < x.Length; start += SoundFormat.Block)
        {
            var step = steps[start / SoundFormat.Block];
            var depth = index[start / SoundFormat.Block];
            var block = x.Slice(start, Math.Min(SoundFormat.Block, x.Length - start));
            var (sin, cos) = Math.SinCos(Math.Tau * modulator);
            var (turnSin, turnCos) = Math.SinCos(Math.Tau * ratio * step);
            for (var i = 0; i < block.Length; i++)
            {
                block[i] = (float)Math.Sin(Math.Tau * (phase + step * i) + depth * sin);
                (sin, cos) = (sin * turnCos + cos * turnSin, cos * turnCos - sin * turnSin);
            }
            phase = Fraction(phase + step * SoundFormat.Block);
            modulator = Fraction(modulator + ratio * step * SoundFormat.Block);
        }
    }

    private static void Triangle(Span<float> x, ReadOnlySpan<double> steps)
    {
        var p = 0.25;
        for (var i = 0; i < x.Length; i++)
        {
            x[i] = (float)(1 - 4 * Math.Abs(p - 0.5));
            p = Next(p, steps[i / SoundFormat.Block]);
        }
    }

    private static void Saw(Span<float> x, ReadOnlySpan<double> steps)
    {
        var p = 0.5;
        for (var i = 0; i < x.Length; i++)
        {
            var step = steps[i / SoundFormat.Block];
            x[i] = (float)(p + p - 1 - Rounding(p, step));
            p = Next(p, step);
        }
    }

    private static void Square(Span<float> x, ReadOnlySpan<double> steps, ReadOnlySpan<double> duties)
    {
        var p = 0.0;
        for (var i = 0; i < x.Length; i++)
        {
            var step = steps[i / SoundFormat.Block];
            var duty = duties[i / SoundFormat.Block];
            x[i] = (float)((p < duty ? 1 : -1) + Rounding(p, step) - Rounding(Fraction(p - duty), step) - (duty + duty - 1));
            p = Next(p, step);
        }
    }

    private static double Next(double phase, double step)
    {
        phase += step;
        return phase >= 1 ? phase - 1 : phase;
    }

    private static double Fraction(double x) => x - Math.Floor(x);

    /// <summary>Smooths the jump of a saw or square wave, which would otherwise add wrong pitches.</summary>
    private static double Rounding(double p, double step)
    {
        if (p < step)
        {
            p /= step;
            return p + p - p * p - 1;
        }
        if (p > 1 - step)
        {
            p = (p - 1) / step;
            return p * p + p + p + 1;
        }
        return 0;
    }

    private static void Pink(Span<float> x)
    {
        double a = 0, b = 0, c = 0;
        foreach (ref var sample in x)
        {
            double white = sample;
            a = 0.99765 * a + 0.0990460 * white;
            b = 0.96300 * b + 0.2965164 * white;
            c = 0.57000 * c + 1.0526913 * white;
            sample = (float)((a + b + c + 0.1848 * white) * 0.3);
        }
    }

    /// <summary>Single clicks at random times, on average as many a second as the frequency.</summary>
    private static void Crackle(Span<float> x, ReadOnlySpan<double> steps, Noise noise)
    {
        for (var i = 0; i < x.Length; i++)
        {
            var white = noise.Next();
            x[i] = Fraction(white * 4096) < steps[i / SoundFormat.Block] ? (float)white : 0;
        }
    }

    /// <summary>A plucked string: a burst of noise runs round a loop and gets duller on the way.</summary>
    private static void Pluck(Span<float> x, double frequency, double ring, double damp, Noise noise)
    {
        var period = SoundFormat.Rate / frequency;
        var line = new double[Math.Max((int)(period - damp - 0.1), 1)];
        var rest = period - damp - line.Length;
        var allpass = (1 - rest) / (1 + rest);
        var loss = Math.Pow(10, -3 * period / (SoundFormat.Rate * ring));
        var mean = 0.0;
        foreach (ref var value in line.AsSpan())
        {
            value = noise.Next();
            mean += value / line.Length;
        }
        double last = 0, lowBefore = 0, tuned = 0;
        var place = 0;
        for (var i = 0; i < line.Length; i++)
            line[i] -= mean;
        foreach (ref var sample in x)
        {
            var value = line[place];
            var low = value + damp * (last - value);
            last = value;
            tuned = allpass * (low - tuned) + lowBefore;
            lowBefore = low;
            line[place] = tuned * loss;
            sample = (float)value;
            if (++place == line.Length)
                place = 0;
        }
    }
}
