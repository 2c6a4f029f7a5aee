using Engine.Sound.Rendering;

namespace Engine.Sound;

/// <summary>Finds clips by name and has them rendered in the background. A clip that cannot be read stays silent and is reported once.</summary>
internal sealed class SoundLibrary(string folder, Background background)
{
    /// <summary>Each takes 11 MB a layer and can be rendered again in half a second.</summary>
    private const int TunesKept = 3;

    /// <summary>The start of the game has other work for the other cores.</summary>
    private const int Workers = 3;

    private readonly Dictionary<string, SoundClip> clips = [];
    private readonly List<SoundClip> tunes = [];   // the one used last at the end

    public SoundClip Find(string name) =>
        clips.TryGetValue(name, out var clip) ? clip : clips[name] = Read(name);

    /// <summary>Renders the clip unless that is done or on its way.</summary>
    public async Task Prepare(SoundClip clip)
    {
        if (clip.IsTune)
            KeepTune(clip);
        if (clip.Takes != null || clip.IsRendering)
            return;
        clip.IsRendering = true;
        clip.Takes = await background.Run(() => Render(clip));
        clip.IsRendering = false;
    }

    /// <summary>Renders all effects: a second of work, shared out so that it is done sooner. What is played meanwhile is rendered for itself.</summary>
    public async Task PrepareEffects()
    {
        var files = Directory.GetFiles(Path.Combine(folder, "effects"), "*.json");
        var shares = files.Chunk(files.Length / Workers + 1)
            .Select(share => background.Run(() => share
                .Select(file => Read(Path.GetFileNameWithoutExtension(file)))
                .Select(clip => (clip, Render(clip)))
                .ToList()))
            .ToList();
        foreach (var share in shares)
            foreach (var (clip, takes) in await share)
            {
                clips.TryAdd(clip.Name, clip);
                clips[clip.Name].Takes ??= takes;
            }
    }

    private SoundClip Read(string name)
    {
        try
        {
            return ClipReader.Read(folder, name);
        }
        catch (Exception error)
        {
            Log.Error($"The sound \"{name}\" stays silent", error);
            return new SoundClip(name, null);
        }
    }

    private static Take[] Render(SoundClip clip)
    {
        try
        {
            return clip.Render();
        }
        catch (Exception error)
        {
            Log.Error($"The sound \"{clip.Name}\" stays silent", error);
            return [];
        }
    }

    private void KeepTune(SoundClip clip)
    {
        tunes.Remove(clip);
        tunes.Add(clip);
        if (tunes.Count <= TunesKept)
            return;
        tunes[0].Takes = null;   // a voice that plays it keeps its samples
        tunes.RemoveAt(0);
    }
}
