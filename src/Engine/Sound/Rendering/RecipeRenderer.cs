using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>Turns a recipe into samples: one version of an effect, or one note of an instrument.</summary>
internal sealed class RecipeRenderer
{
    private const double LongestSeconds = 60;

    private float[] stroke = [];

    /// <param name="recipe">the sound to render</param>
    /// <param name="name">the name of the recipe's file, from which the random numbers follow</param>
    /// <param name="take">0 for the recipe without any variation</param>
    /// <param name="semitones">the pitch above middle C</param>
    /// <param name="gate">how many seconds a note is held; null for an effect</param>
    public Samples Render(Recipe recipe, string name, int take = 0, double semitones = 0, double? gate = null)
    {
        var luck = Luck(name, take);
        var shift = luck[0] * recipe.Vary.Pitch;
        semitones += recipe.Series?[take] ?? 0;
        var x = new Samples();
        x.Resize(LengthBeforeEffects(recipe, gate));
        x.Resize(0);
        for (var i = 0; i < recipe.Layers.Length; i++)
        {
            var layer = recipe.Layers[i];
            for (var j = 0; j < layer.At.Length; j++)
            {
                var at = layer.At[j] + (j > 0 ? luck[2 + (i * 7 + j) % 64] * recipe.Vary.Time : 0);
                var note = semitones + layer.Steps[Math.Min(j, layer.Steps.Length - 1)];
                var sound = Strike(layer, note, shift, gate, new Noise($"{name}:{take}:{i}:{j}"));
                x.Mix(sound, SoundFormat.Samples(Math.Max(at, 0)), Pitch.Factor(layer.Gain + j * layer.Fade));
            }
        }
        if (recipe.Drive is { } drive)
            Shaping.Drive(x.Span, drive);
        Shaping.Filter(x.Span, recipe.Filter);
        if (recipe.Echo is { } echo)
            Space.AddEcho(x, echo, echo.Time);
        if (recipe.Room is { } room)
        {
            var length = room.Length ?? 0.4;
            using var heard = Space.Enter(x.Span, length);
            using var answer = Space.Answer(heard, length, room.Size ?? 1);
            x.Mix(answer.Span, 0, Pitch.Factor(room.Gain));
        }
        x.Scale(Pitch.Factor(recipe.Gain + luck[1] * recipe.Vary.Gain));
        if (recipe.Loop is { } loop)
            x.Fold(SoundFormat.Samples(loop));
        else if (gate == null)
            Trim(x);
        return x;
    }

    /// <summary>The most samples that an effect can have, found without rendering it.</summary>
    public static int LongestLength(Recipe recipe)
    {
        if (recipe.Loop is { } loop)
            return SoundFormat.Samples(loop);
        var length = LengthBeforeEffects(recipe, null);
        if (recipe.Echo is { } echo)
            length += Space.EchoTail(echo, echo.Time);
        if (recipe.Room is { } room)
            length += SoundFormat.Samples(room.Length ?? 0.4);
        return length;
    }

    private static int LengthBeforeEffects(Recipe recipe, double? gate)
    {
        var length = 0;
        for (var i = 0; i < recipe.Layers.Length; i++)
        {
            var layer = recipe.Layers[i];
            var seconds = layer.Attack + layer.Hold + layer.Decay + layer.Release + layer.At.Max() + (gate ?? 0);
            if (Math.Min(Math.Min(layer.Attack, layer.Hold), Math.Min(layer.Decay, layer.Release)) < 0 || !(seconds <= LongestSeconds))
                throw new FormatException($"layers[{i}] has times below 0 or lasts longer than {LongestSeconds} s");
            var last = layer.At.Max() + (layer.At.Length > 1 ? recipe.Vary.Time : 0);
            length = Math.Max(length, SoundFormat.Samples(last) + new Envelope(layer, gate).Length);
        }
        return length;
    }

    private ReadOnlySpan<float> Strike(Layer layer, double semitones, double shift, double? gate, Noise noise)
    {
        var envelope = new Envelope(layer, gate);
        if (stroke.Length < envelope.Length)
            stroke = new float[envelope.Length * 3 / 2];
        var x = stroke.AsSpan(0, envelope.Length);
        Waves.Fill(x, layer, semitones + shift, noise);
        if (layer.Drive is { } drive)
            Shaping.Drive(x, drive);
        if (layer.Crush is { } crush)
            Shaping.Crush(x, crush);
        Shaping.Filter(x, layer.Filter, semitones, shift);
        envelope.Apply(x);
        if (layer.Tremolo is { } tremolo)
        {
            var (step, depth) = (Math.Tau * tremolo.Rate / SoundFormat.Rate, tremolo.Depth / 2);
            for (var i = 0; i < x.Length; i++)
                x[i] *= (float)(1 - depth + depth * Math.Cos(step * i));
        }
        return x;
    }

    /// <summary>The random numbers by which one version of a sound differs from the others: for pitch, volume, then the times of the strokes.</summary>
    private static double[] Luck(string name, int take)
    {
        var luck = new double[2 + 64];
        var noise = new Noise($"{name}:{take}");
        for (var i = 0; take > 0 && i < luck.Length; i++)
            luck[i] = noise.Next();
        return luck;
    }

    /// <summary>Cuts off the end that stays below -60 dB, and fades out over 5 ms.</summary>
    public static void Trim(Samples x)
    {
        x.Resize(AudibleLength(x.Span));
        var fade = Math.Min(x.Length, SoundFormat.Samples(0.005));
        for (var i = 0; i < fade; i++)
            x.Span[x.Length - 1 - i] *= (float)i / fade;
    }

    private static int AudibleLength(ReadOnlySpan<float> x)
    {
        var end = x.Length;
        while (end > 0 && Math.Abs(x[end - 1]) <= SoundFormat.Silent)
            end--;
        return end;
    }
}
