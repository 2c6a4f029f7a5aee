using System.Globalization;
using Engine.Animation;
using Engine.Tweens;

namespace Sdk.Ads.House.Commercials;

/// <summary>Reads the script of a commercial, with one movement on each line. content/commercials/README.md describes them.</summary>
internal sealed class CommercialScript
{
    private const float FadeSec = 0.12f;   // how long a repeated movement takes to fade in and to fade out

    private static readonly Dictionary<string, Ease> eases = new()
    {
        ["even"] = Ease.Linear,
        ["soft"] = Ease.InOutSine,
        ["start"] = Ease.InQuad,
        ["stop"] = Ease.OutCubic,
        ["back"] = Ease.OutBack,
        ["bounce"] = Ease.OutBounce,
        ["swing"] = Ease.OutElastic,
    };

    // Layouts measure downwards and turn clockwise, the engine upwards and counter-clockwise. So the factor of some channels is -1.
    private static readonly Dictionary<string, (Channel[] Channels, float Factor)> channels = new()
    {
        ["x"] = ([Channel.X], 1),
        ["y"] = ([Channel.Y], -1),
        ["turn"] = ([Channel.Angle], -1),
        ["wide"] = ([Channel.ScaleX], 1),
        ["high"] = ([Channel.ScaleY], 1),
        ["size"] = ([Channel.ScaleX, Channel.ScaleY], 1),
        ["alpha"] = ([Channel.Alpha], 1),
    };

    private readonly Clip clip;
    private readonly float seconds;

    private CommercialScript(float seconds) => (clip, this.seconds) = (new Clip(seconds), seconds);

    public static Clip Read(string path)
    {
        CommercialScript? script = null;
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#'))
                continue;
            try
            {
                if (script == null)
                    script = new CommercialScript(words[0] == "seconds" ? Number(words[1]) : throw new FormatException("must begin with 'seconds'"));
                else
                    script.Add(words);
            }
            catch (Exception error) when (error is FormatException or IndexOutOfRangeException or KeyNotFoundException)
            {
                throw new FormatException($"{path}:{number}: {line.Trim()}: {error.Message}", error);
            }
        }
        return script?.clip ?? throw new FormatException($"{path}: is empty");
    }

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    private void Add(string[] words)
    {
        if (words[0] == "sound")
        {
            foreach (var second in words[2..])
                clip.Event(nameof(Commercial.PlaySound), words[1], Number(second));
            return;
        }
        if (words[0] == "tune")
        {
            clip.Event(nameof(Commercial.PlayTune), words[1], Number(words[2]));
            return;
        }
        foreach (var part in ReadParts(words[0]))
        {
            if (words[1] == "seen")
                AddSeen(part, words[2..].Select(Number).ToArray());
            else if (words[1] == "again")
                AddRepeated(part, words[2..]);
            else
                Move(part, words[1], ReadPoints(words[2..]));
        }
    }

    // Reads the parts of a figure: king/head,face means two parts of the king.
    private static IEnumerable<string> ReadParts(string names)
    {
        var figure = names[..(names.IndexOf('/') + 1)];
        return names[figure.Length..].Split(',').Select(name => name.Contains('/') ? name : figure + name);
    }

    private void Move(string part, string channel, Func<float, float> valueAt)
    {
        var (moved, factor) = channels[channel];
        foreach (var one in moved)
            clip.Move(part, one, time => factor * valueAt(time * seconds));
    }

    // Shows a part from the first of these times to the second, from the third to the fourth, and so on. In between, the part is hidden.
    private void AddSeen(string part, float[] turns) => clip.Move(part, Channel.Active, time =>
    {
        var passed = 0;
        while (passed < turns.Length && turns[passed] <= time * seconds)
            passed++;
        return passed % 2;
    });

    /// <summary>
    /// Reads "again CHANNEL from to amount times-a-second": a movement that is repeated between two times. It goes to both sides of the resting place or,
    /// with "up" at the end, only to one.
    /// </summary>
    private void AddRepeated(string part, string[] words)
    {
        var (from, to, amount, pace) = (Number(words[1]), Number(words[2]), Number(words[3]), Number(words[4]));
        var isOneSided = words.Length > 5 && words[5] == "up";
        var rest = words[0] is "wide" or "high" or "size" or "alpha" ? 1 : 0;
        Move(part, words[0], second =>
        {
            var strength = Math.Clamp(Math.Min(second - from, to - second) / FadeSec, 0, 1);
            var wave = MathF.Sin((second - from) * pace * (isOneSided ? MathF.PI : MathF.Tau));
            return rest + (amount * strength * (isOneSided ? MathF.Abs(wave) : wave));
        });
    }

    // Reads pairs of a second and a value: "second value [ease] second value [ease] …". An ease describes the movement that ends at the value before it.
    private static Func<float, float> ReadPoints(string[] words)
    {
        var points = new List<(float Second, float Value, Ease Ease)>();
        for (var i = 0; i < words.Length;)
        {
            var (second, value) = (Number(words[i]), Number(words[i + 1]));
            i += 2;
            var ease = i < words.Length && char.IsAsciiLetter(words[i][0]) ? eases[words[i++]] : Ease.InOutSine;
            if (points.Count > 0 && second < points[^1].Second)
                throw new FormatException($"{second} comes before {points[^1].Second}");
            points.Add((second, value, ease));
        }
        var path = points.ToArray();
        return second =>
        {
            var next = 0;
            while (next < path.Length && path[next].Second <= second)
                next++;
            if (next == 0)
                return path[0].Value;
            if (next == path.Length)
                return path[^1].Value;
            var (before, after) = (path[next - 1], path[next]);
            return before.Value + ((after.Value - before.Value) * after.Ease.Apply((second - before.Second) / (after.Second - before.Second)));
        };
    }
}
