/*
 * Makes a clip from its name in two stages. Read parses the recipe at once and fills in what can
 * be known without rendering, such as the longest length; the samples come from a delegate that
 * keeps the parsed recipe and runs later. Effects go through RecipeRenderer, tunes through Score
 * and TuneRenderer. Both stages run inside Guard, so their failures name a file.
 */
using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>Reads the recipe of a clip. Its samples are rendered later, on any thread.</summary>
internal static class ClipReader
{
    public const string Music = "music/";

    /// <param name="folder">contains the folders effects, instruments and music</param>
    /// <param name="name">the name of an effect, or of a tune as "music/name"</param>
    public static SoundClip Read(string folder, string name)
    {
        var isTune = name.StartsWith(Music, StringComparison.Ordinal);
        // The prefix is also the folder: "music/calm" leads to music/calm.json, while "door" leads
        // to effects/door.json.
        var file = Path.Combine(folder, (isTune ? name : $"effects/{name}") + ".json");
        return Guard(file, () => isTune ? ReadTune(folder, file, name) : ReadEffect(file, name));
    }

    private static SoundClip ReadEffect(string file, string name)
    {
        var recipe = RecipeReader.Read<Recipe>(file);
        // The delegate needs its own Guard, because the one in Read has ended by the time it runs.
        return new SoundClip(name, _ => Guard(file, RenderTakes))
        {
            TakeCount = recipe.TakeCount,
            IsSeries = recipe.Series != null,
            Loops = recipe.Loop != null,
            IsInFront = recipe.Front,
            LongestLength = RecipeRenderer.LongestLength(recipe),
        };

        Take[] RenderTakes()
        {
            // Created per run, so that runs on different threads do not share its buffer, while
            // the takes of one run reuse it.
            var renderer = new RecipeRenderer();
            return [.. Enumerable.Range(0, recipe.TakeCount).Select(take =>
            {
                using var samples = renderer.Render(recipe, name, take);
                return Take.Mono(samples);
            })];
        }
    }

    private static SoundClip ReadTune(string folder, string file, string name)
    {
        var tune = RecipeReader.Read<Tune>(file);
        // Building the score here also reports unreadable patterns before any rendering.
        var score = new Score(tune);
        // 32 beats at tempo 120 last 32 · 0.5 = 16 s. A tune that ends gets time for its
        // reverberation, by default 1.2 s, making 17.2 s.
        var seconds = score.Beats * tune.SecondsPerBeat + (tune.Loop ? 0 : tune.Room.Length ?? 1.2);
        return new SoundClip(name, heard => Guard(file, () => RenderLayers(heard)))
        {
            IsTune = true,
            Loops = tune.Loop,
            Layers = [.. tune.Tracks.Values.Select(track => track.Layer).Distinct()],
            Sections = [.. score.Sections.Select(section => SoundFormat.Samples(section.Start * tune.SecondsPerBeat))],
            LongestLength = SoundFormat.Samples(seconds),
        };

        Take[] RenderLayers(Action<Take[]>? heard)
        {
            // Keeps each instrument's recipe after its first use, so its file is read once per
            // rendering.
            var instruments = new Dictionary<string, Recipe>();
            using var renderer = new TuneRenderer(tune, FindInstrument);
            return [renderer.Render(take => heard?.Invoke([take]))];

            Recipe FindInstrument(string instrument) => instruments.TryGetValue(instrument, out var recipe)
                ? recipe
                : instruments[instrument] = RecipeReader.Read<Recipe>(Path.Combine(folder, "instruments", instrument + ".json"));
        }
    }

    /// <summary>Does the work, and adds the name of the file to any exception that it throws.</summary>
    private static T Guard<T>(string file, Func<T> work)
    {
        // A RecipeException passes unchanged because it already names its file, which may be an
        // instrument's and not the tune's.
        try
        {
            return work();
        }
        catch (Exception error) when (error is not RecipeException)
        {
            throw new RecipeException(file, error.Message, error);
        }
    }
}
